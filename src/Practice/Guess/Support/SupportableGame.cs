using proto.game;

namespace Mochuan.Practice.Guess;

/// <summary>A game on whose players coins can be staked, and the room that plays or records it.</summary>
public sealed record SupportableGame(Broadcast Room, Match Match, int? Field = null)
{
    /// <summary>Also tells apart the games that are played one after another in the same room.</summary>
    public RoomKey Key => Room is GameBroadcast played ? played.Room.Key : Room.Key;
}
