namespace Mochuan.Practice.Analysis;

/// <summary>A move that the engine proposes, with the lead in points and the chances (0 to 1) that it leaves to its player.</summary>
/// <param name="Line">The move first, then what the engine expects.</param>
public sealed record Candidate(IReadOnlyList<Move> Line, double Lead, double WinRate)
{
    /// <summary>How many candidates clients are given.</summary>
    public const int Most = 3;

    public Move Move => Line[0];

    /// <summary>Each move of the line comes from one position that was evaluated.</summary>
    public int Visits => Line.Count;
}
