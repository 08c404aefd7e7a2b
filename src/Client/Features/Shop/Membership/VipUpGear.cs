namespace Mochuan.Client.Features.Shop;

/// <summary>The choice of how much time an upgrade converts.</summary>
public sealed class VipUpGear(GoodsItem current, Action<GoodsItem> chosen) : SheetView
{
    protected override string TemplateAddress => "ui://VipManage/VipUpGear";

    protected override void BindSheet(Template root) =>
        root.Child<ItemsControl>("list").ShowRows(MemberGoods.Inst.Durations(current), "ui://VipManage/VipUpItem", (row, goods) =>
        {
            row.Say("title", goods.name);
            row.Say("price", goods.CashPrice);
            row.Pages("selected").Page = goods.id == current.id ? 1 : 0;
            row.OnClick("duration", () =>
            {
                Close();
                chosen(goods);
            });
        });
}
