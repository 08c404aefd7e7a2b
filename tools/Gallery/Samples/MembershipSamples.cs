using System.Text.Json.Nodes;
using Avalonia.LogicalTree;
using Mochuan.Client.App;
using Mochuan.Client.Features.Shop;
using Mochuan.Client.Ui;
using Mochuan.Online.Web;
using proto.shop;

namespace Mochuan.Gallery;

/// <summary>Both membership windows, and the offers and reminders that lead to them.</summary>
static class MembershipSamples
{
    const int Day = 86_400;

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["vip"] = () => Open(0),
        ["vip-upgrade"] = () => Open(1),
        ["vip-barred"] = () => Open(2),
        ["vip-empty"] = () =>
        {
            ShopHelp.ShowBuyVip();
            foreach (var notice in AppUIManager.Inst.Stage.Layers.Last().GetLogicalDescendants().OfType<ListNotice>())
                notice.ShowLoading();
        },
        ["vip-durations"] = () => Over(new VipUpGear(new(Upgrades[0]), _ => { })),
        ["vip-compare"] = () => Over(new VipPrivilegeCompareWindow(JsonFields.ReadJson(Privileges), VipTier.Gold)),
        ["vip-reminder"] = () => Over(new VipEndTips()),
        ["vip-day-card"] = () => Over(new DayVipView(0)),
        ["vip-guide"] = () => Over(new QivGuideVipView(Offer)),
        ["vip-subscribe"] = () => Over(new DirectSubscribeVIPView(Offer)),
    };

    static GoodsInfo[] Upgrades => [Goods(22400, 22, "升级全部时长", 38), Goods(22401, 22, "升级1个月", 38), Goods(22403, 22, "升级3个月", 114)];

    static M_GetPopupGoodsCfgResponse Offer =>
        new() { titile = StrUtil.GetStr("开通VIP，闯关不限次"), subscribe_url = VipTier.Study.Mark, goods = OnSale(Goods(3001, 3, "1个月", 18), 24) };

    static string Privileges
    {
        get
        {
            (string Name, string Picture, string[] Values)[] all =
            [
                ("AI陪练", "AiCoach/dog-lead", ["每日99次", "不限次", "不限次", "不限次"]),
                ("局势分析", "CommonRes/goods-ai-points", ["每局1次", "每局3次", "每局5次", "每局3次"]),
                ("钻石消费", "CommonRes/goods-diamonds-2", ["", "9折", "8折", ""]),
            ];
            return new JsonObject
            {
                ["privilege_compare"] = List(all.Select(one => new JsonObject
                {
                    ["privilege_name"] = one.Name,
                    ["privilege_detail"] = List(one.Values.Select(value => new JsonObject { ["desc"] = value, ["click_desc"] = value.EndsWith('折') ? "购买会员不打折" : "" })),
                })),
                ["member_privileges"] = List(VipTier.Tabs.Select(tier => new JsonObject
                {
                    ["member_type"] = tier.Type,
                    ["privileges"] = List(all.Select(one => new JsonObject
                    {
                        ["name"] = StrUtil.GetStr(one.Name),
                        ["desc"] = StrUtil.GetStr("已包含"),
                        ["icon"] = "ui://" + one.Picture,
                    })),
                })),
            }.ToJsonString();

            static JsonArray List(IEnumerable<JsonNode> items) => [.. items];
        }
    }

    static void Over(FGUIWindowBaseView window)
    {
        Open(1);
        AppUIManager.Inst.OpenFGUIByWindow(window);
    }

    static void Open(int tab)
    {
        var self = UserInfoData.Inst.Self;
        (self.userName, self.englishname) = ("听松", "Tingsong");
        (self.member_type, self.member_end_date) = (1, UtilityTools.GetUtcTimeStamp() + 5 * Day);
        var shelf = new M_GetMemberGoodsCfgResponse();
        shelf.goods.AddRange(Upgrades);
        foreach (var (tier, desc) in VipTier.Tabs.Zip(["钻石消费享9折", "钻石消费享8折", "专注跃棋训练"]))
        {
            shelf.group_info_list.Add(new() { group_type = tier.Type, group_name = StrUtil.GetStr(tier.Title), group_desc = StrUtil.GetStr(desc) });
            shelf.goods.AddRange([Subscription(tier), OnSale(Goods(tier.Type * 1000 + 1, tier.Type, "1个月", 30), 30), Goods(tier.Type * 1000 + 12, tier.Type, "12个月", 288)]);
        }
        MemberGoods.Inst.Update(shelf);
        var catalogue = new M_GetQivGoodsCfgResponse();
        catalogue.goods.AddRange([Goods(26, 1, "", 3), Goods(32, 1, "", 29), Goods(27, 2, "", 6), Goods(33, 2, "", 58)]);
        ShopModel.Inst.UpdateShopSvrConfigListInfo(catalogue);
        ShopHelp.OpenVip(tab, VipOpenFrom.Unknown);
        ((VipWindow?)WindowManger.Inst.Find<VipManageWindow>() ?? WindowManger.Inst.Find<VipPrivilegeWindow>())!.ShowPrivileges(JsonFields.ReadJson(Privileges));
    }

    static GoodsInfo Subscription(VipTier tier)
    {
        var goods = Goods(tier.Type * 1000 + 3, tier.Type, "连续包月", 30);
        (goods.is_subscribe, goods.badge, goods.pay_desc) = (1, StrUtil.GetStr("推荐"), StrUtil.GetStr("首月特惠"));
        goods.subscribe_info = new() { is_frist_discount = 1, discount_price = 2500, price_title = StrUtil.GetStr("到期后按{0}自动续费，可随时取消", "¥30") };
        return goods;
    }

    static GoodsInfo OnSale(GoodsInfo goods, int normalYuan)
    {
        (goods.price.normal, goods.price.is_discount) = (normalYuan * 100, 1);
        (goods.price.discount_start_time_s, goods.price.discount_expire_s) = (UtilityTools.GetUtcTimeStamp(), Day / 4);
        return goods;
    }

    static GoodsInfo Goods(int id, int subType, string name, int yuan) => new()
    {
        id = (uint)id,
        sub_type = (uint)subType,
        name = StrUtil.GetStr(name),
        pay_type = (uint)EnumPayType.PAY_TYPE_CASH,
        price = new() { normal = yuan * 100, discount = yuan * 100, golden_discount = yuan * 100 },
    };
}
