using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>Single parts of the catalogue.</summary>
public sealed partial class ShopModel
{
    /// <summary>Looks the goods up in a fresh catalogue.</summary>
    public async Task<GoodsItem?> GetGoodsDataById(int id) => await Refresh() ? GetGoodsConfigByID(id) : null;

    /// <summary>Asks for the goods of one type again, and leaves the others; false when no answer came.</summary>
    public async Task<bool> Refresh(GoodsInfoType type)
    {
        if ((await ShopCommand.RequestGetQivGoodsCfgByType(this, type).Quietly()).Reply is not { } reply)
            return false;
        catalogue = [.. catalogue.Where(goods => goods.type != type), .. reply.goods.Select(goods => new GoodsItem(goods))];
        Msgs.Inst.Fire(eEventType.MTID_M_GET_STUDY_CHESS_GOODS_CFG, reply);
        return true;
    }
}
