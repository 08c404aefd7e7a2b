namespace Mochuan.Problems;

/// <summary>A stone played, with what it takes and the liberties that its chain then has.</summary>
sealed record Move(Points Point, Position After, Points Taken, int Liberties, bool IsKo)
{
    /// <summary>A guess at its worth, which orders the search.</summary>
    public int Promise { get; } = 2 * Taken.Count() + 2 * (Point.Beside() & After.Empty).Count() + Math.Min(Liberties, 3);
}
