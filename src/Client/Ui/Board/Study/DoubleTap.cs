namespace Mochuan.Client.Ui.Board;

/// <summary>Tells the second of two quick taps on a board, wherever the two fall.</summary>
public sealed class DoubleTap
{
    const double doubleClickGapTime = 0.6;

    double? firstTap;

    /// <param name="time">Of this tap, in seconds.</param>
    public bool IsDoubleClickBoard(double time)
    {
        var isSecond = time - firstTap < doubleClickGapTime;
        firstTap = isSecond ? null : time;
        return isSecond;
    }
}
