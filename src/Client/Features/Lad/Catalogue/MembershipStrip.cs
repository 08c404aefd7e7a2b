/*
 * Shows which membership the user has and wires the card's buttons to what it opens. SetVip picks
 * a tier from the user's data, at creation and again at each user info event, and Show stores the
 * tier and paints the card from it. The buttons made by ForMembers stay live for everybody and
 * choose between the feature and the shop when tapped.
 */
using Mochuan.Client.Features.Shop;

namespace Mochuan.Client.Features.Lad;

/// <summary>The card of the problems tab that shows the user's membership and leads to what it gives.</summary>
sealed class MembershipStrip(Template root) : Component
{
    const int StudyTab = 2;

    Tier tier;

    enum Tier
    {
        None,
        Gold,
        Platinum,
        Study,
        StudyEnded,
    }

    string VipString => StrUtil.GetStr(tier switch { Tier.Gold => "黄金", Tier.Platinum => "白金", Tier.Study => "跃棋", _ => "" });

    protected override void OnCreated()
    {
        root.OnClick("openVip0", () => LadShowVip.OpenVip(StudyTab));
        // VipString is read at the tap, so the alert names the tier shown at that time.
        ForMembers("openVip1", () => NewAlert.ShowAlert(StrUtil.GetStr("您已开通{0}vip，可享全部题库和答案", VipString), AlertType.Ok));
        ForMembers("openVip2", SceneBottomFunctionHandler.OrlenClickHandler);
        ForMembers("openVip3", Entrances.Open.AiGame);
        ForMembers("openVip4", () => NewAlert.ShowAlert(StrUtil.GetStr("您已开通{0}vip, 对局享无限次形势判断和10次局势分析", VipString), AlertType.Ok));
        ForMembers("openVip5", SceneBottomFunctionHandler.ShowPhotoRecoginition);
        this.Listen(eEventType.UserInfoRespone, _ => SetVip());
        SetVip();
    }

    void ForMembers(string button, Action open) => root.OnClick(button, () =>
    {
        if (User.isAnyVip)
            open();
        else
            LadShowVip.OpenVip(StudyTab);
    });

    async void SetVip()
    {
        if (!Self.VIPIsOutOfDate)
        {
            // Any running type other than platinum counts as gold.
            Show(Self.Viptype == VipType.PlatinumCardVip ? Tier.Platinum : Tier.Gold);
            return;
        }
        // The card is painted at once from what is known; the price can only follow after the
        // request.
        Show(Self.brass_member_type != 1 ? Tier.None : Self.BrassVIPIsOutOfDate ? Tier.StudyEnded : Tier.Study);
        // The membership is tested again because it may have been bought during the wait, and the
        // study card would then cover the new tier. An empty list of periods leaves the card as it
        // is.
        if (await UserInfoData.Inst.GetSubscribeConfigAsyncHttp(VipType.BrassVip).For(this) is [var period, ..] && Self.VIPIsOutOfDate)
            Show(Tier.Study, VipPrices.Renewal(period));
    }

    void Show(Tier shown, string renewal = "")
    {
        // Must be set first, since VipString below reads it.
        tier = shown;
        root.Pages("member").Page = User.isAnyVip ? 1 : 0;
        root.Say("tier", tier == Tier.StudyEnded ? StrUtil.GetStr("VIP已过期") : StrUtil.GetStr("{0}VIP", VipString).Trim());
        root.Say("cardText", tier is Tier.Study or Tier.StudyEnded
            ? StrUtil.GetStr("有效期至：{0}", UtilityTools.ChangeTimeStampToYMD(Self.brass_member_end_date))
            : StrUtil.GetStr("可享全部题库和答案"));
        root.Say("action", StringHelper.Either(renewal, StrUtil.GetStr(tier == Tier.None ? "开通" : "续费")));
    }
}
