namespace Mochuan.Online;

/// <summary>Tries that the user begins and ends, and lines of the AI.</summary>
public abstract partial class LocalRoom
{
    /// <summary>Takes up the moves that another room has got since. A user who looks at an older move, or tries some, stays there.</summary>
    public void syncFromRoom(Room source)
    {
        source.GetChessData().Clone(baseChessData);
        if (boardOp.needSyncData)
            baseChessData.Clone(chessData, chessData.IsLastRound ? 0 : chessData.setPiece.viewRound);
    }

    /// <summary>Shows the moves before a round; a round below 1 is the end.</summary>
    public bool GoTORound(int round) => chessData.GotoRound(round);

    /// <summary>Shows a step of the record, where every mark is a step of its own.</summary>
    public bool TryGoTORound(int step) => chessData.TryGotoRound(step);

    public bool CanPutStone(int x, int y) => chessData.board.CanMoveAt(x, y);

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
