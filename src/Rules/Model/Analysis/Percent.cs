namespace Mochuan.Rules.Model;

/// <summary>Win rates as they are shown and graded: one decimal, halves to the even neighbour.</summary>
public static class Percent
{
    public static float Round(double value) => (float)(Math.Round(value * 10) / 10);

    public static float OfFraction(float fraction) => Round(fraction * 100);

    /// <summary>What is left to the other side.</summary>
    public static float Rest(float percent) => Round(100 - percent);

    public static string Text(float percent) => StrUtil.GetStr("{0}%", Round(percent));
}
