using proto.champion;

namespace Mochuan.Practice.Live;

/// <summary>A gift that watchers can give to a player. Its price in coins is also what it scores.</summary>
sealed record GiftKind(GiftCategory Id, string Name, int Price, int PerDay, bool IsForMembers = false)
{
    /// <summary>A gift for members may be given so often a day by anybody else.</summary>
    public const int TriesWithoutMembership = 1;

    /// <summary>Gifts from this price on are announced to everybody.</summary>
    public const int AnnouncedFrom = 2000;

    public static readonly GiftKind[] All =
    [
        new(GiftCategory.HEART, "鲜花", 10, 999),
        new(GiftCategory.FIREWORK_TUBE, "礼花", 50, 999),
        new(GiftCategory.SCROLLER, "灯牌", 100, 999),
        new(GiftCategory.GIFT_SHAO_ZI, "勺子", 200, 99),
        new(GiftCategory.GIFT_YU_ROU_CHANG, "鱼肉肠", 500, 99),
        new(GiftCategory.ROCKET, "火箭", 1000, 99),
        new(GiftCategory.GIFT_QI_SHEN_FU_TI, "棋神附体", 2000, 20),
        new(GiftCategory.GIFT_YI_TIAN_TU_LONG, "倚天屠龙", 5000, 10, IsForMembers: true),
    ];
}
