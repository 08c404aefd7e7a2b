namespace Mochuan.Client.Features.Shop;

/// <summary>The membership window in Simplified Chinese. The server names its tabs, and a table holds each tier against the one below.</summary>
public sealed class VipManageWindow(int selectedTab) : VipWindow
{
    VipTier? wanted = TryReadRequestedTab(selectedTab);

    protected override VipTier Tier => MemberGoods.Inst.EnsureVisibleTab(wanted);

    protected override string PrivilegesPath => "/cgi/FetchMemberPrivilegesCompare";

    /// <summary>Null leaves the choice to the server.</summary>
    public static VipTier? TryReadRequestedTab(int tab) =>
        tab switch { < 0 => null, 0 or 3 => VipTier.Gold, 1 => VipTier.Platinum, _ => VipTier.Study };

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.OnClick("expandBtn", () => AppUIManager.Inst.OpenFGUIByWindow(new VipPrivilegeCompareWindow(Privileges, Tier)));
    }

    protected override void SelectVipTab(VipTier tier)
    {
        if (tier == VipTier.Study && MemberGoods.Inst.IsAiCoachGroupTab)
            Entrances.Open.CoachMembership();
        else
            wanted = tier;
    }

    protected override void BuyByType(GoodsItem goods) => PayShopController.Inst.OpenPayShopView(new ShopInfo(goods) { IsVipCard = true });

    protected override void ShowTab()
    {
        foreach (var tier in VipTier.Tabs)
        {
            var group = MemberGoods.Inst.GetGroupForTab(tier);
            Root.SetGObjectVisble($"vipTab{tier.Tab}", group is not null);
            ShowTabButton(tier, group?.group_name, group?.group_desc);
        }
        var title = Privileges.GetJsonList("privilege_count_desc").ElementAtOrDefault(Tier.Type);
        Root.Say("privilegeTitle", StringHelper.Either(title.ValueKind == JsonValueKind.String ? title.GetString() : "", StrUtil.GetStr("会员权益对比")));
        Root.SetGObjectVisble("expandBtn", Privileges.ValueKind == JsonValueKind.Object);

        VipTier[] columns = [Tier.Below(), Tier];
        var rows = PrivilegeRow.Read(Privileges, columns).Where(row => row.Values.Any(value => value.HasValue));
        PrivilegeTable.Show(Root.Child<ItemsControl>("PrivilegeList"), [PrivilegeRow.Header(columns), .. rows], Tier);
    }
}
