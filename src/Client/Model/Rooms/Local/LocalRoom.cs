namespace Mochuan.Client.Model;

/// <summary>A room that no server knows of: it keeps a record untouched and works on a copy, on which moves may be tried.</summary>
public abstract class LocalRoom : Room
{
    public ChessData baseChessData { get; private set; } = new();

    public override void reset()
    {
        base.reset();
        baseChessData = new();
    }

    /// <summary>Opens a record.</summary>
    public void SetChessbookData(Game game, ChessData record)
    {
        gameInfo = game;
        record.Clone(baseChessData);
        record.Clone(chessData);
        boardOp = new() { active = true, startRound = record.setPiece.viewRound };
    }

    /// <summary>Takes a copy of another room; from the source, of its game as played rather than of what a replay shows.</summary>
    public void fromRoom(Room source, bool fromSource = false)
    {
        no = source.no;
        var status = source.GetBoardOpStatus() with { active = true };
        SetChessbookData(source.gameInfo.Clone(), source.GetChessDataRemote(fromSource && source.isReplaying));
        boardOp = status;
    }

    /// <summary>Takes up the moves that another room has got since. A user who looks at an older move, or tries some, stays there.</summary>
    public void syncFromRoom(Room source)
    {
        source.GetChessData().Clone(baseChessData);
        if (boardOp.needSyncData)
            baseChessData.Clone(chessData, chessData.IsLastRound ? 0 : chessData.setPiece.viewRound);
    }

    public override bool ForwardLocal(int n) => chessData.Forward(n);
    public override bool BackwardLocal(int n) => chessData.Backward(n);

    /// <summary>Shows the moves before a round; a round below 1 is the end.</summary>
    public bool GoTORound(int round) => chessData.GotoRound(round);

    /// <summary>Shows a step of the record, where every mark is a step of its own.</summary>
    public bool TryGoTORound(int step) => chessData.TryGotoRound(step);

    public bool CanPutStone(int x, int y) => chessData.board.CanMoveAt(x, y);

    public override PutStoneResult PutStoneLocal(int x, int y) => TryStone(x, y, baseChessData);

    /// <summary>Begins to try moves from the position shown; a try that is running starts over.</summary>
    public void StartTry()
    {
        if (!boardOp.active)
            return;
        if (!boardOp.isNaving)
            EndTry();
        BeginTry();
    }

    /// <summary>Back to the record, where the try began.</summary>
    public void EndTry()
    {
        if (boardOp.active)
            LeaveTry(baseChessData);
    }

    /// <summary>A line of the AI is about to be played out in the study room, from the move shown there.</summary>
    public void StartTryOrlen()
    {
        if (!boardOp.active)
            return;
        boardOp.tryStartRound = RoomManage.getRefBookRoom.GetChessData().setPiece.viewRound;
        boardOp.isTryOrlen = boardOp.isExplicitTrying = true;
    }

    /// <summary>Adds a variation without showing it.</summary>
    public bool InertBranch(int branchRound, SetPieceBranch line) => chessData.AddBranch(branchRound, line);

    /// <summary>The moves tried, or the variation shown, as a line of its own.</summary>
    public SetPieceBranch GetTryBranch(out int branchRound)
    {
        var tree = chessData.setPiece;
        branchRound = tree.branchRound == 0 ? boardOp.startRound : tree.branchRound;
        return tree.GetRange(branchRound, tree.GetLastRound());
    }
}
