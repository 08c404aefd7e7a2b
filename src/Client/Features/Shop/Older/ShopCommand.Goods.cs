using proto.shop;
using static proto.shop.QSHOP_MSG_ID;

namespace Mochuan.Client.Features.Shop;

/// <summary>Goods of one type.</summary>
public static partial class ShopCommand
{
    public static Question<M_GetQivGoodsCfgByTypeResponse> RequestGetQivGoodsCfgByType(Component owner, GoodsInfoType type) =>
        Ask<M_GetQivGoodsCfgByTypeRequest, M_GetQivGoodsCfgByTypeResponse>(owner, MTID_M_GET_QIV_GOODS_CFG_BY_TYPE,
            new() { uid = Uid, area_code = Area, language = Language, channel = Channel, goods_type = (int)type, is_new_cfg = 1 });
}
