namespace Mochuan.Client.Ui.Board;

/// <summary>The taps of a <see cref="ShareBoard"/>. Each screen derives its own, and says what a confirmed move does.</summary>
public abstract class BoardCheck : BoardHitTest
{
    protected BoardCheck(ShareBoard board) : base(board)
    {
        Board = board;
        board.Confirmed += ConfirmClick;
    }

    protected ShareBoard Board { get; }

    /// <summary>A dragged stone is shown above the finger: the smaller the stones, the more rows.</summary>
    public static int checkPosTransform(int row, int boardSize) =>
        Math.Clamp(row - boardSize switch { 9 => 1, 13 => 2, 19 => 3, _ => 0 }, 0, boardSize - 1);

    /// <summary>Plays the move at the last point.</summary>
    public abstract void ConfirmClick();

    public virtual void HideLastPieceComponent()
    {
        Board.HideBan();
        Board.HideCrossLine();
        Board.HideLittleHandConfirm();
        Board.HideLastPieceAnmi();
    }
}
