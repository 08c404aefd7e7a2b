namespace Mochuan.Client.Model;

/// <summary>A stored record opened for viewing. Moves may be tried from any position; the record itself stays as it was.</summary>
public sealed class ChessbookRoom : Room
{
    ChessData baseChessData = new();

    public bool IsTry { get; private set; }

    /// <summary>The round at which the moves tried begin; the first one when none are.</summary>
    public int startRound { get; private set; } = 1;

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

    /// <summary>Begins to try moves from the position shown.</summary>
    public void StartTry()
    {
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

    /// <summary>Plays a move of the colour to move; the first one begins a try. The moves that are not shown go.</summary>
    public PutStoneResult PutStoneLocal(int x, int y)
    {
        if (!chessData.board.CanMoveAt(x, y))
            return chessData.PutStone(x, y, out _, out _, cutTail: false);
        if (!IsTry)
            StartTry();
        startRound = Math.Min(startRound, chessData.setPiece.viewRound);
        return chessData.PutStone(x, y, out _, out _);
    }
}
