namespace Mochuan.Client.Features.Ai;

/// <summary>Tells a user, once, that points have bought more recommendations. Made before the request that may spend them.</summary>
public sealed class ExchangeTip(int price, int recommendations)
{
    readonly int? pointsBefore = OrlenData.Inst.RecRemainNum == 0 ? OrlenData.Inst.orlenScore : null;

    public void ShowIfPaid()
    {
        var isPaid = pointsBefore is not null && pointsBefore != OrlenData.Inst.orlenScore;
        if (isPaid && World.Current.Preferences.Once($"KatagoExchangeScoreTipShown_{UserInfoData.Inst.Self.uid}"))
            Tips.Show(StrUtil.GetStr("已使用{0}澄弈分兑换{1}次澄弈推荐", price, recommendations));
    }
}
