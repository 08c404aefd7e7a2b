namespace Mochuan.Client.Ui.Board;

/// <summary>The taps of a <see cref="ChessBoard"/>.</summary>
public sealed class CheckBoard(ChessBoard board) : BoardHitTest(board)
{
    /// <summary>A dragged stone is shown one row above the finger.</summary>
    public static int checkPosTransform(int row, int boardSize) => Math.Clamp(row - 1, 0, boardSize - 1);

    public void Init() => LockBoard(0, LockTimeType.TiHuanLCFS);
}
