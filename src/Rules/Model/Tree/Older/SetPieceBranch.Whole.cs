namespace Mochuan.Rules.Model;

/// <summary>The tree as a whole.</summary>
public sealed partial class SetPieceBranch
{
    /// <summary>The moves on the board: those up to the view, along the chain of chosen variations.</summary>
    public vector<SetPiece> GetFullBranch() => branchRound == 0
        ? new(this.Take(viewRound - 1))
        : new(this.Take(branchRound - 1).Concat(GetBranch(branchRound, branchIndex)?.GetFullBranch() ?? []));

    /// <summary>Lays the tree out for drawing: each line with moves has a row, from 1, and begins in the column where it branches off.</summary>
    public IEnumerable<PieceInfo> GetAllSetPiece() => GetAllPath().Where(path => !path.line.empty).SelectMany((path, row) =>
    {
        var first = path.info.Sum(step => Math.Max(1, step.branchRound - 1));
        return path.line.Select((move, i) => new PieceInfo(new(first + i, row + 1, move.side), path, i + 1));
    });

    /// <summary>The variations keep theirs.</summary>
    public void DeleteAllReferencePoints()
    {
        foreach (var move in this)
            move.referencePoints.clear();
    }
}
