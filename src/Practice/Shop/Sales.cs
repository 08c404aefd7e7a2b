using Mochuan.Practice.Tasks;
using proto.shop;
using static proto.shop.GoodsInfoType;

namespace Mochuan.Practice.Shop;

/// <summary>What goods cost a user, whether the user may have them, and their delivery.</summary>
public sealed class Sales
{
    const int MostAtOnce = 9999;

    readonly PracticeContext practice;

    public Sales(PracticeContext practice)
    {
        this.practice = practice;
        practice.Database.Define("purchases",
            "CREATE TABLE purchases (uid INTEGER, goods INTEGER, count INTEGER, day TEXT); CREATE INDEX purchases_of_user ON purchases (uid, goods)");
        Belongings = new Belongings(practice);
        Deliverers = new()
        {
            [GT_MONEY] = (uid, _, count, reason) => practice.Wallet.Give(uid, Asset.Coins, count, reason),
            [GT_DIAMOND] = (uid, _, count, reason) => practice.Wallet.Give(uid, Asset.Diamonds, count, reason),
            [GT_ORLEN_SCORE] = (uid, _, count, reason) => practice.Wallet.Give(uid, Asset.AiPoints, count, reason),
            [GT_ITEM] = Belongings.Add,
            [GT_AVATAR] = Belongings.Add,
            [GT_CHAT_TAG] = Belongings.Add,
        };
    }

    public delegate void Deliverer(long uid, Goods goods, long count, string reason);

    public Catalogue Catalogue { get; } = new();

    public Belongings Belongings { get; }

    /// <summary>How goods of each type reach their buyer. A feature that sells another type enters its own.</summary>
    public Dictionary<GoodsInfoType, Deliverer> Deliverers { get; }

    /// <summary>For types whose price depends on the buyer in more than the members' discount.</summary>
    public Dictionary<GoodsInfoType, Func<long, Goods, long>> Pricers { get; } = [];

    /// <summary>What using a counted item does, by its id. It gives 0, or why it would change nothing: then the user keeps the item.</summary>
    public Dictionary<int, Func<long, int>> Uses { get; } = [];

    /// <summary>Each tells, in Simplified Chinese, why a user may not buy goods; null when nothing speaks against it.</summary>
    public List<Func<long, Goods, string?>> Conditions { get; } = [];

    /// <summary>Cash orders of so much wait until the buyer has once passed the identity and face check. In hundredths.</summary>
    public int FaceCheckFrom { get; set; } = 20_000;

    /// <summary>When today's lower prices end; null on weekdays.</summary>
    DateTimeOffset? WeekendEnds => practice.World.Today.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday
        ? new DateTimeOffset(practice.World.Today.FirstOfWeek().AddDays(7).ToDateTime(default))
        : null;

    public long Total(long uid, Goods goods, int count) => (long)Lowered(uid, Priced(uid, goods)).PriceFor(practice.Memberships.MemberType(uid)) * count;

    /// <summary>Why the sale cannot be made, in Simplified Chinese; null when it can.</summary>
    /// <param name="total">What the client expects to pay.</param>
    public string? Refusal(long uid, Goods? goods, EnumPayType pay, int count, long total)
    {
        if (goods is null || goods.Pay != pay)
            return "商品未上架";
        // A second avatar or badge would add no time.
        if (count < 1 || count > (goods.IsTimed || goods.Contents?.Any(inside => Catalogue[inside.Id].IsTimed) == true ? 1 : MostAtOnce))
            return "不能购买这个数量";
        if (goods.Limits?.All().Zip(Bought(uid, goods).All(), (most, bought) => most > 0 && bought + count > most).Contains(true) == true)
            return "已达限购次数";
        return Objection(uid, goods) ?? (total == Total(uid, goods, count) ? null : "价格已变化，请重新购买");
    }

    /// <summary>Hands over what was paid for, and counts it against the limits.</summary>
    public List<ClaimedPacketGoods> Sell(long uid, Goods goods, int count)
    {
        practice.Database.Run($"INSERT INTO purchases VALUES ({uid}, {goods.Id}, {count}, {practice.World.Today})");
        if (goods.Price > 0)
            practice.Deeds.Add(uid, Deed.Purchase);
        return Give(uid, goods, count, goods.Name);
    }

    /// <summary>Hands over goods, or what a pack holds, without a sale.</summary>
    public List<ClaimedPacketGoods> Give(long uid, Goods goods, int count, string reason)
    {
        List<Goods.Content> contents = [.. goods.Contents ?? [new(goods.Id)], new(Goods.Coins, goods.BonusCoins)];
        var drawn = contents.Select(inside => new Goods.Content(inside.Id, inside.Count * Draw(inside, count))).Where(inside => inside.Count > 0);
        List<ClaimedPacketGoods> delivered = [];
        foreach (var inside in drawn)
        {
            var part = Catalogue[inside.Id];
            Deliverers[part.Type](uid, part, inside.Count, reason);
            delivered.Add(new() { goods = Describe(uid, inside) });
        }
        return delivered;
    }

