namespace Mochuan.Client.Features.Shop;

/// <summary>The membership window of the other languages. It also sells for diamonds, and lists the privileges of one tier.</summary>
public sealed class VipPrivilegeWindow(int selectedTab) : VipWindow
{
    const string DiamondInTexts = "ui://4oa7pfl8okaqja", Diamond = "ui://CommonRes/goods-diamonds-1";

    /// <summary>The ids of the goods that cost diamonds.</summary>
    static readonly Dictionary<VipTier, (int Month, int Year)> ForDiamonds = new() { [VipTier.Gold] = (26, 32), [VipTier.Platinum] = (27, 33) };

    VipTier shown = VipManageWindow.TryReadRequestedTab(selectedTab) ?? VipTier.Gold;
    bool insistsOnGold = selectedTab == ShopHelp.GoldTab;

    protected override VipTier Tier => shown;

    protected override string PrivilegesPath => "/cgi/FetchMemberPrivileges";

    protected override void SelectVipTab(VipTier tier) => shown = tier;

    /// <summary>A platinum member has nothing to buy on the gold tab.</summary>
    protected override void OnNews()
    {
        if (shown == VipTier.Gold && !insistsOnGold && VipTier.Recorded == VipTier.Platinum)
            shown = VipTier.Platinum;
        insistsOnGold = false;
        base.OnNews();
    }

    protected override void BuyByType(GoodsItem goods) => PayShopController.Inst.OpenPayShopView(new ShopInfo(goods) { IsVipCard = !goods.IsRmb });

    protected override void ShowTab()
    {
        foreach (var tier in VipTier.Tabs)
        {
            var desc = StringHelper.Either(MemberGoods.Inst.Subscription(tier), MemberGoods.Inst.GetGroupForTab(tier)?.group_desc);
            ShowTabButton(tier, StrUtil.GetStr(tier.Word), desc);
        }
        ShowDiamondPrices();
        Root.Say("privilegeTitle", StrUtil.GetStr("会员权益"));
        var privileges = Array.Find(Privileges.GetJsonList("member_privileges"), entry => entry.GetJsonInt("member_type") == shown.Type);
        Root.Child<ItemsControl>("PrivilegeList").RefillRows(privileges.GetJsonList("privileges"), "ui://VipManage/PrivilegeItem", (row, privilege) =>
        {
            row.Say("title", privilege.GetJsonString("name"));
            row.Say("desc", privilege.GetJsonString("desc"));
            row.Child<Picture>("icon").Address = privilege.GetJsonString("icon");
        });
    }

    void ShowDiamondPrices()
    {
        var isSold = ForDiamonds.TryGetValue(shown, out var ids) && !shown.IsBelow(VipTier.Own);
        var (month, year) = VipTier.Own == shown ? ("续费{0}[img]ui://4oa7pfl8okaqja[/img]/月", "续费{0}[img]ui://4oa7pfl8okaqja[/img]/年")
            : VipTier.Own == VipTier.Gold ? ("升级{0}[img]ui://4oa7pfl8okaqja[/img]/月", "升级{0}[img]ui://4oa7pfl8okaqja[/img]/年")
            : ("开通{0}[img]ui://4oa7pfl8okaqja[/img]/月", "开通{0}[img]ui://4oa7pfl8okaqja[/img]/年");
        Root.SetGObjectVisble("diamondPrices", isSold && ShopModel.Inst.IsKnown);
        Show("month", ids.Month, month);
        Show("year", ids.Year, year);

        void Show(string period, int id, string text)
        {
            var goods = ShopModel.Inst.GetGoodsConfigByID(id);
            Root.SetGObjectVisble(period + "Btn", goods is not null);
            if (goods is null)
                return;
            Root.Child<RichText>(period + "Desc").Markup = StrUtil.GetStr(text, goods.VipPrice).Replace(DiamondInTexts, Diamond, StringComparison.Ordinal);
            Root.OnClick(period + "Btn", () => BuyByType(goods));
        }
    }
}
