using proto.userinfo;
using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Shop;

/// <summary>The top of both shops: the user, the balances and the membership.</summary>
public sealed class ShopHead(Template root) : Component
{
    const int DiamondPacks = 3;

    IReadOnlyList<GoodsItem> packs = [];
    string dates = "";

    public static VipOpenFrom Source => ShopHelp.UseRevampShopUi ? VipOpenFrom.ShopRevamp : VipOpenFrom.ShopLegacy;

    /// <summary>A line for each membership, highest first. A lower one takes over when the one before it ends.</summary>
    public static List<string> TierDates(GetAllVipInfoResponse ends)
    {
        List<string> lines = [];
        var since = "";
        foreach (var (end, text) in new[]
        {
            (ends.platinum_timestamp, "白金vip：{0}"), (ends.gold_timestamp, "{0}黄金vip：{1}{2}"), (ends.study_timestamp, "{0}跃棋vip：{1}{2}"),
        })
        {
            if (end is 0 or null)
                continue;
            var date = UtilityTools.ChangeTimeStampToYMD(end.Value);
            lines.Add(text.StartsWith('{') ? StrUtil.GetStr(text, "", since, date) : StrUtil.GetStr(text, date));
            since = date + "-";
        }
        return lines;
    }

    /// <summary>Fills a head's "icon" and "userName".</summary>
    public static void ShowUser(Template head)
    {
        var avatar = head.Child<Picture>("icon");
        avatar.Address = LoginCommonHelp.GetAvatarUrl(Self);
        avatar.Classes.Set("member", GoodsItem.VipPage != 0);
        head.Say("userName", UserInfoHelp.GetUserShowName(Self.country, Self.userName, Self.englishname));
    }

    public void ShowDiamonds()
    {
        packs = [.. ShopModel.Inst.DiamondPacks.Take(DiamondPacks)];
        root.Child<ItemsControl>("packs").RefillRows(
            packs, GoodsCard.Address, (card, pack) => GoodsCard.Show(card, pack, () => PayShopController.Inst.ShopBuy(pack)));
    }

    /// <summary>Whether these goods stand in the head, so that the list beside it need not repeat them.</summary>
    public bool Offers(GoodsItem goods) => Stage.GetIsWidePage(root) && packs.Any(pack => pack.id == goods.id);

    protected override void OnCreated()
    {
        root.OnClick("head", () =>
        {
            GlobalView.Inst.StartHttpReport(UActionType11.View_Self_Info);
            UserInfoData.Inst.ShowUserInfoPanel(Self.uid);
        });
        root.OnClick("qivCoinBar", OnClickQivCoinRecord);
        root.OnClick("rechargeBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new BuyDiamondPage()));
        root.OnClick("memberCenterBtn", () => ShopHelp.OpenVip(ShopHelp.UsualTab, Source));
        root.OnClick("vipTitle", OpenVipFromBanner);
        root.OnClick("vipDes", OpenVipFromBanner);
        root.OnClick("ShowVipTime", () => ShopAlert.Note(dates));
        UserInfoData.Inst.Watch(this, Show);
        this.Listen(eEventType.UserInfoRespone, _ => AskForDates());
    }

    protected override void OnStarted() => VipEndTips.TryShowVipEndTips(this, hasEnded: true);

    public static void OnClickQivCoinRecord() => UNIWebView.OpenUrl(CoinRecordUrl());

    public static string CoinRecordUrl()
    {
        var time = UtilityTools.GetUtcTimeStamp();
        var proof = OwnPages.Proof(time, "coinLedger");
        return $"{ServiceSettings.Inst.Host(WebHost.Main)}/mobile/moneybook/uid/{Self.uid},{time},{proof}";
    }

    public static string DiamondRecordUrl()
    {
        var time = UtilityTools.GetUtcTimeStamp();
        var page = string.Format(CultureInfo.InvariantCulture, GameUrlConfigManager.Inst.PayDetailUrl, ShopHelp.GetNewUid($"{Self.uid}"));
        return $"{page}&time={time}&proof={OwnPages.Proof(time, "coinLedger")}";
    }

    /// <summary>Leads to the membership that the line names: it runs or has run out.</summary>
    static void OpenVipFromBanner()
    {
        if (!User.isAnyVip)
            ShopHelp.OpenVip(VipTier.Recorded.Tab, Source);
        else if (ShopHelp.UseRevampShopUi)
            ShopHelp.OpenVip(ShopHelp.UsualTab, Source);
    }

    static string VipDes()
    {
        var (isRevamp, own) = (ShopHelp.UseRevampShopUi, VipTier.Own);
        if (own != VipTier.None)
            return StrUtil.GetStr(
                isRevamp ? "有效期至 {0}" : own == VipTier.Study ? "跃棋VIP：{0}" : "VIP至：{0}",
                UtilityTools.ChangeTimeStampToYMD(own == VipTier.Study ? Self.brass_member_end_date : Self.member_end_date));
        return StrUtil.GetStr(VipTier.Recorded.Type switch
        {
            1 => "黄金vip已过期，去开通>",
            2 => "白金vip已过期，去开通>",
            3 => "跃棋vip已过期，去开通>",
            _ => isRevamp ? "开通后AI陪练/闯关不限,钻石消费低至8折" : "开通vip 享20+权益>",
        });
    }

    void Show()
    {
        ShowUser(root);
        root.Say("qivCoinCount", StrUtil.GetStr("{0}墨币", StringHelper.FormatMoneyWithSuffix(Self.qivMoney)));
        root.Say("diamondCount", $"{Self.diamond}");
        var tier = VipTier.Own;
        root.Pages("vipType").Page = tier.Type;
        root.Child<Picture>("vipBadge").Address = (tier == VipTier.None ? VipTier.Gold : tier).Mark;
        root.Say("vipTitle", StrUtil.GetStr(tier.Type switch { 1 => "黄金VIP会员", 2 => "白金VIP会员", 3 => "跃棋vip会员", _ => "未开通会员" }));
        root.Say("vipDes", VipDes());
    }

    async void AskForDates()
    {
        if (await UserInfoSvrService.GetAllVipInfoRequest(this) is not { Reply: { } ends })
            return;
        var lines = TierDates(ends);
        dates = string.Join('\n', lines);
        root.SetGObjectVisble("ShowVipTime", lines.Count > 1);
    }
}
