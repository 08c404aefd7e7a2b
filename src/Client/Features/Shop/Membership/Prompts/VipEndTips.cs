using qiv_statistics;

namespace Mochuan.Client.Features.Shop;

/// <summary>Reminds a gold or platinum member that the membership is about to end, or has ended.</summary>
public sealed class VipEndTips : FGUIWindowBaseView
{
    const long Day = TimeSpan.SecondsPerDay;
    const string Opened = "opened";

    protected override string TemplateAddress => "ui://VipManage/VipEndTips";

    static long SecondsLeft => Self.member_end_date - UtilityTools.GetUtcTimeStamp();

    /// <summary>The name of the period in which a user is reminded once; null outside these periods.</summary>
    public static string? GetKey(long secondsLeft) => secondsLeft switch
    {
        >= 2 * Day and < 7 * Day => "VipEndTipsnewnew17",
        >= Day and < 2 * Day => "VipEndTipsnewnew01",
        > -31 * Day and < 0 => "VipEndTipsnewnew-1",
        _ => null,
    };

    /// <summary>Reminds of a membership that does not renew by itself: before its end, or once it has run out.</summary>
    public static async void TryShowVipEndTips(Component owner, bool hasEnded)
    {
        if (Self.member_type == 0 || SecondsLeft < 0 != hasEnded)
            return;
        if (await UserInfoData.Inst.GetSubscribeConfigAsyncHttp((VipType)Self.member_type).For(owner) is [])
            Show();
    }

    public static void Show()
    {
        if (Self.member_type is not (1 or 2) || GetKey(SecondsLeft) is not { } period)
            return;
        var preferences = World.Current.Preferences;
        if (preferences.GetText(period + Self.uid) == Opened)
            return;
        preferences.SetText(period + Self.uid, Opened);
        AppUIManager.Inst.OpenFGUIByWindow(new VipEndTips());
    }

    protected override void Bind(Template root)
    {
        var (tier, left) = (VipTier.Recorded, SecondsLeft);
        var word = StrUtil.GetStr(tier.Word);
        root.Child<Picture>("mark").Address = tier.Mark;
        root.Child<Picture>("mark").Classes.Set("expired", left < 0);
        root.Say("endtime", left switch
        {
            >= 0 => StrUtil.GetStr("您的{0}VIP还有 {1} 天到期", word, left / Day),
            > -Day => StrUtil.GetStr("您的{0}VIP已过期", word),
            _ => StrUtil.GetStr("您的{0}VIP已过期 {1} 天", word, -left / Day),
        });
        StatisticsCommand.SendVipEndTipsRequest(left < 0, PopupOpType.POT_POPUP);
        root.OnClick("closeBtn", Back);
        root.OnClick("okBtn", () =>
        {
            Back();
            StatisticsCommand.SendVipEndTipsRequest(left < 0, PopupOpType.POT_POPUP_CLICK);
            ShopHelp.OpenVipAutoSelectTab(VipOpenFrom.VipExpire);
        });
        Layer.AnswersToEnter = false;
    }
}
