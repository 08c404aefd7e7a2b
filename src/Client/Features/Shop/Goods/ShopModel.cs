using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>The shop's catalogue, as the server has last told it.</summary>
public sealed partial class ShopModel : SessionSingleton<ShopModel>
{
    List<GoodsItem> catalogue = [];

    public bool IsKnown { get; private set; }

    /// <summary>The shop's help text.</summary>
    public string ShopHelp { get; private set; } = "";

    public string ShopNotice { get; private set; } = "";

    public IReadOnlyList<GoodsItem> DiamondPacks => [.. GetGoodsConfigByType(GoodsInfoType.GT_DIAMOND).Where(pack => pack.IsRmb)];

    public IReadOnlyList<GoodsItem> GetGoodsConfigByType(GoodsInfoType type) => catalogue.FindAll(goods => goods.type == type);

    public GoodsItem? GetGoodsConfigByID(int itemID) => catalogue.Find(goods => goods.id == itemID);

    /// <summary>Asks for the catalogue again; false when no answer came.</summary>
    public async Task<bool> Refresh()
    {
        if ((await ShopCommand.RqeustGetItemListAll(this).Quietly()).Reply is not { } reply)
            return false;
        UpdateShopSvrConfigListInfo(reply);
        return true;
    }

    public void UpdateShopSvrConfigListInfo(M_GetQivGoodsCfgResponse reply)
    {
        catalogue = reply.goods.ConvertAll(goods => new GoodsItem(goods));
        (ShopHelp, ShopNotice, IsKnown) = (reply.help ?? "", reply.notice ?? "", true);
        Msgs.Inst.Fire(eEventType.MTID_M_GET_STUDY_CHESS_GOODS_CFG, reply);
    }
}
