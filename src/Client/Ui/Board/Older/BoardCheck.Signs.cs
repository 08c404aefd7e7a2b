namespace Mochuan.Client.Ui.Board;

public abstract partial class BoardCheck
{
    /// <summary>A dragged stone is shown above the finger: the smaller the stones, the more rows.</summary>
    public static int checkPosTransform(int row, int boardSize) =>
        Math.Clamp(row - boardSize switch { 9 => 1, 13 => 2, 19 => 3, _ => 0 }, 0, boardSize - 1);

    public virtual void HideLastPieceComponent()
    {
        Board.HideBan();
        Board.HideCrossLine();
        Board.HideLittleHandConfirm();
        Board.HideLastPieceAnmi();
    }
}
