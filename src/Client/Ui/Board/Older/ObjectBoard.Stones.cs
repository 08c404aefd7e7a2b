namespace Mochuan.Client.Ui.Board;

/// <summary>Stones and numbers on single points, without a record.</summary>
public abstract partial class ObjectBoard
{
    /// <summary>One more than the number of the last move of the watched game, or of the moves tried in it.</summary>
    public static int GetLiveLastRound(bool isTry) =>
        (isTry ? RoomManage.getRefBookRoom : (Room)RoomManage.getLiveRoom).GetChessData().board.currRound;

    public static int GetGameLastRound() => RoomManage.PlayRoomInst.GetChessData().board.currRound;

    public void SetBoardStyle(ShareBoardStyle value)
    {
        board.Skin = kind.HasStyles && value == ShareBoardStyle.Rock ? BoardSkin.Slate : BoardSkin.Default;
        InvalidateVisual();
    }

    /// <returns>False for a point beside the board or a colour other than black (1) and white (2).</returns>
    public bool ShowPiece(int row, int col, int color)
    {
        if (board.IsOnBoard(row, col) && color is 1 or 2)
            return Change(row, col, point => point with { Stone = color });
        Log.Error($"ShowPiece  parameter is error, x : {row} y: {col} color: {color}");
        return false;
    }

    public void HidePiece(int row, int col)
    {
        HideRoundNum(row, col);
        Change(row, col, point => point with { Stone = 0 });
        if (board.LastMove == (row, col))
            HideLastPieceAnmi();
    }

    public void HidePiece(int row, int col, int color)
    {
        if (board.IsOnBoard(row, col) && board.Points[row, col].Stone == color)
            HidePiece(row, col);
    }

    /// <summary>Puts a black stone on every point, one a frame.</summary>
    public IEnumerator<Wait?> AsyInitBoard()
    {
        foreach (var (row, col) in PointsOf(board.Lines))
        {
            ShowPiece(row, col, (int)StoneColor.SC_BLACK);
            yield return Wait.Frame;
        }
    }

    public void DrawRoundNum(int row, int col, int color, string number) =>
        Change(row, col, point => point.Stone == color ? point with { Number = number } : point);

    public void HideRoundNum(int row, int col) => Change(row, col, point => kind.KeepsNumbers ? point : point with { Number = "" });

    /// <summary>Shows a position's stones alone, on a board of its size.</summary>
    public void InitEssentialBoardData(BoardCell[,] cells, int lines)
    {
        SetBoardSize(lines);
        PhotoRefreshBoard(cells);
    }

    public void PhotoRefreshBoard(BoardCell[,] cells) => ShowStones((row, col) => cells[row, col].stone);

    public void PhotoRefreshBoard(StoneColor[,] stones) => ShowStones((row, col) => stones[row, col]);

    public void HideLastPieceAnmi() => ShowLastMove(null, countdown: null);

    /// <summary>Writes a count on the last stone, in place of its sign and number.</summary>
    /// <returns>0, or -2 before the first move.</returns>
    public int ShowPieceCountTimer(string count)
    {
        ShowLastMove(lastPiece, count);
        return lastPiece is null ? -2 : 0;
    }

    public void HidePieceCountTimer() => ShowLastMove(board.LastMove, countdown: null);

    public void PlayEatPieceSoundEffect(int count)
    {
        if (count > 0)
            Play(GameResPath.CaptureSound(count));
    }

    void ShowStones(Func<int, int, StoneColor> stoneAt)
    {
        foreach (var (row, col) in PointsOf(board.Lines))
        {
            if (stoneAt(row, col) is (StoneColor.SC_BLACK or StoneColor.SC_WHITE) and var stone)
                ShowPiece(row, col, (int)stone);
            else
                HidePiece(row, col);
        }
    }
}
