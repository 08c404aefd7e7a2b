using proto.shop;

namespace Mochuan.Practice.HomePage;

/// <summary>Tells a user's diamonds, and offers nothing.</summary>
static class ShopServer
{
    public static void AddTo(PracticeContext practice)
    {
        var server = practice.Gateway.Server(Servers.SVR_TYPE_SHOP);
        server.On(QSHOP_MSG_ID.MTID_M_GET_QIV_BALANCE, from =>
            new M_GetQivBalanceResponse { result = 0, balance = (int)practice.Wallet.Balance(from.Uid, Asset.Diamonds) });
        server.On(QSHOP_MSG_ID.MTID_M_GET_HOME_PAGE_POPUP_GOODS_CFG, _ => new M_GetHomePagePopupGoodsCfgResponse { result = 0 });
    }
}
