namespace Mochuan.Client.Ui.Board;

/// <summary>Draws what a <see cref="TryMode"/> shows. Only a new position is heard, and lets its captured stones go.</summary>
public sealed class StudyBoard
{
    readonly RezovEvBoard board;
    readonly TryMode mode;
    string drawn = "";

    public StudyBoard(RezovEvBoard board, TryMode mode)
    {
        (this.board, this.mode) = (board, mode);
        board.MayPlayAt = (row, col) => mode.GetChessData.board.CanMoveAt(x: col, y: row);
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
        drawn = position;

        board.Show(shown with { StartRound = firstNumbered ?? shown.StartRound });
        board.HideBoardFloatLayer();
        board.HoverColor = carriesStone ? (int)mode.GetChessData.board.currStone : 0;
        if (!isMove)
            return;
        board.EatStone(shown.Taken, target: null);
        if (XmlSetting.Inst.m_bSoundWatch)
            ShareSounds.Inst.PlaySound(shown.Sound);
    }
}
