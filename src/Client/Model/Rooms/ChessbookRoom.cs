namespace Mochuan.Client.Model;

/// <summary>A stored record opened for viewing. Moves may be tried from any position; the record itself stays as it was.</summary>
public sealed class ChessbookRoom : LocalRoom
{
    ChessData baseChessData = new();

    public bool IsTry { get; private set; }

    public override void reset()
    {
        base.reset();
        SetChessbookData(gameInfo, chessData);
    }

    /// <summary>Opens a record; the room works on a copy.</summary>
    public void SetChessbookData(Game game, ChessData record)
    {
        gameInfo = game;
        baseChessData = record.Clone();
        chessData = record.Clone();
        IsTry = false;
        startRound = 1;
    }

    /// <summary>Begins to try moves from the position shown; a try that is running starts over.</summary>
    public void StartTry()
    {
        EndTry();
        IsTry = true;
        startRound = chessData.setPiece.viewRound;
        CopyShownTo(chessData);
    }

    /// <summary>Back to the record, where the try began.</summary>
    public void EndTry()
    {
        if (!IsTry)
            return;
        baseChessData.Clone(chessData, startRound);
        IsTry = false;
        startRound = 1;
    }

    /// <summary>The first move that the rules allow begins a try.</summary>
    public override PutStoneResult PutStoneLocal(int x, int y, StoneColor forceColor = StoneColor.SC_NONE)
    {
        bool wasTry = IsTry;
        int round = chessData.setPiece.viewRound;
        if (!wasTry)
            StartTry();
        var result = base.PutStoneLocal(x, y, forceColor);
        if (result == PutStoneResult.PUTSTONE_SUCCESS)
            startRound = Math.Min(startRound, round);
        else if (!wasTry)
            EndTry();
        return result;
    }
}
