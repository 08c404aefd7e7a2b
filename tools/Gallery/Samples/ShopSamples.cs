using Avalonia.Controls;
using Avalonia.LogicalTree;
using Mochuan.Client.App;
using Mochuan.Client.Features.Shop;
using Mochuan.Client.Ui;
using proto.shop;
using static proto.shop.EnumPayType;
using static proto.shop.GoodsInfoType;

namespace Mochuan.Gallery;

/// <summary>Both shops, and the windows of a purchase.</summary>
static class ShopSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["shop"] = () => OpenShop(0),
        ["shop-guest"] = () => OpenShop(0, isMember: false),
        ["shop-packs"] = () => OpenShop(1),
        ["shop-items"] = () => OpenShop(2),
        ["shop-backpack"] = () => OpenShop(3),
        ["shop-empty"] = () =>
        {
            QivShopRevampController.Inst.ApplyNewShopGoodsCfg(new());
            QivShopController.Inst.HotList = [];
            ShopHelp.OpenShop(0);
        },
        ["shop-details"] = () => Over(() => new ProductDetailsWindow(new(Lucky))),
        ["shop-pay"] = () =>
        {
            Over(() => new PayShopView(new(new(Cards[1]))));
            Press.Button("more");
        },
        ["shop-pay-guest"] = () => Over(() => new PayShopView(new(new(Cards[2]))), isMember: false),
        ["shop-pay-cash"] = () => Over(() => new PayShopView(new(new(Packs[1])))),
        ["shop-diamonds"] = () => Over(() => new BuyDiamondPage()),
        ["shop-offer"] = () => Over(() => new ActivityView(new() { goods = Starter, popup_url = Starter.app_icon_url })),
        ["shop-identity"] = () => Over(() => new IdentityCardWindow("1")),
        ["shop-guest-prompt"] = () => Over(() => new GuestPromptWhenBuySomeThing(() => { })),
        ["shop-channel"] = () => NativeUtilsWrapper.Inst.Host.Call(IHost.MainActivity, "alipay", 0, "1"),
        ["shop-advert"] = () => NativeUtilsWrapper.ShowRewardVideoAD(""),
        ["shop-advert-offer"] = () => Over(() => new LadChallengeAdvView(3)),
        ["shop-advert-loss"] = () => Over(() => new ClearAchieView(proto.adwatch.SceneType.ST_AD_WATCH_CLEAR_LOSE_RECORD)),
        ["shop-advert-winner"] = () => Over(() => new SpecialView(1000)),
        ["shop-advert-answer"] = () => Over(() => new AnswerAdvView(500, () => { }, () => { })),
        ["shop-advert-award"] = () => Over(() => new GameEndAdvView(new(), StrUtil.GetStr("{0}墨币", 1000))),
    };

    static GoodsInfo Gift => Goods(20001, GT_PACKAGE, "每日礼包", "500墨币", "goods-gift", PAY_TYPE_FREE, 0, goods =>
    {
        goods.limit_day = 2;
        goods.goods.Add(Inside("墨币", "goods-coins", 500));
    });

    static GoodsInfo Coins => Goods(20002, GT_PACKAGE, "10万墨币", "加赠1万墨币", "goods-coins", PAY_TYPE_DIAMOND, 60, goods => goods.badge = StrUtil.GetStr("推荐"));

    static GoodsInfo Lucky => Goods(20100, GT_PACKAGE, "幸运礼包", "有机会获得改名卡", "goods-gift", PAY_TYPE_DIAMOND, 30, goods =>
    {
        (goods.limit_week, goods.click_desc) = (3, "5%");
        goods.goods.AddRange([Inside("墨币", "goods-coins", 20000), Inside("澄弈积分", "goods-ai-points", 50, 40), Inside("改名卡", "goods-rename-card", 1, 5)]);
    });

    static GoodsInfo Starter => Goods(20301, GT_PACKAGE, "首充礼包", "每人限购一次", "goods-gift", PAY_TYPE_CASH, 600, goods =>
        goods.goods.AddRange([Inside("钻石", "goods-diamonds-1", 120), Inside("墨币", "goods-coins", 50000), Inside("澄弈积分", "goods-ai-points", 100)]));

    static GoodsInfo[] Cards =>
    [
        Goods(1, GT_ITEM, "改名卡", "修改一次昵称", "goods-rename-card", PAY_TYPE_DIAMOND, 200, goods => goods.limit_month = 1),
        Goods(2, GT_ITEM, "段位卡", "重新选择段位", "goods-grade-card", PAY_TYPE_DIAMOND, 150),
        Goods(3, GT_ITEM, "战绩卡", "清除一次战绩", "goods-record-card", PAY_TYPE_DIAMOND, 100, goods => goods.limit_month = goods.pay_count_month = 1),
        Goods(4, GT_ITEM, "神仙树", "今天果树长得更快，收获三倍", "", PAY_TYPE_DIAMOND, 50, goods => goods.app_icon_url = "ui://Task/fairy-tree-ripe"),
    ];

    static GoodsInfo[] Packs => [Pack(1, 60, "加赠6000墨币"), Pack(2, 300, "加赠3万墨币"), Pack(3, 980, "加赠10万墨币")];

    static void Over(Func<FGUIWindowBaseView> window, bool isMember = true)
    {
        OpenShop(0, isMember);
        AppUIManager.Inst.OpenFGUIByWindow(window());
    }

    static void OpenShop(int tab, bool isMember = true)
    {
        var self = UserInfoData.Inst.Self;
        var inAMonth = UtilityTools.GetUtcTimeStamp() + 30 * 86_400;
        (self.userName, self.englishname, self.qivMoney, self.diamond) = ("听松", "Tingsong", 28_000, 128);
        (self.member_type, self.member_end_date) = isMember ? (1, inAMonth) : (0, 0);

        GoodsInfo[] all = [Gift, Coins, Lucky, .. Cards, .. Packs];
        var catalogue = new M_GetQivGoodsCfgResponse();
        catalogue.goods.AddRange(all);
        ShopModel.Inst.UpdateShopSvrConfigListInfo(catalogue);
        var shelves = new M_GetNewShopGoodsCfgResponse { backpack_unread_count = 1 };
        shelves.hot_goods.AddRange(all.Select(goods => new ActiveGoodsCfg { goods = goods }));
        shelves.packet_goods.AddRange([Gift, Coins, Lucky, Starter]);
        shelves.item_goods.AddRange(Cards);
        QivShopRevampController.Inst.ApplyNewShopGoodsCfg(shelves);
        QivShopController.Inst.HotList = QivShopRevampController.Inst.HotList;
        Backpack.Inst.Apply([new() { item_id = 1, item_count = 1 }, new() { item_id = 2, item_count = 12 }], []);
        ShopHelp.OpenShop(tab);
        if (!ShopHelp.UseRevampShopUi && tab > 0)
            PressOlderTab(tab + 1);
    }

    static void PressOlderTab(int place)
    {
        var tab = AppUIManager.Inst.Stage.GetLogicalDescendants().OfType<RadioButton>().ElementAt(place);
        tab.IsChecked = true;
        tab.RaiseEvent(new(Button.ClickEvent));
    }

    static GoodsInfo Pack(int size, int diamonds, string bonus) => Goods(
        200 + size, GT_DIAMOND, $"{diamonds}钻石", bonus, $"goods-diamonds-{size}", PAY_TYPE_CASH, diamonds * 10,
        goods => goods.goods.Add(Inside("钻石", "goods-diamonds-1", diamonds)));

    static PacketGoods Inside(string name, string picture, int count, int chance = 100) =>
        new() { name = StrUtil.GetStr(name).Trim(), icon_url = "ui://CommonRes/" + picture, count = count, count_desc = $"x{count:#,0}", probability = chance };

    static GoodsInfo Goods(int id, GoodsInfoType type, string name, string line, string picture, EnumPayType pay, int price, Action<GoodsInfo>? more = null)
    {
        var goods = new GoodsInfo
        {
            id = (uint)id,
            type = (uint)type,
            name = StrUtil.GetStr(name),
            app_card_desc = StrUtil.GetStr(line),
            app_icon_url = "ui://CommonRes/" + picture,
            pay_type = (uint)pay,
            price = new() { normal = price, discount = price, golden_discount = price * 9 / 10, platinum_discount = price * 8 / 10 },
        };
        more?.Invoke(goods);
        return goods;
    }
}
