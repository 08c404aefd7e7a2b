namespace Mochuan.Client.Model;

/// <summary>The clocks in whole seconds: what the server said last, counted down from the tick at which it said so.</summary>
public sealed partial class Game
{
    record struct Clock(GameTime Told, GameTime Now, bool Offline);

    Clock black, white;
    long lastUpdateTime;

    /// <summary>A colour's time; null for anything but black and white.</summary>
    public GameTime? Time(StoneColor color) => ClockOf(color)?.Now;

    /// <summary>The period has less than ten seconds left.</summary>
    public bool IsBlackAlert => black.Now.CountdownLeft is > 0 and < 10;

    public bool IsWhiteAlert => white.Now.CountdownLeft is > 0 and < 10;

    public bool isOffline(StoneColor color) => ClockOf(color) is { Offline: true };

    public void setOfflineByUid(long playerId, bool offline) => Change(GetPlayerColor(playerId), clock => clock with { Offline = offline });

    /// <summary>Sets one colour's clock; the count starts anew from this tick.</summary>
    public void SetNextMove(StoneColor color, GameTime time, long tickCount)
    {
        lastUpdateTime = tickCount;
        time = time with { TimeLeft = Math.Max(0, time.TimeLeft), CountdownLeft = Math.Max(0, time.CountdownLeft) };
        Change(color, clock => clock with { Told = time, Now = time });
    }

    public void setCountdownInfo(GameTime blackTime, GameTime whiteTime, long tickCount)
    {
        SetNextMove(StoneColor.SC_BLACK, blackTime, tickCount);
        SetNextMove(StoneColor.SC_WHITE, whiteTime, tickCount);
    }

    /// <summary>Both clocks of another game, with who is offline there.</summary>
    public void TakeClocks(Game source, long tickCount)
    {
        (black, white) = (source.black, source.white);
        ActiveTime(tickCount);
    }

    /// <summary>After a halt both clocks go on from where they stood.</summary>
    public void ActiveTime(long tickCount) => setCountdownInfo(black.Now, white.Now, tickCount);

    /// <summary>A player who has moved in time gets the whole period back.</summary>
    public void localResetCountdownLeft(StoneColor color) => Change(color, clock =>
        clock.Now.CountdownCount > 0 ? clock with { Now = clock.Now with { CountdownLeft = rule.countdownTime } } : clock);

    /// <summary>Brings a colour's clock up to a tick: main time first, then the period, and when that has run out the next one.</summary>
    public void CountDown(StoneColor color, long tickCount)
    {
        if (CountDownNotAuto(color, tickCount) || Time(color) is not { CountdownCount: > 0 and var periods })
            return;
        SetNextMove(color, new(0, periods > 1 ? rule.countdownTime : 0, periods - 1), tickCount);
    }

    /// <summary>The same without using a period up. False when the period has run out.</summary>
    public bool CountDownNotAuto(StoneColor color, long tickCount)
    {
        if (color == StoneColor.SC_BOTH)
            (black, white) = (WithMainTimeAt(black, tickCount), WithMainTimeAt(white, tickCount));
        if (ClockOf(color) is not { Told: var told })
            return true;
        var main = told.TimeLeft - TimeUtil.DifferTimeSeconds(lastUpdateTime, tickCount);
        var period = told.CountdownLeft + Math.Min(0, main);
        Change(color, clock => clock with { Now = told with { TimeLeft = Math.Max(0, main), CountdownLeft = Math.Max(0, period) } });
        return period >= 0;
    }

    Clock WithMainTimeAt(Clock clock, long tickCount) =>
        clock with { Now = clock.Now with { TimeLeft = Math.Max(0, clock.Told.TimeLeft - TimeUtil.DifferTimeSeconds(lastUpdateTime, tickCount)) } };

    Clock? ClockOf(StoneColor color) => color switch
    {
        StoneColor.SC_BLACK => black,
        StoneColor.SC_WHITE => white,
        _ => null,
    };

    void Change(StoneColor color, Func<Clock, Clock> change)
    {
        if (color == StoneColor.SC_BLACK)
            black = change(black);
        else if (color == StoneColor.SC_WHITE)
            white = change(white);
    }
}
