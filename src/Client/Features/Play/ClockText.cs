namespace Mochuan.Client.Features.Play;

/// <summary>How a clock reads, for those who play and those who watch.</summary>
public static class ClockText
{
    /// <summary>The main time, or the period once that is used up. A half goes to the even second.</summary>
    public static int SecondsLeft(PlayerClock clock) => (int)Math.Round(clock.JuShi) is > 0 and var main ? main : (int)Math.Round(clock.DuMiao);

    public static string Time(int seconds) => $"{seconds / 60:D2}:{seconds % 60:D2}";

    public static string Periods(PlayerClock clock, GameRule rule) => rule.additionRuleType == AdditionalRuleType.EN_ADDI_JIAMIAO
        ? StrUtil.GetStr("{0}s加秒", (int)clock.DuMiaoBase)
        : StrUtil.GetStr("{0}次{1}s", clock.DuMiaoCiShu, (int)clock.DuMiaoBase);
}
