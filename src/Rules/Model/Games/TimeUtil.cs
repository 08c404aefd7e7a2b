namespace Mochuan.Rules.Model;

/// <summary>The ticks by which a game's clocks run: milliseconds of the loop's time.</summary>
public static partial class TimeUtil
{
    public static long GetTickCount() => (long)Math.Round(World.Current.Time * 1000);
}
