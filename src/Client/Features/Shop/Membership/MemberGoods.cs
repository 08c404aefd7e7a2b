using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>The memberships on sale, as the server has last told them.</summary>
public sealed class MemberGoods : SessionSingleton<MemberGoods>
{
    M_GetMemberGoodsCfgResponse config = new();
    List<GoodsItem> goods = [];

    public bool IsKnown { get; private set; }

    /// <summary>Where the user last came from to the membership window.</summary>
    public VipOpenFrom LastVipOpenFrom { get; set; }

    /// <summary>The coach's membership takes the place of the study membership.</summary>
    public bool IsAiCoachGroupTab => Group(GroupType.StudyTag) is null && Group(GroupType.AICoachTag) is not null;

    public void Update(M_GetMemberGoodsCfgResponse reply) =>
        (config, goods, IsKnown) = (reply, reply.goods.ConvertAll(info => new GoodsItem(info)), true);

    /// <summary>Null for a tab that is not shown.</summary>
    public GoodsGroupInfo? GetGroupForTab(VipTier tier) =>
        Group((GroupType)tier.Type) ?? (tier == VipTier.Study ? Group(GroupType.AICoachTag) : null);

    /// <summary>The wanted tab, or else the server's choice; in place of a hidden one, the first that is shown.</summary>
    public VipTier EnsureVisibleTab(VipTier? wanted)
    {
        var usual = config.group_info_list.Find(group => group.hide != true && group.default_select == true)?.group_type;
        var tab = wanted ?? (usual switch { 2 => VipTier.Platinum, 3 or 4 => VipTier.Study, _ => VipTier.Gold });
        if (tab == VipTier.Study && IsAiCoachGroupTab)
            tab = VipTier.Platinum;
        return VipTier.Tabs.Prepend(tab).FirstOrDefault(tier => GetGroupForTab(tier) is not null) ?? tab;
    }

    /// <summary>The goods of a tab. The first upgrade stands for all its durations.</summary>
    public List<GoodsItem> Cards(VipTier tier)
    {
        var upgrade = goods.Find(item => VipUpgrade.Of(item.sub_type)?.To == tier);
        return goods.FindAll(item => item.sub_type == tier.Type || item == upgrade);
    }

    public List<GoodsItem> Durations(GoodsItem upgrade) => goods.FindAll(item => item.sub_type == upgrade.sub_type);

    /// <summary>The name of the tier's running subscription; empty for none.</summary>
    public string Subscription(VipTier tier) => VipPrices.Renewal(
        tier == VipTier.Gold ? config.gold_vip_subscribe_type
        : tier == VipTier.Platinum ? config.white_gold_vip_subscribe_type
        : config.study_vip_subscribe_type);

    GoodsGroupInfo? Group(GroupType type) => config.group_info_list.Find(group => group.group_type == (int)type && group.hide != true);
}
