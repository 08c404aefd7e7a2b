using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>The lists of <see cref="QivShopPanel"/>; each is null until the server has told it.</summary>
public sealed class QivShopController : SessionSingleton<QivShopController>
{
    /// <summary>Only items that the catalogue knows.</summary>
    public static IReadOnlyList<GoodsItem>? Owned => Backpack.Inst.IsKnown
        ? [.. Backpack.Inst.MyItemList.Where(item => ShopModel.Inst.GetGoodsConfigByID(item.id) is not null)]
        : null;

    public IReadOnlyList<GoodsItem>? HotList { get; set; }

    public static IReadOnlyList<GoodsItem>? Shelf(GoodsInfoType type) =>
        ShopModel.Inst.IsKnown ? [.. ShopModel.Inst.GetGoodsConfigByType(type).Where(goods => goods.IsOnShelf)] : null;

    /// <summary>False when no answer came.</summary>
    public async Task<bool> RequestHotList()
    {
        if ((await ShopCommand.M_GetActiveGoodsCfgRequest(this).Quietly()).Reply is not { } reply)
            return false;
        HotList = GoodsItem.OfActive(reply.active_goods);
        return true;
    }
}
