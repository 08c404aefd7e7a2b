namespace Mochuan.Client.Ui.Board;

/// <summary>The taps of a <see cref="ShareBoard"/>. Each screen derives its own, and says what a confirmed move does.</summary>
public abstract partial class BoardCheck : BoardHitTest
{
    protected BoardCheck(ShareBoard board) : base(board)
    {
        Board = board;
        board.Confirmed += ConfirmClick;
    }

    protected ShareBoard Board { get; }

    /// <summary>Plays the move at the last point.</summary>
    public abstract void ConfirmClick();
}
