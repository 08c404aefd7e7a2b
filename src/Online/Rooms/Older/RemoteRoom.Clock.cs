namespace Mochuan.Online;

/// <summary>Clocks and questions as the older servers tell of them.</summary>
public abstract partial class RemoteRoom
{
    /// <summary>The older servers pack whose turn it is into two bits, and the seconds of its main time or of its period above them.</summary>
    public void SetNextMove(int nextMove, long tickCount, bool isCountingDown)
    {
        var (color, seconds) = ((StoneColor)BitUtil.GetSegment(nextMove, 0, 2), BitUtil.GetSegment(nextMove, 2, 30));
        var (main, period) = isCountingDown ? (0, seconds) : (seconds, gameInfo.rule.countdownTime);
        chessData.setCurrStone(color);
        gameInfo.SetNextMove(color, new(main, period, gameInfo.Time(color)?.CountdownCount ?? 0), tickCount);
    }

    /// <summary>Brings the clock of the side to move up to now.</summary>
    public void CountDown() => gameInfo.CountDown(chessData.currStone, TimeUtil.GetTickCount());

    /// <summary>The same, leaving it to the server to say that a period is used up.</summary>
    public void CountDownNotAuto() => gameInfo.CountDownNotAuto(chessData.currStone, TimeUtil.GetTickCount());

    /// <summary>A take-back was asked for: the clock waits for the answer.</summary>
    public void OnRetract() => (timerActive, gameInfo.continueStatus) = (false, true);

    /// <summary>The user asks to count.</summary>
    public void Count() => (timerActive, gameInfo.countStatus) = (false, false);

    /// <summary>Whether the game goes on after a request to count.</summary>
    public void OnCount(bool goesOn)
    {
        if (goesOn)
            gameInfo.ActiveTime(TimeUtil.GetTickCount());
        timerActive = goesOn;
    }
}
