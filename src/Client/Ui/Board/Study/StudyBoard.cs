namespace Mochuan.Client.Ui.Board;

/// <summary>Draws what a <see cref="TryMode"/> shows. Only a new position is heard, and lets its captured stones go.</summary>
public sealed class StudyBoard
{
    readonly RezovEvBoard board;
    readonly TryMode mode;
    string drawn = "";
    bool drewTry;

    /// <summary>The stone that is to be clicked once more. It goes with its position, and when trying begins or ends.</summary>
    (int Row, int Col, StoneColor Color)? waiting;

    public StudyBoard(RezovEvBoard board, TryMode mode)
    {
        (this.board, this.mode) = (board, mode);
        board.MayPlayAt = (row, col) => mode.GetChessData.board.CanMoveAt(x: col, y: row);
        board.StoneConfirmed += () =>
        {
            if (waiting is var (row, col, color))
                mode.PutStone(row, col, color);
        };
    }

    /// <summary>Tries a move, at once or after the second click that the user has set.</summary>
    /// <param name="color">None for the colour to move.</param>
    public void PutStone(int row, int col, StoneColor color = StoneColor.SC_NONE)
    {
        if (!XmlSetting.Inst.m_PutStoneConfirmTry)
        {
            mode.PutStone(row, col, color);
            return;
        }
        if (!mode.GetChessData.board.CanMoveAt(x: col, y: row))
            return;
        if (waiting is var (oldRow, oldCol, _))
            board.HideStone(oldRow, oldCol);
        waiting = (row, col, color);
        DrawWaiting();
    }

    /// <summary>Another record follows: its first position is no move.</summary>
    public void Forget() => drawn = "";

    /// <param name="carriesStone">The pointer shows the stone that a click would put.</param>
    /// <param name="firstNumbered">The move of a variation that is number 1, if not its first.</param>
    public void Draw(SHOW_ROUND_TYPE numbered, int numberCount, bool carriesStone, int? firstNumbered = null)
    {
        var shown = mode.Shown(numbered, numberCount);
        var position = mode.GetChessData.board.GetPieces();
        var isMove = drawn.Length > 0 && position != drawn;
        if (position != drawn || mode.isTry != drewTry)
            waiting = null;
        (drawn, drewTry) = (position, mode.isTry);

        board.Show(shown with { StartRound = firstNumbered ?? shown.StartRound });
        DrawWaiting();
        board.HideBoardFloatLayer();
        board.HoverColor = carriesStone ? (int)mode.GetChessData.board.currStone : 0;
        if (!isMove)
            return;
        board.EatStone(shown.Taken, target: null);
        if (XmlSetting.Inst.m_bSoundWatch)
            ShareSounds.Inst.PlaySound(shown.Sound);
    }

    void DrawWaiting()
    {
        if (waiting is var (row, col, color))
            board.DrawStone((int)(color == StoneColor.SC_NONE ? mode.GetChessData.board.currStone : color), row, col, isTransparent: true);
    }
}
