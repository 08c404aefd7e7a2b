using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>The shelves of the newer shop; each is null until the server has told it.</summary>
public sealed class QivShopRevampController : SessionSingleton<QivShopRevampController>
{
    public IReadOnlyList<GoodsItem>? HotList { get; private set; }

    public IReadOnlyList<GoodsItem>? PacketList { get; private set; }

    public IReadOnlyList<GoodsItem>? ItemList { get; private set; }

    public int BackpackUnreadCount { get; private set; }

    /// <summary>The tab on which the shop opens next.</summary>
    public int PendingTab { get; set; }

    /// <summary>False when no answer came.</summary>
    public async Task<bool> RequestListAll()
    {
        if ((await ShopCommand.M_GetNewShopGoodsCfgRequest(this).Quietly()).Reply is not { } reply)
            return false;
        ApplyNewShopGoodsCfg(reply);
        return true;
    }

    public void ApplyNewShopGoodsCfg(M_GetNewShopGoodsCfgResponse reply)
    {
        HotList = GoodsItem.OfActive(reply.hot_goods);
        PacketList = Shelf(reply.packet_goods);
        ItemList = Shelf(reply.item_goods);
        BackpackUnreadCount = reply.backpack_unread_count ?? 0;
    }

    static List<GoodsItem> Shelf(List<GoodsInfo> goods) =>
        [.. goods.Select(info => new GoodsItem(info)).Where(item => item.IsOnShelf).OrderByDescending(item => item.sort_id)];
}
