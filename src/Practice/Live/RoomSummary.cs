namespace Mochuan.Practice.Live;

/// <summary>What a list says about the game of a live room.</summary>
/// <param name="Rule">Names the player of each colour.</param>
public sealed record RoomSummary(long GameId, string Title, GameRule Rule, int Moves, string Position, StoneColor ToMove, Outcome? Outcome)
{
    /// <summary>From 0 to 1; null where nothing is known.</summary>
    public double? BlackChances { get; init; }

    /// <summary>Who holds the ring, in an arena.</summary>
    public long? Champion { get; init; }
}
