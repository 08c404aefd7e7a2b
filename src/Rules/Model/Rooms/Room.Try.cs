namespace Mochuan.Rules.Model;

/// <summary>Trying moves, for the kinds of room that allow it.</summary>
public partial class Room
{
    /// <summary>The moves shown become the whole record, to play on from.</summary>
    protected void BeginTry()
    {
        boardOp.startRound = chessData.setPiece.viewRound;
        CopyShownTo(chessData);
        boardOp.active = boardOp.isExplicitTrying = true;
        if (boardOp.isNaving)
            boardOp.opType = BoardOpTypes.BOT_TRY;
    }

    /// <summary>Back to the untouched record, where the try began.</summary>
    protected void LeaveTry(ChessData untouched)
    {
        untouched.Clone(chessData, boardOp.startRound);
        boardOp.opType = BoardOpTypes.BOT_NAV;
        boardOp.isExplicitTrying = boardOp.isTryOrlen = false;
    }

    /// <summary>The first stone that the rules allow begins a try.</summary>
    protected PutStoneResult TryStone(int x, int y, ChessData untouched)
    {
        var wasTrying = boardOp.isExplicitTrying;
        if (!wasTrying)
            BeginTry();
        var result = PutStoneInMode(x, y);
        if (result != PutStoneResult.PUTSTONE_SUCCESS && !wasTrying)
            LeaveTry(untouched);
        return result;
    }

    /// <summary>Plays in the position shown, in the colour that the mode asks for. The moves that are not shown go.</summary>
    protected PutStoneResult PutStoneInMode(int x, int y)
    {
        var round = chessData.setPiece.viewRound;
        var result = chessData.PutStone(x, y, boardOp.currStone, boardOp.explainNeedSwapStone);
        if (result == PutStoneResult.PUTSTONE_SUCCESS)
            (boardOp.currStone, boardOp.startRound) = (StoneColor.SC_NONE, Math.Min(boardOp.startRound, round));
        return result;
    }
}
