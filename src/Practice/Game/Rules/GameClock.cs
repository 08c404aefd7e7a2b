namespace Mochuan.Practice.Game;

/// <summary>One player's time: the main time, then byo-yomi periods, which start again after each move.</summary>
public sealed class GameClock(GameRule rule)
{
    readonly double wholePeriod = rule.dumiao_time ?? 0;
    double main = rule.jushi_time ?? 0;
    double period = rule.dumiao_time ?? 0;

    public int Periods { get; private set; } = rule.dumiao_num ?? 0;

    /// <summary>All that is left, to the fraction of a second.</summary>
    public (double Main, int Periods, double Period) Left
    {
        get => (main, Periods, period);
        set => (main, Periods, period) = value;
    }

    /// <summary>Full seconds, as players read them: one that has begun counts whole.</summary>
    public int MainSeconds => (int)Math.Ceiling(main);
    public int PeriodSeconds => (int)Math.Ceiling(period);

    public bool IsOver => main <= 0 && Periods == 0;

    /// <summary>Lets time pass; true when that used up a period.</summary>
    public bool Run(double seconds)
    {
        var before = Periods;
        var beyondMain = Math.Max(0, seconds - main);
        main = Math.Max(0, main - seconds);
        if (main > 0)
            return false;
        period -= beyondMain;
        while (period <= 0 && Periods > 0)
        {
            Periods--;
            period += wholePeriod;
        }
        if (Periods == 0)
            period = 0;
        return Periods < before;
    }

    public void Moved() => period = Periods > 0 ? wholePeriod : 0;
}
