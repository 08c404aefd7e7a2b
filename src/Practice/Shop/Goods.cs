using proto.shop;

namespace Mochuan.Practice.Shop;

/// <summary>An entry of Goods.json.</summary>
/// <param name="Picture">The name of a built-in picture, a whole address of one, or a path on the web side.</param>
/// <param name="Pay">Null for what is not sold.</param>
/// <param name="Days">How long an avatar, a badge or a membership lasts.</param>
/// <param name="FirstPrice">Of a subscription's first period, for one who has not had it; 0 for no such offer.</param>
/// <param name="WeekendPrice">0 for goods that cost the same every day.</param>
/// <param name="Renewal">Of a membership that renews by itself: 3 each month, 4 each quarter, 5 each year.</param>
public sealed record Goods(
    int Id,
    GoodsInfoType Type,
    string Name,
    string Picture,
    string Desc = "",
    int SubType = 0,
    EnumPayType? Pay = null,
    int Price = 0,
    int FirstPrice = 0,
    int WeekendPrice = 0,
    int Days = 0,
    int Renewal = 0,
    long BonusCoins = 0,
    string Badge = "",
    bool IsHot = false,
    bool IsFirstPurchase = false,
    Goods.Counts? Limits = null,
    Goods.Content[]? Contents = null)
{
    public const int Coins = 900;

    const int Certain = 100, GoldPercent = 90, PlatinumPercent = 80;

    public bool IsTimed => Type is GoodsInfoType.GT_AVATAR or GoodsInfoType.GT_CHAT_TAG;

    /// <summary>Members pay fewer diamonds, except for memberships.</summary>
    public int PriceFor(MemberTier tier) => Pay != EnumPayType.PAY_TYPE_DIAMOND || Type == GoodsInfoType.GT_MEMBER_TYPE ? Price : tier switch
    {
        MemberTier.Gold => Price * GoldPercent / 100,
        MemberTier.Platinum => Price * PlatinumPercent / 100,
        _ => Price,
    };

    /// <summary>A number for each period of the calendar. As a limit, 0 means none.</summary>
    public sealed record Counts(int Day = 0, int Week = 0, int Month = 0, int Year = 0, int Total = 0)
    {
        public int[] All() => [Day, Week, Month, Year, Total];
    }

    /// <param name="Chance">In percent.</param>
    public sealed record Content(int Id, long Count = 1, int Chance = Certain)
    {
        public bool IsCertain => Chance >= Certain;
    }
}
