namespace Mochuan.Client.Ui.Board;

/// <summary>
/// Boards that put stones and signs on single points: that of the problem library, and those of the older screens.
/// They are drawn by the common painter and differ by their <see cref="ObjectBoardKind"/>. Points are named by row, then column.
/// </summary>
public abstract partial class ObjectBoard : RezovEvBoard
{
    readonly ObjectBoardKind kind;
    bool hasSound = true;

    /// <summary>Where the last move's sign was put, also while it is hidden.</summary>
    (int Row, int Col)? lastPiece;

    /// <summary>The board has been reset: what lies over it goes, too.</summary>
    event Action? Emptied;

    protected ObjectBoard(ObjectBoardKind kind)
    {
        this.kind = kind;
        board.HasCoordinates = kind.HasCoordinates;
    }

    public int GetBoardSize() => board.Lines;

    /// <returns>0, or -1 for a size that this kind of board is not made for.</returns>
    public int SetBoardSize(int value)
    {
        board.Lines = Math.Clamp(value, 2, BoardPicture.MostLines);
        InvalidateArrange();
        InvalidateVisual();
        if (kind.Sizes.Contains(value))
            return 0;
        Log.Error($"SetBoardSize value error {value}");
        return -1;
    }

    /// <summary>An empty board of 19 lines. Marks and free lines stay until they are hidden.</summary>
    public virtual void ResetBoard()
    {
        foreach (var (row, col) in PointsOf(BoardPicture.MostLines))
        {
            var old = board.Points[row, col];
            board.Points[row, col] = new() { Mark = old.Mark, MarkText = old.MarkText, Label = old.Label };
        }
        board.LastMove = board.Forbidden = board.CrossLine = lastPiece = null;
        board.Countdown = null;
        hiddenNumbers.Clear();
        Emptied?.Invoke();
        SetBoardSize(BoardPicture.MostLines);
    }

    /// <summary>Tried moves are always numbered, from <paramref name="startRound"/> on; a game's moves as asked for, from its first.</summary>
    public override void RefreshBoard(BoardCell[,] cells, int lines, bool isTry, int startRound, int lastRound, SHOW_ROUND_TYPE numbered, int numberCount)
    {
        var before = board.Copy().Points;
        hiddenNumbers.Clear();
        base.RefreshBoard(cells, board.Lines, isTry, isTry ? startRound : 1, lastRound, isTry ? SHOW_ROUND_TYPE.ALL_ROUND : numbered, numberCount);
        foreach (var (row, col) in PointsOf(board.Lines))
        {
            ref var point = ref board.Points[row, col];
            var old = before[row, col];
            if (!kind.ShowsRecordMarks || point.Mark == ReferencePointType.RPT_EXPLAIN)
                (point.Mark, point.MarkText, point.Label) = (old.Mark, old.MarkText, old.Label);
            else if (point.Mark is ReferencePointType.RPT_ALPHABET or ReferencePointType.RPT_NUMBER)
                (point.Mark, point.Label) = (ReferencePointType.RPT_NONE, point.MarkText);
            else if (point.Mark > ReferencePointType.RPT_X)
                point.Mark = ReferencePointType.RPT_NONE;
            if (kind.KeepsNumbers && point.Number == "" && point.Stone == old.Stone)
                point.Number = old.Number;
        }
        if (board.LastMove is var (lastRow, lastCol))
            DrawLastPieceAnmi(lastRow, lastCol);
    }

    /// <summary>Redraws with the tried moves numbered.</summary>
    public void RefreshBoard(BoardCell[,] cells, int startRound, int lastRound) =>
        RefreshBoard(cells, board.Lines, isTry: true, startRound, lastRound, SHOW_ROUND_TYPE.ALL_ROUND, numberCount: 0);

    /// <summary>Puts the last move's sign on a point.</summary>
    public void DrawLastPieceAnmi(int row, int col)
    {
        if (!board.IsOnBoard(row, col))
            return;
        lastPiece = (row, col);
        ShowLastPieceAnmi();
        if (kind.HasStoneSound)
            Play(GameResPath.StoneSoundRes);
    }

    public void ShowLastPieceAnmi() => ShowLastMove(lastPiece, countdown: null);

    public void DrawBan(int row, int col) => ShowBan(row, col);

    public void SetPieceSoundEffectState(bool open) => hasSound = open;

    static IEnumerable<(int Row, int Col)> PointsOf(int lines) => Enumerable.Range(0, lines * lines).Select(i => (i / lines, i % lines));

    /// <returns>False for a point beside the board.</returns>
    bool Change(int row, int col, Func<BoardPoint, BoardPoint> change)
    {
        if (!board.IsOnBoard(row, col))
            return false;
        board.Points[row, col] = change(board.Points[row, col]);
        InvalidateVisual();
        return true;
    }

    void ShowLastMove((int Row, int Col)? point, string? countdown)
    {
        (board.LastMove, board.Countdown) = (point, countdown);
        InvalidateVisual();
    }

    void Play(string sound)
    {
        if (hasSound)
            ShareSounds.Inst.PlaySound(sound);
    }
}
