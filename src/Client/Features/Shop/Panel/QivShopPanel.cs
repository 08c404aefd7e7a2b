using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>The shop in all other languages. A tap on goods shows them below the list, and a second one buys or uses them.</summary>
public sealed class QivShopPanel : ShopScreen
{
    const int HotTab = 0, VipTab = 1, GiftTab = 2, GoodsTab = 3, OwnedTab = 4;

    int currentTabType;
    int? currentGoods;

    public override string SceneName => SceneType.QivShopScene;

    protected override IReadOnlyList<GoodsItem>? Listed => currentTabType switch
    {
        HotTab => QivShopController.Inst.HotList,
        GiftTab => QivShopController.Shelf(GoodsInfoType.GT_PACKAGE)?.OrderByDescending(goods => goods.sort_id).ToList(),
        GoodsTab => QivShopController.Shelf(GoodsInfoType.GT_ITEM),
        _ => QivShopController.Owned,
    };

    protected override void Bind(Template root)
    {
        base.Bind(root);
        Tabs.Page = HotTab;
        this.Listen(eEventType.MTID_M_GET_STUDY_CHESS_GOODS_CFG, _ => RefreshCurrentList());
        RefreshCurrentList();
    }

    protected override void OnTabChanged(int tab)
    {
        if (tab == VipTab)
        {
            Tabs.Page = currentTabType;
            ShopHelp.OpenVip(VipTier.Gold.Tab, VipOpenFrom.ShopLegacy);
            return;
        }
        (currentTabType, currentGoods) = (tab, null);
        base.OnTabChanged(tab);
    }

    protected override Task<bool> RequestCurrentTab() => currentTabType switch
    {
        HotTab => QivShopController.Inst.RequestHotList(),
        OwnedTab => Backpack.Inst.Refresh(),
        _ => ShopModel.Inst.Refresh(),
    };

    protected override void Show(IReadOnlyList<GoodsItem> goods)
    {
        var current = goods.FirstOrDefault(item => item.id == currentGoods) ?? goods.FirstOrDefault();
        Root.Child<ItemsControl>("cards").RefillRows(goods, GoodsCard.Address, (card, item) =>
        {
            GoodsCard.Show(card, item, () => ShowBuyGoodsPanel(item, isCurrent: item == current), advertisesMemberPrice: true);
            card.Pages("chosen").Page = item == current ? 1 : 0;
        });
        Root.Child<ListNotice>("nogoods").EmptyText = StrUtil.GetStr(currentTabType == OwnedTab ? "暂无道具" : "暂无商品");
        Root.SetGObjectVisble("panel", current is not null);
        if (current is not null)
            ProductDetails.Show(Root.Child<Template>("details"), current);
    }

    void ShowBuyGoodsPanel(GoodsItem goods, bool isCurrent)
    {
        currentGoods = goods.id;
        if (!isCurrent)
            RefreshCurrentList();
        else if (goods.IsOwned)
            ItemUse.UseItem(goods, ProductDetailsOpenType.UseGo);
        else
            PayShopController.Inst.ShopBuy(goods);
    }
}
