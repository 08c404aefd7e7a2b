namespace Mochuan.Client.Ui.Board;

/// <summary>Stands between a board and its screen: passes taps on unless it is locked, and remembers the last point.</summary>
public abstract partial class BoardHitTest
{
    (int Row, int Col) last = (-1, -1);
    double lockTime;

    protected BoardHitTest(ObjectBoard board) => board.PointTapped += point =>
    {
        if (!LockTimer())
            Hit?.Invoke(point);
    };

    public event Action<RezovEvBoard.RowCol>? Hit;

    /// <summary>How a new lock meets the present one: it is added, replaces it, or the longer or the shorter holds.</summary>
    public enum LockTimeType
    {
        DieJia,
        TiHuanLCFS,
        TiHuanLongBetter,
        TiHuanShortBetter,
    }

    public int lastRow => last.Row;

    public int lastCol => last.Col;

    public void SetLastPos(int row, int col) => last = (row, col);

    public double LockBoard(double timeLength, LockTimeType timeType) => lockTime = timeType switch
    {
        LockTimeType.DieJia => lockTime + timeLength,
        LockTimeType.TiHuanLCFS => timeLength,
        LockTimeType.TiHuanLongBetter => Math.Max(lockTime, timeLength),
        LockTimeType.TiHuanShortBetter => Math.Min(lockTime, timeLength),
        _ => lockTime,
    };

    /// <summary>Takes one frame's time off the lock; true while some is left.</summary>
    public bool LockTimer() => (lockTime = Math.Max(0, lockTime - World.Current.DeltaTime)) > 0;
}
