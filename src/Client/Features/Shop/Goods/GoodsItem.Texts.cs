using proto.shop;

namespace Mochuan.Client.Features.Shop;

public sealed partial class GoodsItem
{
    const int Certain = 100;

    public string IconUrl => NetworkTextureManager.PreferAnimatedUrl(StringHelper.Either(cfg.app_icon_url, cfg.icon_url));

    public string Title => StringHelper.Either(cfg.detail_name, name);

    public string Desc => StringHelper.Either(
        cfg.app_card_desc, cfg.desc, IsAvatar ? StrUtil.GetStr("使用期365天，自购买之日起开始计时，购买多个不累计使用时长。") : "");

    public string BackpackDesc => StringHelper.Either(cfg.backpack_desc, Desc);

    /// <summary>The short line of a card: its own, or else the coins that come with the goods.</summary>
    public string GiftLine =>
        StringHelper.Either(cfg.app_card_desc, cfg.add_gold > 0 ? StrUtil.GetStr("{0}墨币", FormatShopQivCoin(cfg.add_gold.Value)) : "");

    public bool HasProbabilityPack => sub_type == (int)PacketGoodsType.PGT_PROBABILITY || cfg.goods.Exists(IsByChance);

    public static bool IsByChance(PacketGoods inside) => inside.probability < Certain;

    /// <summary>Coins on a card: shortened from ten thousand on, to one decimal.</summary>
    public static string FormatShopQivCoin(long coins)
    {
        var (power, unit) = StringHelper.UnitOf(coins);
        return Math.Round(coins / (decimal)Math.Pow(10, power), 1, MidpointRounding.ToEven).ToString("0.#", CultureInfo.InvariantCulture) + unit;
    }
}
