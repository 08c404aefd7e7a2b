namespace Mochuan.Rules.Model;

/// <summary>Whole seconds and minutes.</summary>
public static partial class TimeUtil
{
    /// <summary>Whole seconds, a half counting as one; none when the second tick is the earlier.</summary>
    public static int DifferTimeSeconds(long previous, long next) => (int)((Math.Max(0, next - previous) + 500) / 1000);

    /// <summary>Without leading zeros: five past nine is "9:5".</summary>
    public static string GetHourMinute() => $"{World.Current.Now.Hour}:{World.Current.Now.Minute}";
}
