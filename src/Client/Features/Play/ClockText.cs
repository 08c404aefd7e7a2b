namespace Mochuan.Client.Features.Play;

/// <summary>How a clock reads, for those who play and those who watch.</summary>
public static class ClockText
{
    /// <summary>The time for a first move where the rule names none.</summary>
    const int UsualFirstMoveSeconds = 20;

    /// <summary>The main time, or the period once that is used up. A half goes to the even second.</summary>
    public static int SecondsLeft(PlayerClock clock) => (int)Math.Round(clock.JuShi) is > 0 and var main ? main : (int)Math.Round(clock.DuMiao);

    public static int FirstMoveLimit(GameRule rule) => rule.firstStoneTimeout > 0 ? rule.firstStoneTimeout : UsualFirstMoveSeconds;

    /// <summary>What the player to move has left for the first move; null at other moves, and when the server lets the game go on past the limit.</summary>
    /// <param name="moves">Played so far.</param>
    public static int? FirstMoveLeft(PlayerClock clock, GameRule rule, int moves)
    {
        if (moves > 1 || clock.JuShi <= 0)
            return null;
        var left = FirstMoveLimit(rule) - (int)Math.Round(clock.JuShiBase - clock.JuShi);
        return left >= 0 ? left : null;
    }

    public static string Time(int seconds) => $"{seconds / 60:D2}:{seconds % 60:D2}";

    public static string Periods(PlayerClock clock, GameRule rule) => rule.additionRuleType == AdditionalRuleType.EN_ADDI_JIAMIAO
        ? StrUtil.GetStr("{0}s加秒", (int)clock.DuMiaoBase)
        : StrUtil.GetStr("{0}次{1}s", clock.DuMiaoCiShu, (int)clock.DuMiaoBase);
}
