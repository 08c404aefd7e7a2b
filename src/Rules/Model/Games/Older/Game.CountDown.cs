namespace Mochuan.Rules.Model;

/// <summary>Counts the clocks down; the play screen and the live room do so in the client's GameData.</summary>
public sealed partial class Game
{
    /// <summary>The period has less than ten seconds left.</summary>
    public bool IsBlackAlert => black.Now.CountdownLeft is > 0 and < 10;

    public bool IsWhiteAlert => white.Now.CountdownLeft is > 0 and < 10;

    /// <summary>Both clocks of another game, with who is offline there.</summary>
    public void TakeClocks(Game source, long tickCount)
    {
        (black, white) = (source.black, source.white);
        ActiveTime(tickCount);
    }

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
}
