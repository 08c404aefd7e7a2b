namespace Mochuan.Client.Model;

/// <summary>The line as a node of a problem tree, where every line picks one of its own variations.</summary>
public sealed partial class SetPieceBranch
{
    static readonly string[] CorrectWords = ["正解", "正确", "RIGHT", "right"];

    public static bool IsCorrectComment(string comment) => CorrectWords.Any(comment.Contains);

    /// <summary>The end of the chain of chosen variations: the line being shown.</summary>
    public SetPieceBranch GetCurrBranchEx()
    {
        var branch = this;
        while (branch.branchRound != 0 && branch.GetBranch(branch.branchRound, branch.branchIndex) is { } next)
            branch = next;
        return branch;
    }

    /// <summary>Chooses the variations of a path, one after the other.</summary>
    public void SwitchToBranchEx(IEnumerable<BranchInfo> path)
    {
        var branch = this;
        foreach (var (round, index) in path)
        {
            if (!branch.SwitchToBranch(round, index, 0))
                return;
            branch = branch.GetBranch(round, index)!;
        }
    }

    public bool DeleteBranch(int round, int index)
    {
        if (round <= 0 || branches.find(round) is not { } array || index < 0 || index >= array.size)
            return false;
        array.erase(index);
        if (round == branchRound && index == branchIndex)
            SwitchToBranch(0, 0, round);
        else if (round == branchRound && index < branchIndex)
            view.branchIndex--;
        return true;
    }

    /// <summary>
    /// What the problem knows as the next move: the line's own, or at its end the first move of each variation there.
    /// Null where the problem ends.
    /// </summary>
    public vector<SetPieceEx>? GetNextSetPiece()
    {
        var branch = GetCurrBranchEx();
        int next = branch.viewRound;
        if (next <= branch.size)
            return new([new(branch[next - 1], 0, 0)]);
        return branch.branches.find(next) is { } array
            ? new(array.Select((line, index) => new SetPieceEx(line[0], next, index)).Where(move => move.setPiece is not null))
            : null;
    }

    /// <summary>The moves shown, from the root down the chosen variations.</summary>
    public vector<SetPiece> GetFullBranch()
    {
        var moves = new vector<SetPiece>();
        var branch = this;
        while (branch.branchRound != 0)
        {
            moves.append(branch.Take(branch.branchRound - 1));
            if (branch.GetBranch(branch.branchRound, branch.branchIndex) is not { } next)
                return moves;
            branch = next;
        }
        moves.append(branch.Take(branch.viewRound - 1));
        return moves;
    }

    /// <summary>The marks of the last move shown.</summary>
    public vector<ReferencePoint>? GetReferencePoints() => GetSetPiece(viewRound - 2)?.referencePoints;

    /// <summary>Whether the line's last move is marked as the right answer.</summary>
    public bool CorrectAnswer => !empty && (IsCorrectComment(back.comment) || back.comment.Contains("Right"));
}
