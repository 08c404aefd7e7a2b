namespace Mochuan.Rules.Model;

/// <summary>The line as a node of a problem tree, where every line picks one of its own variations.</summary>
public sealed partial class SetPieceBranch
{
    static readonly string[] CorrectWords = ["正解", "正确", "RIGHT", "right"];

    public static bool IsCorrectComment(string comment) => CorrectWords.Any(comment.Contains);

    /// <summary>Whether the move is marked as the right answer.</summary>
    public static bool IsCorrect(SetPiece move) => !move.isNoAnswer && IsCorrectComment(move.comment);

    /// <summary>The end of the chain of chosen variations: the line being shown.</summary>
    public SetPieceBranch GetCurrBranchEx()
    {
        var branch = this;
        while (branch.branchRound != 0 && branch.GetBranch(branch.branchRound, branch.branchIndex) is { } next)
            branch = next;
        return branch;
    }

    /// <summary>Chooses the variations of a path and shows the line it leads to to its end.</summary>
    public void SwitchToBranchEx(BranchPath path)
    {
        ResetAll();
        var branch = this;
        foreach (var (round, index) in path.info)
        {
            branch.SwitchToBranch(round, index, round);
            branch = branch.GetBranch(round, index)!;
        }
        branch.Forward(0);
    }

    /// <summary>The moves from the root to the end of a path's line.</summary>
    public vector<SetPiece> GetMoves(BranchPath path)
    {
        var moves = new vector<SetPiece>();
        var branch = this;
        foreach (var (round, index) in path.info)
        {
            moves.append(branch.Take(round - 1));
            branch = branch.GetBranch(round, index)!;
        }
        moves.append(branch);
        return moves;
    }

    /// <summary>Cuts the line off at a round; the moves and variations from there on become a line of their own.</summary>
    public SetPieceBranch Split(int round)
    {
        var rest = new SetPieceBranch(this.Skip(round - 1)) { currStone = currStone };
        foreach (var (key, array) in branches.Where(entry => entry.Key > round).ToList())
        {
            rest.branches[key - round + 1] = array;
            branches.erase(key);
        }
        currStone = rest[0].side;
        truncate(round - 1);
        return rest;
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
        var next = branch.viewRound;
        if (next <= branch.size)
            return new([new(branch[next - 1], 0, 0)]);
        return branch.branches.find(next) is { } array
            ? new(array.Select((line, index) => new SetPieceEx(line[0], next, index)).Where(move => move.setPiece is not null))
            : null;
    }

    /// <summary>Whether the line's last move is marked as the right answer.</summary>
    public bool CorrectAnswer => !empty && ProblemText.IsRight(back);

    public bool HasVariations => branches.Any(entry => !entry.Value.empty);

    /// <summary>The first line that ends in a right answer; null when the problem has none.</summary>
    public BranchPath? GetCorrectPath() => GetAllPath().FirstOrDefault(path => path.correct);

    /// <summary>Every line of the problem with the path to it, a line before its variations.</summary>
    public IEnumerable<BranchPath> GetAllPath()
    {
        var paths = new Stack<BranchPath>([new([], this)]);
        while (paths.TryPop(out var path))
        {
            yield return path;
            var next = path.line.branches.SelectMany(entry =>
                entry.Value.Select((line, index) => new BranchPath([.. path.info, new(entry.Key, index)], line)));
            foreach (var variation in next.Reverse())
                paths.Push(variation);
        }
    }
}
