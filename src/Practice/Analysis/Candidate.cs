namespace Mochuan.Practice.Analysis;

/// <summary>A move that the engine proposes.</summary>
/// <param name="Line">The move first, then what the engine expects.</param>
/// <param name="Standing">How the game then stands.</param>
/// <param name="Visits">How many positions the engine has looked at behind the move.</param>
public sealed record Candidate(IReadOnlyList<Move> Line, Standing Standing, int Visits)
{
    /// <summary>How many candidates clients are given.</summary>
    public const int Most = 3;

    public Move Move => Line[0];

    /// <summary>In points, for the player of the move.</summary>
    public double Lead => Standing.Lead(Move.Side);

    /// <summary>His chances, from 0 to 1.</summary>
    public double WinRate => Standing.Rate(Move.Side);
}
