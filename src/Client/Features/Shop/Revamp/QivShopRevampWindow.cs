namespace Mochuan.Client.Features.Shop;

/// <summary>The shop in Simplified Chinese. A tap on goods opens their details.</summary>
public sealed class QivShopRevampWindow : ShopScreen
{
    const int HotTab = 0, GiftTab = 1, GoodsTab = 2, BackpackTab = 3;

    Choice backpackTab = null!;

    public override string SceneName => SceneType.QivShopRevampScene;

    protected override IReadOnlyList<GoodsItem>? Listed => Tabs.Page switch
    {
        HotTab => Controller.HotList,
        GiftTab => Controller.PacketList,
        GoodsTab => Controller.ItemList,
        _ => !Backpack.Inst.IsKnown ? null : ShowsAvatars ? Backpack.Inst.MyAvatarList : Backpack.Inst.MyItemList,
    };

    static QivShopRevampController Controller => QivShopRevampController.Inst;

    bool ShowsAvatars => backpackTab.Page == 1;

    protected override void Bind(Template root)
    {
        base.Bind(root);
        backpackTab = new Choice(root.Child<StackPanel>("backpackTab"), RefreshCurrentList) { Page = 0 };
        OpenPendingTab();
    }

    protected override void OnEnabled()
    {
        OpenPendingTab();
        base.OnEnabled();
    }

    protected override Task<bool> RequestCurrentTab() => Tabs.Page == BackpackTab ? Backpack.Inst.Refresh() : Controller.RequestListAll();

    protected override void Show(IReadOnlyList<GoodsItem> goods)
    {
        var (tab, isGrid) = (Tabs.Page, Tabs.Page is HotTab or GiftTab);
        Root.Pages("tabType").Page = tab;
        Root.Child<ItemsControl>("cards").RefillRows(
            isGrid ? goods : [], GoodsCard.Address, (card, item) => GoodsCard.Show(card, item, () => ProductDetailsWindow.Show(item)));
        Root.Child<ItemsControl>("rows").RefillRows(isGrid ? [] : goods, ProductDetails.RowAddress, ProductDetails.ShowRow);
        Root.SetGObjectVisble("unread", Controller.BackpackUnreadCount > 0 && tab != BackpackTab);
        Root.SetGObjectVisble("discountBar", tab == GiftTab && GoodsItem.VipPage != 0);
        Root.Say("discountTip", StrUtil.GetStr(
            GoodsItem.VipPage == 2 ? "尊敬的白金会员您当前钻石消费已享8折优惠" : "尊敬的黄金会员您当前钻石消费已享9折，升级白金享8折优惠"));
        Root.Child<RadioButton>("packGoodsTab").Content = $"{StrUtil.GetStr("道具")} ({Backpack.Inst.MyItemList.Count})";
        Root.Child<RadioButton>("packAvatarTab").Content = $"{StrUtil.GetStr("头像")} ({Backpack.Inst.MyAvatarList.Count})";
        Root.Child<ListNotice>("nogoods").EmptyText = StrUtil.GetStr(tab != BackpackTab ? "暂无商品" : ShowsAvatars ? "暂无头像" : "暂无道具");
    }

    void OpenPendingTab()
    {
        Tabs.Page = Math.Clamp(Controller.PendingTab, HotTab, BackpackTab);
        RefreshCurrentList();
    }
}
