namespace Mochuan.Client.Features.Shop;

/// <summary>One kind of goods with all that it holds, to buy or to use.</summary>
public sealed class ProductDetailsWindow(GoodsItem goods) : SheetView
{
    protected override string TemplateAddress => "ui://QivShopRevamp/ProductDetailsWindow";

    public static void Show(GoodsItem goods) => AppUIManager.Inst.OpenFGUIByWindow(new ProductDetailsWindow(goods));

    public static void CloseIfOpen() => WindowManger.Inst.Find<ProductDetailsWindow>()?.Close();

    protected override void BindSheet(Template root)
    {
        var details = root.Child<Template>("details");
        UserInfoData.Inst.Watch(this, () => ProductDetails.Show(details, goods));
    }
}
