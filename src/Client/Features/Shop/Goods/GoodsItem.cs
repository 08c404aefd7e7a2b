using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>Goods as the screens show them: from a catalogue, from the backpack or from a web page.</summary>
public sealed partial class GoodsItem(GoodsInfo info)
{
    static readonly string[] PagePriceKeys =
    [
        "discount", "golden_card_member", "platinum_member", "golden_discount", "platinum_discount",
        "is_discount", "discount_start_time_s", "discount_expire_s",
    ];

    public GoodsInfo cfg => info;

    public int id => (int)(cfg.id ?? 0);

    public string name => cfg.name ?? "";

    public GoodsInfoType type => (GoodsInfoType)(cfg.type ?? 0);

    public int sub_type => (int)(cfg.sub_type ?? 0);

    /// <summary>How long the goods hold; of an owned item, the Unix second at which it ends.</summary>
    public long expires => cfg.expires ?? 0;

    public int sort_id => cfg.sort_id ?? 0;

    public bool IsOnShelf => cfg.down_shelf != 1;

    public bool IsSubscribe => cfg.is_subscribe is not (0 or null);

    /// <summary>How many there are of the first thing inside: of a pack of diamonds, its diamonds.</summary>
    public int FirstCount => cfg.goods is [var first, ..] ? (int)Math.Clamp(first.count ?? 0, 0, int.MaxValue) : 1;

    public static IReadOnlyList<GoodsItem> OfActive(List<ActiveGoodsCfg> offers) =>
        [.. offers.Where(offer => offer.goods is not null).Select(offer => new GoodsItem(offer.goods))];

    /// <summary>Null when the page has left something out.</summary>
    public static GoodsItem? FromWebPage(JsonElement goods)
    {
        var price = goods.GetJsonDictionary("price");
        if (goods.GetJsonList("name") is not [var name, ..] || PagePriceKeys.Any(key => price.GetJsonString(key).Length == 0))
            return null;
        return new(new()
        {
            id = goods.GetJsonUint("id"),
            name = name.GetJsonString("goods_name"),
            icon_url = goods.GetJsonString("icon_url"),
            app_icon_url = goods.GetJsonString("app_icon_url"),
            pay_type = goods.GetJsonUint("pay_type"),
            expires = price.GetJsonLong("discount_expire_s"),
            price = new()
            {
                normal = price.GetJsonInt("discount"),
                discount = price.GetJsonInt("discount"),
                golden_discount = price.GetJsonInt("golden_discount"),
                platinum_discount = price.GetJsonInt("platinum_discount"),
                is_discount = price.GetJsonInt("is_discount"),
                discount_start_time_s = price.GetJsonLong("discount_start_time_s"),
                discount_expire_s = price.GetJsonLong("discount_expire_s"),
            },
        });
    }
}
