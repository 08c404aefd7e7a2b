namespace Mochuan.Client.Features.Shop;

/// <summary>The texts about the price of a membership.</summary>
public static class VipPrices
{
    const int Month = 3, Quarter = 4, Year = 5;

    /// <summary>As markup, with a small currency sign.</summary>
    public static string Large(int hundredths, string currency)
    {
        var sign = Prices.GetCurrentDollarSign(currency);
        return $"[size={(sign.Length > 1 ? 20 : 26)}]{sign}[/size]{Prices.Amount(hundredths)}";
    }

    /// <summary>What a membership that renews by itself after such a period is called; empty for one that does not.</summary>
    public static string Renewal(int? period) => StrUtil.GetStr(period switch { Month => "连续包月", Quarter => "连续包季", Year => "连续包年", _ => "" });

    /// <summary>Tells that such a membership is running; empty for one that does not renew.</summary>
    public static string Running(int? period) => StrUtil.GetStr(period switch { Month => "包月中", Quarter => "包季中", Year => "包年中", _ => "" });

    /// <summary>A card shows the price of the first period; the pay button shows the regular one.</summary>
    public static int DisplayPrice(GoodsItem goods) =>
        IsFirstPeriodDiscount(goods) && goods.cfg.subscribe_info.discount_price is > 0 and { } first ? first : goods.discountPrice;

    /// <summary>The line under the price, as markup.</summary>
    public static string Note(GoodsItem goods)
    {
        var note = (goods.IsSubscribe ? goods.cfg.subscribe_info?.price_desc : goods.cfg.price?.price_desc) ?? "";
        return IsFirstPeriodDiscount(goods) || IsStruck(note) ? FormatOriginalPriceDesc(note, goods.normalPrice) : note;
    }

    public static string FormatOriginalPriceDesc(string note, int normalPrice)
    {
        var prefix = StrUtil.GetStr("原价");
        var core = note.Replace("[strike]", "", StringComparison.OrdinalIgnoreCase).Replace("[/strike]", "", StringComparison.OrdinalIgnoreCase).Trim();
        if (core.StartsWith(prefix, StringComparison.Ordinal))
            core = core[prefix.Length..].Trim();
        var isNumber = core.Any(char.IsAsciiDigit) && core.All(letter => char.IsAsciiDigit(letter) || letter == '.');
        if (core.Length > 0 && (isNumber || IsStruck(note)))
            return $"{prefix} [strike]{core}[/strike]";
        return normalPrice > 0 ? $"{prefix} [strike]{normalPrice / 100}[/strike]" : note;
    }

    /// <summary>The label at the foot of a card; empty for none. Any lowered price counts as an offer for the first period.</summary>
    public static string Promotion(GoodsItem goods)
    {
        if (IsFirstPeriodDiscount(goods) || (DisplayPrice(goods) is > 0 and var price && price < goods.normalPrice))
            return StrUtil.GetStr(goods.cfg.subscribe_info?.period_type switch { Year => "首年特惠", Quarter => "首季特惠", _ => "首月特惠" });
        return AppData.Inst.ThisVersionInReview ? "" : Sale(goods);
    }

    /// <summary>The countdown of a sale, without its whole days; empty when none runs.</summary>
    public static string Sale(GoodsItem goods) => !goods.IsInSalesPromation ? "" : StrUtil.GetStr(
        "限时优惠 {0}", TimeSpan.FromSeconds(goods.leftSalesProtmationTimeSecond % TimeSpan.SecondsPerDay).ToString("c"));

    static bool IsFirstPeriodDiscount(GoodsItem goods) => goods.IsSubscribe && goods.cfg.subscribe_info?.is_frist_discount == 1;

    static bool IsStruck(string note) => note.Contains("strike", StringComparison.OrdinalIgnoreCase);
}