    /// <summary>The goods as this user's client gets them.</summary>
    public GoodsInfo Describe(long uid, Goods goods)
    {
        goods = Priced(uid, goods);
        var usualPrice = goods.Price;
        goods = Lowered(uid, goods);
        var (limits, bought) = (goods.Limits ?? new(), goods.Limits is null ? new() : Bought(uid, goods));
        var objection = Objection(uid, goods);
        var info = new GoodsInfo
        {
            id = (uint)goods.Id,
            type = (uint)goods.Type,
            sub_type = (uint)goods.SubType,
            name = practice.Translate(uid, goods.Name),
            app_card_desc = practice.Translate(uid, goods.Desc),
            badge = practice.Translate(uid, goods.Badge),
            app_icon_url = PictureOf(goods),
            expires = (long)TimeSpan.FromDays(goods.Days).TotalSeconds,
            add_gold = goods.BonusCoins,
            sort_id = Catalogue.SortId(goods),
            down_shelf = goods.Pay is null ? 1 : 0,
            pay_type = (uint?)goods.Pay,
            open_vip_type = (int)MemberTier.Platinum,
            purchase_disabled = objection is not null,
            purchase_disabled_reason = practice.Translate(uid, objection ?? ""),
            click_desc = string.Join("\n", (goods.Contents ?? []).Where(inside => !inside.IsCertain)
                .Select(inside => $"{practice.Translate(uid, Catalogue[inside.Id].Name)} {inside.Chance}%")),
            limit_day = limits.Day,
            limit_week = limits.Week,
            limit_month = limits.Month,
            limit_year = limits.Year,
            limit_total = limits.Total,
            pay_count_day = bought.Day,
            pay_count_week = bought.Week,
            pay_count_month = bought.Month,
            pay_count_year = bought.Year,
            pay_count_total = bought.Total,
            price = new()
            {
                normal = usualPrice,
                discount = goods.Price,
                golden_discount = goods.PriceFor(MemberTier.Gold),
                platinum_discount = goods.PriceFor(MemberTier.Platinum),
                currency = "RMB",
            },
        };
        if (goods.Price < usualPrice && goods.Renewal == 0)
            (info.price.is_discount, info.price.discount_start_time_s, info.price.discount_expire_s) =
                (1, practice.Now.ToUnixTimeSeconds(), (long)(WeekendEnds!.Value - practice.Now).TotalSeconds);
        if (goods.Renewal != 0)
            (info.is_subscribe, info.subscribe_info) = (1, new()
            {
                period_type = goods.Renewal,
                period = 1,
                price_title = practice.Translate(uid, "到期后按{0}自动续费，可随时取消", practice.Accounts[uid].Language.Cash(usualPrice, "RMB")),
                is_frist_discount = goods.Price < usualPrice ? 1 : 0,
                discount_price = goods.Price,
            });
        info.goods.AddRange((goods.Contents ?? []).Select(inside => Describe(uid, inside)));
        return info;
    }

    public string PictureOf(Goods goods) =>
        goods.Picture.StartsWith('/') ? practice.Web.Address + goods.Picture
        : goods.Picture.Contains("://", StringComparison.Ordinal) ? goods.Picture
        : "ui://CommonRes/" + goods.Picture;

    Goods Priced(long uid, Goods goods) =>
        Pricers.TryGetValue(goods.Type, out var price) ? goods with { Price = (int)Math.Min(price(uid, goods), int.MaxValue) } : goods;

    Goods Lowered(long uid, Goods goods) =>
        goods.FirstPrice > 0 && !HasBought(uid, goods) ? goods with { Price = goods.FirstPrice }
        : goods.WeekendPrice > 0 && WeekendEnds is not null ? goods with { Price = goods.WeekendPrice }
        : goods;

    bool HasBought(long uid, Goods goods) => practice.Database.Number($"SELECT 1 FROM purchases WHERE uid = {uid} AND goods = {goods.Id}") != 0;

    string? Objection(long uid, Goods goods) => Conditions.Select(condition => condition(uid, goods)).FirstOrDefault(why => why is not null);

    PacketGoods Describe(long uid, Goods.Content inside)
    {
        var goods = Catalogue[inside.Id];
        // A membership's own name, and the coach's, is only its duration.
        var isMembership = goods.Type == GT_MEMBER_TYPE;
        return new()
        {
            id = goods.Id,
            type = (int)goods.Type,
            name = practice.Translate(uid, isMembership ? MembershipServer.TierOf(goods).Title : goods.Type == GT_AI_PRIVATE_TUTOR ? "AI私教" : goods.Name),
            icon_url = PictureOf(goods),
            count = inside.Count,
            probability = inside.Chance,
            count_desc = goods.Days > 0 ? practice.Translate(uid, "{0}天", goods.Days * inside.Count)
                : isMembership ? $"({practice.Translate(uid, goods.Name)})"
                : "x" + StringHelper.FormatMoneyWithComma(inside.Count),
        };
    }

    /// <summary>In how many of the packs this content lies.</summary>
    int Draw(Goods.Content inside, int packs) =>
        inside.IsCertain ? packs : Enumerable.Range(0, packs).Count(_ => practice.Chance.Next(100) < inside.Chance);

    Goods.Counts Bought(long uid, Goods goods)
    {
        var today = practice.World.Today;
        return new(
            Since(today), Since(today.FirstOfWeek()),
            Since(today.FirstOfMonth()), Since(today.AddDays(1 - today.DayOfYear)), Since(DateOnly.MinValue));

        int Since(DateOnly day) =>
            (int)practice.Database.Number($"SELECT sum(count) FROM purchases WHERE uid = {uid} AND goods = {goods.Id} AND day >= {day}");
    }
}
