namespace Mochuan.Rules.Model;

/// <summary>The clocks in whole seconds: what the server said last, counted down from the tick at which it said so.</summary>
public sealed partial class Game
{
    record struct Clock(GameTime Told, GameTime Now, bool Offline);

    Clock black, white;
    long lastUpdateTime;

    /// <summary>A colour's time; null for anything but black and white.</summary>
    public GameTime? Time(StoneColor color) => ClockOf(color)?.Now;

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

    /// <summary>After a halt both clocks go on from where they stood.</summary>
    public void ActiveTime(long tickCount) => setCountdownInfo(black.Now, white.Now, tickCount);

    /// <summary>A player who has moved in time gets the whole period back.</summary>
    public void localResetCountdownLeft(StoneColor color) => Change(color, clock =>
        clock.Now.CountdownCount > 0 ? clock with { Now = clock.Now with { CountdownLeft = rule.countdownTime } } : clock);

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
