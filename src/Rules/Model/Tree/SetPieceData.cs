namespace Mochuan.Rules.Model;

/// <summary>
/// The move tree of a game record: set-up stones, the main line and the variations that leave it, one level deep,
/// together with the line that is shown and how far. The colour to move of the line shown is the one that counts.
/// </summary>
public sealed partial class SetPieceData : CloneObject
{
    /// <summary>Study and record variations; any other type is a variation from the chat of a live room.</summary>
    public const int NormalBranch = 1;

    public vector<SetPiece> initBranch = new();
    public SetPieceBranch mainBranch = new() { currStone = StoneColor.SC_BLACK };
    hash_map<int, SetPieceBranchArray> branches = new();
    hash_map<int, SetPieceBranchArray> chatbranches = new();

    /// <summary>How many chat variations the server announced for a round, which may be more than were sent.</summary>
    Dictionary<int, int> chatbranchnum = [];

    public int branchtype = NormalBranch;
    public int handicap { get; private set; }

    BranchView view = new();

    public int branchRound => view.branchRound;
    public int branchIndex => view.branchIndex;
    public int viewRound => view.viewRound;

    /// <summary>The round of the current move.</summary>
    public int GetLastViewRound() => viewRound - 1;

    /// <summary>An empty record; white moves first when black has two stones or more.</summary>
    public void Init(int handicap, vector<SetPiece> initPieces)
    {
        this.handicap = handicap is >= 0 and <= 9 ? handicap : 0;
        initBranch = initPieces;
        mainBranch = new() { currStone = this.handicap >= 2 ? StoneColor.SC_WHITE : StoneColor.SC_BLACK };
        branches = new();
        chatbranches = new();
        chatbranchnum = [];
        branchtype = NormalBranch;
        view = new();
    }

    hash_map<int, SetPieceBranchArray> Branches(int branchtype) => branchtype == NormalBranch ? branches : chatbranches;

    /// <summary>A variation; round 0 is the main line.</summary>
    public SetPieceBranch? GetBranch(int round, int index, int branchtype) =>
        round == 0 ? mainBranch : round > mainBranch.size + 1 ? null : Branches(branchtype).find(round)?[index];

    public SetPieceBranch? GetCurrBranch() => GetBranch(branchRound, branchIndex, branchtype);

    public int GetBranchNum(int round, int branchtype) =>
        branchtype == NormalBranch ? branches.find(round)?.size ?? 0 : chatbranchnum.GetValueOrDefault(round);

    public StoneColor CurrStone => GetCurrBranch()?.currStone ?? StoneColor.SC_BLACK;

    public int BranchFirstRound => view.FirstRound;

    /// <summary>The round after the last move of the current line.</summary>
    public int GetLastRound() => view.LastRound(GetCurrBranch() ?? mainBranch);

    public bool IsLastRound => viewRound == GetLastRound();

    /// <summary>The current line's move of that round; null before a variation starts and after the line ends.</summary>
    public SetPiece? GetSetPiece(int round) => GetCurrBranch()?[round - BranchFirstRound];

    public void SetCurrStone(StoneColor color)
    {
        if (GetCurrBranch() is { } branch)
            branch.currStone = color;
    }

    /// <summary>Appends a move of the colour to move; it is shown when the view stood at the end.</summary>
    public void PutStone(int x, int y)
    {
        if (GetCurrBranch() is not { } branch)
            return;
        var follow = IsLastRound;
        branch.push_back(new(x, y, branch.currStone));
        if (follow)
            view.viewRound++;
    }

    public bool AddBranch(int round, SetPieceBranch branch, bool switchTo, int branchtype = NormalBranch, int initnum = 0)
    {
        if (round < 1 || round > mainBranch.size + 1)
            return false;
        if (branch.empty)
            branch.currStone = mainBranch.GetCurrStone(round - 1);
        var index = SetPieceBranch.AddTo(Branches(branchtype), round, branch);
        if (branchtype != NormalBranch)
            chatbranchnum.TryAdd(round, initnum);
        if (switchTo)
            SwitchToBranch(round, index, 0, branchtype);
        return true;
    }

    public bool DeleteBranch(int round, int index, int branchtype)
    {
        if (round <= 0 || Branches(branchtype).find(round) is not { } array || index < 0 || index >= array.size)
            return false;
        array.erase(index);
        if (branchtype == this.branchtype && round == branchRound)
        {
            if (index == branchIndex)
                SwitchToBranch(0, 0, round);
            else if (index < branchIndex)
                view.branchIndex--;
        }
        return true;
    }

    public bool SwitchToBranch(int round, int index, int viewRound, int branchtype = NormalBranch)
    {
        if (GetBranch(round, index, branchtype) is not { } branch)
            return false;
        this.branchtype = branchtype;
        view.SwitchTo(branch, round, index, viewRound);
        return true;
    }

    public bool Forward(int n, int remoteRound = BranchView.NoRemoteRound) => view.Forward(GetCurrBranch(), n, remoteRound);
    public bool Backward(int n, int minRound = 0) => view.Backward(n, minRound);
    public bool GotoRound(int round, int remoteRound = BranchView.NoRemoteRound) => view.GotoRound(GetCurrBranch(), round, remoteRound);

    /// <summary>Moves every stone into the same corner of a board of another size.</summary>
    public void TransSize(RectDirect direct, int source, int dest)
    {
        foreach (var piece in initBranch)
            piece.TransSetpiece(direct, source, dest);
        mainBranch.TransSize(direct, source, dest);
    }
}
