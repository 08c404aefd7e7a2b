namespace Mochuan.Rules.Model;

/// <summary>
/// A game record in use: the move tree, and the board at the tree's viewed move. A move is tried on the board and then
/// joins the tree; every step through the tree rebuilds the board. A pass is no move: only the turn changes.
/// The board is ahead of the tree only by a pending stone, which the next change of either takes off again.
/// </summary>
public sealed partial class ChessData : CloneObject
{
    public SetPieceData setPiece { get; private set; } = new();
    public BoardData board { get; } = new();

    public StoneColor currStone => setPiece.CurrStone;
    public bool IsLastRound => setPiece.IsLastRound;

    /// <summary>The user's stone stands on the board and waits for the server.</summary>
    public bool HasPending { get; private set; }

    /// <summary>An empty record under a game's rule.</summary>
    public void Init(GameRule rule) => Init(rule.boardSize, rule.handicap, rule.initPieces, rule.komi, rule.chessRule);

    /// <summary>An empty record.</summary>
    public void Init(int size = 0, int handicap = 0, vector<SetPiece>? initPieces = null, int komi = 0, ChessRule chessRule = ChessRule.UNKOWN)
    {
        initPieces ??= new();
        HasPending = false;
        board.Init(size, handicap, initPieces, komi, chessRule);
        setPiece.Init(handicap, initPieces);
        setPiece.SetCurrStone(board.currStone);
    }

    /// <summary>Sets whose turn it is in the line shown; on the board too when it shows the line's end, or when forced.</summary>
    public void setCurrStone(StoneColor color, bool force = false)
    {
        setPiece.SetCurrStone(color);
        if (force || IsLastRound)
            board.currStone = color;
    }

    /// <summary>
    /// Plays a move of this client's own in the position shown, in the colour to move there unless another is forced.
    /// The moves that are not shown go, but only when the rules allow the move.
    /// </summary>
    /// <param name="swapStone">Whether the turn passes.</param>
    public PutStoneResult PutStone(int x, int y, StoneColor forceColor = StoneColor.SC_NONE, bool swapStone = true)
    {
        DropPending();
        var toMove = board.currStone;
        var color = board.currStone = forceColor == StoneColor.SC_NONE ? toMove : forceColor;
        var result = board.PutStone(x, y, out _);
        if (result != PutStoneResult.PUTSTONE_SUCCESS)
        {
            board.currStone = toMove;
            return result;
        }
        setPiece.RevertToViewRound();
        Append(x, y, color);
        if (!swapStone)
            setCurrStone(color);
        return result;
    }

    /// <summary>Puts the next move on the board but not into the tree: one at a time, and only at the end of the line.</summary>
    public PutStoneResult PutStonePending(int x, int y)
    {
        if (HasPending || !IsLastRound)
            return PutStoneResult.PUTSTONE_INVALID;
        var result = board.PutStone(x, y, out _);
        HasPending = result == PutStoneResult.PUTSTONE_SUCCESS;
        if (HasPending)
            board.currStone = ChessUtil.GetOpponentStone(currStone);
        return result;
    }

    /// <summary>Takes a pending stone off, and gives back what it took.</summary>
    public void DropPending() => Follow(HasPending);

    /// <summary>
    /// Plays a move from the server; cutToRound above 0 first cuts the line back so that this is the move of that round.
    /// The board keeps an older position that the user is looking at. A pending stone gives way to it, be it the same or not.
    /// </summary>
    public PutStoneResult PutStoneRemote(int x, int y, StoneColor color, int cutToRound = 0)
    {
        if (cutToRound > 0)
        {
            setPiece.RevertToRound(cutToRound);
            Regenerate();
        }
        if (IsLastRound)
            return PutStone(x, y, color);
        Append(x, y, color);
        return PutStoneResult.PUTSTONE_SUCCESS;
    }

    void Append(int x, int y, StoneColor color)
    {
        setPiece.SetCurrStone(color);
        setPiece.PutStone(x, y);
        setCurrStone(ChessUtil.GetOpponentStone(color));
    }

    /// <summary>A pass.</summary>
    public void SkipRound()
    {
        DropPending();
        setCurrStone(ChessUtil.GetOpponentStone(currStone));
    }

    /// <summary>Takes back n moves.</summary>
    public void UnputStone(int n) => Follow(setPiece.Revert(n));

    /// <summary>Takes back the last move or pass.</summary>
    public void UnputTurn()
    {
        setPiece.RevertTurn();
        Regenerate();
    }

    /// <summary>Takes back a move of each side, so that the same player is to move.</summary>
    public void UnputStoneOnRound() => Follow(setPiece.RevertOneRound() > 0);

    /// <summary>Steps n moves on; 0 goes to the round that the server reports, or to the end.</summary>
    public bool Forward(int n, int remoteRound = BranchView.NoRemoteRound) => Follow(setPiece.Forward(n, remoteRound));

    /// <summary>Steps n moves back but not before a round; 0 goes there, and round 0 is the start.</summary>
    public bool Backward(int n, int minRound = 0) => Follow(setPiece.Backward(n, minRound));

    /// <summary>Shows the moves before a round; a round below 1 is the end. Where the server reports its round, the view goes on only from there.</summary>
    public bool GotoRound(int round, int remoteRound = BranchView.NoRemoteRound) => Follow(setPiece.GotoRound(round, remoteRound));

    public bool SwitchToBranch(int round, int index, int branchtype = SetPieceData.NormalBranch) =>
        Follow(setPiece.SwitchToBranch(round, index, 0, branchtype));

    bool Follow(bool moved)
    {
        if (moved)
            Regenerate();
        return moved;
    }

    void Regenerate()
    {
        HasPending = false;
        marksShown = null;
        board.Regenerate(setPiece);
    }

    /// <summary>Starts a variation at a round and shows it; the moves shown from there on become its first ones.</summary>
    public bool CreateBranch(int round) =>
        Follow(setPiece.AddBranch(round, setPiece.GetRange(round, setPiece.viewRound), switchTo: true));

    /// <summary>Adds a variation without showing it.</summary>
    public bool AddBranch(int round, SetPieceBranch branch, int branchtype = SetPieceData.NormalBranch, int initnum = 0) =>
        setPiece.AddBranch(round, branch, switchTo: false, branchtype, initnum);

    public bool DeleteBranch(int round, int index, int branchtype) => Follow(setPiece.DeleteBranch(round, index, branchtype));

    /// <summary>Moves the record into the same corner of a board of another size.</summary>
    public void TransSize(RectDirect direct, int dest)
    {
        setPiece.TransSize(direct, board.size, dest);
        board.TransSize(dest);
    }

    public override ChessData Clone()
    {
        var copy = new ChessData();
        Clone(copy);
        return copy;
    }

    /// <summary>Makes another record a copy of this one.</summary>
    public void Clone(ChessData target) => CopyTo(target, setPiece.Clone());

    /// <summary>The same, showing another move.</summary>
    public void Clone(ChessData target, int viewRound)
    {
        Clone(target);
        target.GotoRound(viewRound);
    }

    /// <summary>Copies the record without its variations.</summary>
    public void CloneMainbranch(ChessData target) => CopyTo(target, setPiece.CloneMainbranch());

    /// <summary>Copies what is shown up to a round, as one line.</summary>
    public void CopyMergedTo(ChessData target, int lastRound) => CopyTo(target, setPiece.CopyMerged(lastRound));

    void CopyTo(ChessData target, SetPieceData tree)
    {
        target.setPiece = tree;
        target.board.Init(board.size, board.handicap, tree.initBranch, board.komi, board.chessRule);
        target.Regenerate();
    }
}
