namespace Mochuan.Rules.Model;

/// <summary>
/// One line of moves with its own variations. In a game record the tree picks the line shown; in a problem every line
/// picks one of its variations itself, and the chain of choices leads to the line shown.
/// </summary>
public sealed partial class SetPieceBranch : vector<SetPiece>
{
    public hash_map<int, SetPieceBranchArray> branches = new();

    /// <summary>The colour to move after the last move.</summary>
    public StoneColor currStone;
    public string desc = "";

    BranchView view = new();

    public SetPieceBranch() { }

    public SetPieceBranch(IEnumerable<SetPiece> moves) : base(moves) { }

    public int branchRound => view.branchRound;
    public int branchIndex => view.branchIndex;
    public int viewRound => view.viewRound;

    public override SetPieceBranch Clone() => new(this.Select(Copy))
    {
        branches = branches.Clone(),
        currStone = currStone,
        desc = desc,
        view = view,
    };

    public bool IsLastRound => viewRound == BranchLastRound;
    public int BranchLastRound => view.LastRound(this);

    public SetPiece? GetSetPiece(int index) => this[index];

    /// <summary>The colour of a move, or the colour to move for the place after the last one.</summary>
    public StoneColor GetCurrStone(int index) =>
        index == size ? currStone : GetSetPiece(index)?.side ?? StoneColor.SC_NONE;

    /// <summary>Appends a move; it is shown when the view stood at the end.</summary>
    public void PutStone(int x, int y, StoneColor color)
    {
        var follow = IsLastRound;
        push_back(new(x, y, color));
        if (follow)
            view.viewRound++;
    }

    /// <summary>Takes back the last move: its colour is to move again.</summary>
    public void EraseLast()
    {
        currStone = back.side;
        erase(size - 1);
    }

    public void SwapStone() => currStone = ChessUtil.GetOpponentStone(currStone);

    public SetPieceBranch? GetBranch(int round, int index) =>
        round == 0 ? this : branches.find(round)?[index];

    /// <summary>A new variation at a round, or null where the line does not reach that round.</summary>
    public SetPieceBranch? CreateBranch(int round)
    {
        var branch = new SetPieceBranch();
        return AddBranch(round, branch) ? branch : null;
    }

    public bool AddBranch(int round, SetPieceBranch branch)
    {
        if (round < 1 || round > size + 1)
            return false;
        if (branch.empty)
            branch.currStone = GetCurrStone(round - 1);
        AddTo(branches, round, branch);
        return true;
    }

    internal static int AddTo(hash_map<int, SetPieceBranchArray> branches, int round, SetPieceBranch branch)
    {
        if (branches.find(round) is not { } array)
            branches[round] = array = new();
        array.push_back(branch);
        return array.size - 1;
    }

    public bool SwitchToBranch(int round, int index, int viewRound)
    {
        if (GetBranch(round, index) is not { } branch)
            return false;
        view.SwitchTo(branch, round, index, viewRound);
        return true;
    }

    public bool Forward(int n, int remoteRound = BranchView.NoRemoteRound) => view.Forward(GetBranch(branchRound, branchIndex), n, remoteRound);
    public bool Backward(int n) => view.Backward(n);
    public bool GotoRound(int round, int remoteRound = BranchView.NoRemoteRound) =>
        view.GotoRound(GetBranch(branchRound, branchIndex), round, remoteRound);

    /// <summary>Keeps the view inside a line that became shorter.</summary>
    public void LimitView() => view.viewRound = Math.Min(viewRound, BranchLastRound);

    /// <summary>Back to the start, this line and all its variations.</summary>
    public void ResetAll()
    {
        view = new();
        foreach (var branch in AllBranches)
            branch.ResetAll();
    }

    /// <summary>Moves every stone into the same corner of a board of another size.</summary>
    public void TransSize(RectDirect direct, int source, int dest)
    {
        foreach (var piece in this)
            piece.TransSetpiece(direct, source, dest);
        foreach (var branch in AllBranches)
            branch.TransSize(direct, source, dest);
    }

    IEnumerable<SetPieceBranch> AllBranches => branches.SelectMany(entry => entry.Value);

    /// <summary>Replaces the moves by those a game server sent.</summary>
    public void fromProto(proto.game.SetPieceBranch message)
    {
        clear();
        append(message.set_piece.Select(piece => new SetPiece(piece.x ?? 0, piece.y ?? 0, (StoneColor)piece.color)));
        EndWith(message.next_stone, message.desc);
    }

    /// <summary>Replaces the moves by those of a variation that was shared in a chat; marks among them belong to the move before.</summary>
    public void fromProto(proto.SetPieceBranch message)
    {
        clear();
        foreach (var packed in message.set_piece)
        {
            ChessUtil.ParseServerSetPiece(packed, out var x, out var y, out var side);
            if (side <= StoneColor.SC_WHITE)
                push_back(new(x, y, side));
            else
                back?.referencePoints.push_back(new(x, y, SharedMarks.ElementAtOrDefault((int)side - 3)));
        }
        EndWith(message.next_stone, message.desc);
    }

    /// <summary>Replaces the moves by those of a commentator's variation, whose marks come by round.</summary>
    public void fromProto(proto.AddRefBranchResponse message)
    {
        if (message.set_piece_branch is not { } line)
            return;
        fromProto(line);
        foreach (var marks in message.ref_points)
            GetSetPiece(marks.round - (line.start_round ?? 0))?.fromProto(marks);
    }

    /// <summary>The marks that shared variations know, by their code: it goes on where the colours end.</summary>
    static readonly ReferencePointType[] SharedMarks =
    [
        ReferencePointType.RPT_ALPHABET, ReferencePointType.RPT_NUMBER, ReferencePointType.RPT_TRIANGLE, ReferencePointType.RPT_SQUARE,
        ReferencePointType.RPT_CIRCLE, ReferencePointType.RPT_ARROW, ReferencePointType.RPT_X,
    ];

    void EndWith(int? nextStone, string? description)
    {
        currStone = (StoneColor)(nextStone ?? (int)ChessUtil.GetOpponentStone(GetCurrStone(size - 1)));
        desc = description ?? desc;
    }
}
