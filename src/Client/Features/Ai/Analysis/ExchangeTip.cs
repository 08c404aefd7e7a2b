namespace Mochuan.Client.Features.Ai;

/// <summary>Tells a user, once, that points have bought more recommendations. Made before the request that may spend them.</summary>
public sealed class ExchangeTip(int price, int recommendations)
{
    readonly int? pointsBefore = OrlenData.Inst.RecRemainNum == 0 ? OrlenData.Inst.orlenScore : null;

    public void ShowIfPaid()
    {
        var (preferences, key) = (World.Current.Preferences, FormattableString.Invariant($"KatagoExchangeScoreTipShown_{UserInfoData.Inst.Self.uid}"));
        if (pointsBefore is null || pointsBefore == OrlenData.Inst.orlenScore || preferences.GetText(key) == "1")
            return;
        preferences.SetText(key, "1");
        Tips.Show(StrUtil.GetStr("已使用{0}澄弈分兑换{1}次澄弈推荐", price, recommendations));
    }
}
