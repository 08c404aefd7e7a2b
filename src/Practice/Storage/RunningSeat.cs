namespace Mochuan.Practice.Storage;

/// <summary>What a player of a running game has left.</summary>
/// <param name="Multiple">The chosen one; 0 for none yet.</param>
/// <param name="GamesWon">In the room's series.</param>
public sealed record RunningSeat(
    long Uid, (double Main, int Periods, double Period) Clock, int TakeBacks, int DrawOffers, int Multiple, int Counts, int Judges, int GamesWon)
{
    /// <summary>How many positions have been judged for the player, and the last of them.</summary>
    public int Estimates { get; init; }
    public string? EstimatedLast { get; init; }

    /// <summary>The last line of the chat that the player was sent.</summary>
    public long LastLine { get; init; }
}
