namespace Mochuan.Client.Features.FlyCutter;

/// <summary>Celebrates large winnings for a moment.</summary>
public static class ShowFlyView
{
    /// <summary>The reason that a change of coins has when they were won in a fly-cutter game.</summary>
    public const int WinningsReason = 8023;

    const int TenThousand = 10_000;
    const double SecondsBefore = 0.5, Seconds = 2;

    public static void OnMoneyChange(Component owner, proto.game.MoneyChangeNotify change)
    {
        if (change is { op_reason: WinningsReason, change_money: > TenThousand and var coins })
            owner.Delay(SecondsBefore, () => ShowView(coins / TenThousand));
    }

    public static void ShowView(long tenThousands) => AppUIManager.Inst.OpenFGUIByWindow(
        new AwardView(Award.Told(StrUtil.GetStr("获得{0}万墨币", tenThousands)), []) { AutoCloseSeconds = Seconds, IsSilent = true });
}
