namespace Mochuan.Client.Features.Shop;

/// <summary>Goods, payments and membership.</summary>
static class ShopFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Tab(6, new(UI_FSceneBottom.ShopTab, "shop", "商城", SceneBottomFunctionHandler.ShopClickHandler));
        client.Entrances.Shop = () => ShopHelp.OpenShop(0);
    }
}
