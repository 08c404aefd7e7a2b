namespace Mochuan.Rules.Model;

/// <summary>A candidate of a review, or the move that was played. Its figures are those of the side to move.</summary>
public sealed class WinrateItem
{
    /// <summary>A <see cref="MoveGrade"/>; 0 until it is graded.</summary>
    public int Evalue { get; set; }

    public float WinPercent { get; set; }

    public bool HasKomi { get; set; }

    /// <summary>The lead in points.</summary>
    public float Komi { get; set; }

    /// <summary>Of a played move: how far it is from the best candidate.</summary>
    public float WinPercentDiff { get; set; }

    /// <summary>The candidate itself comes first.</summary>
    public IReadOnlyList<SetPiece> SetPieces { get; init; } = [];

    public static WinrateItem Of(KatagoData candidate) => new()
    {
        WinPercent = candidate.WinRate,
        HasKomi = candidate.HasScoreLead,
        Komi = candidate.ScoreLead,
        SetPieces = [.. candidate.Pieces],
    };

    public bool BeginsAt(SetPiece? move) => move is not null && SetPieces is [var first, ..] && (first.x, first.y) == (move.x, move.y);
}
