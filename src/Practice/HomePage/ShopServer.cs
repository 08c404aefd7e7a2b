using proto.shop;

namespace Mochuan.Practice.HomePage;

/// <summary>Sells nothing: everybody has no diamonds and is offered none.</summary>
public sealed class ShopServer : IFeatureServer
{
    public int ServerType => Servers.SVR_TYPE_SHOP;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((QSHOP_MSG_ID)messageId)
        {
            case QSHOP_MSG_ID.MTID_M_GET_QIV_BALANCE:
                from.Send(ServerType, messageId, new M_GetQivBalanceResponse { result = 0, balance = 0 });
                break;
            case QSHOP_MSG_ID.MTID_M_GET_HOME_PAGE_POPUP_GOODS_CFG:
                from.Send(ServerType, messageId, new M_GetHomePagePopupGoodsCfgResponse { result = 0 });
                break;
        }
    }
}
