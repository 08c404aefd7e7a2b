namespace Mochuan.Client.Features.Shop;

/// <summary>Goods, payments and membership.</summary>
static class ShopFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Tab(6, new(UI_FSceneBottom.ShopTab, "shop", "商城", SceneBottomFunctionHandler.ShopClickHandler)
        {
            ShowDot = show => ActivityBuyModel.Inst.ShowDot(show),
        });
        client.Route(ServerType.SVR_TYPE_QIV_STATISTICS_SVR, _ => StatisticsCommand.StatisticsServiceProcess);
        client.Screen(SceneType.QivShopRevampScene, () => new QivShopRevampWindow());
        client.Screen(SceneType.QivShopScene, () => new QivShopPanel());
        client.Entrances.Shop = () => ShopHelp.OpenShop(0);
        client.Entrances.MemberBadge = type =>
            ShopHelp.OpenVip((type == VipType.BrassVip ? VipTier.Study : VipTier.Platinum).Tab, VipOpenFrom.GameVipAuth);
        client.Entrances.PagePurchase = (action, message) => PayShopController.Inst.WebPay(action, message);
        client.Route(ServerType.SVR_TYPE_SHOP, _ => ShopService.ShopServiceProcess);
        client.Popup(1, () => ActivityController.Inst.M_GetHomePagePopupGoodsCfgRequest());
        client.HostCallback("PLPayCallback", PayCallback.PLPayCallback);
        client.HostCallback("IAPCallback", PayCallback.IAPCallback);
        client.HostCallback("IAPSuccessCallback", PayCallback.IAPSuccessCallback);
        client.HostCallback("GooglePayCallback", PayCallback.GooglePayCallback);
        client.HostCallback("PaypalCallback", PayCallback.PaypalCallback);
        client.HostCallback("OnSplashADShow", time => AdvController.Inst.fromOpenToShowAdCostTime = time);
        client.HostCallback("OnAdvertiseReward", _ => AdvController.Inst.AdvertiseResult());
        client.SignedIn += () => UserSession.Current.Listen(eEventType.Change_Name, _ => ItemUse.OnChangeName());
        client.Connected += () => StoreReceipts.Inst.UploadKept();
        client.Connected += SplashAdverts.UpdateSplashADConfig;
        client.Started += SplashAdverts.OnStarted;
    }
}
