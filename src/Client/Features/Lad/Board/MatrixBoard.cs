namespace Mochuan.Client.Features.Lad;

/// <summary>The board of battles and of the question bank: draws a problem room on the common board.</summary>
public sealed class MatrixBoard(RezovEvBoard view)
{
    /// <summary>Belongs to this board alone.</summary>
    public ZadaruvRoom Room { get; } = new();

    public RezovEvBoard View => view;

    public bool ShowCoordinate
    {
        get;
        set
        {
            field = value;
            view.SetCoordinates(value);
        }
    }

    /// <summary>False for a text that is no problem.</summary>
    public bool InitBoard(string sgf)
    {
        var isRead = Room.InitWithSGFString(UtilityTools.gb2312_utf8(sgf));
        if (!isRead)
            Log.Error("LoadSFInfo Exception : the text is no problem");
        view.DropCarriedStone();
        RefreshBoard();
        return isRead;
    }

    /// <summary>Draws the position; a waiting stone and the mark of a refused point go.</summary>
    public void RefreshBoard()
    {
        var (cells, _, _, lines, startRound, lastRound) = Room.GetCurHandBoardSliceInfo();
        view.InitBoard(lines, RezovEvBoard.BoardStyle.Woody, ShowCoordinate);
        view.HideBan();
        view.HideCrossLine();
        view.RefreshBoard(cells, lines, Room.IsTry, startRound, lastRound, SHOW_ROUND_TYPE.ALL_ROUND, numberCount: 0);
    }

    public void DrawWaitConfirmStonePiece(int row, int col)
    {
        RefreshBoard();
        view.DrawStone((int)Room.GetCurStoneColor(), row, col, isTransparent: true);
        view.DrawCrossLine(row, col);
    }
}
