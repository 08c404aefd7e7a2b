namespace Mochuan.Client.Ui.Board;

/// <summary>The last tap, and the lock after it.</summary>
public partial class BoardHitTest
{
    public bool IsSameToLastOne(int row, int col) => last == (row, col);

    public double GetLockBoardTime() => lockTime;
}
