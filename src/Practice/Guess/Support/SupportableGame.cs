using proto.game;

namespace Mochuan.Practice.Guess;

/// <summary>A game on whose players coins can be staked, and the room that plays or records it.</summary>
public sealed record SupportableGame(Broadcast Room, Match Match, int? Field = null)
{
    public RoomKey Key => Room.GameKey;
}
