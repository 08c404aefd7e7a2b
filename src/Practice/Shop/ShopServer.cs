using proto.shop;
using static proto.shop.EnumPayType;
using static proto.shop.GoodsInfoType;
using static proto.shop.QSHOP_MSG_ID;

namespace Mochuan.Practice.Shop;

/// <summary>Shows the goods, and sells those that are free or cost diamonds.</summary>
sealed class ShopServer(PracticeContext practice)
{
    public const int Refused = 1;

    const string OfferCounter = "shop.offer";

    readonly Sales shop = practice.Shop;

    IEnumerable<Goods> Sold => shop.Catalogue.All.Where(goods => goods.Pay is not null);

    /// <summary>Clients take every entry of the diamond type for a pack that can be bought.</summary>
    IEnumerable<Goods> Listed => shop.Catalogue.All.Where(goods => goods.Pay is not null || goods.Type != GT_DIAMOND);

    public static void AddTo(PracticeContext practice)
    {
        var (shop, server) = (new ShopServer(practice), practice.Gateway.Server(Servers.SVR_TYPE_SHOP));
        server.On(MTID_M_GET_QIV_BALANCE, from =>
            new M_GetQivBalanceResponse { result = 0, balance = (int)practice.Wallet.Balance(from.Uid, Asset.Diamonds) });
        server.On<M_GetQivGoodsCfgRequest, M_GetQivGoodsCfgResponse>(MTID_M_GET_QIV_GOODS_CFG, shop.AllGoods);
        server.On<M_GetQivGoodsCfgByTypeRequest, M_GetQivGoodsCfgByTypeResponse>(MTID_M_GET_QIV_GOODS_CFG_BY_TYPE, shop.GoodsOfType);
        server.On(MTID_M_GET_NEW_SHOP_GOODS_CFG, shop.Shelves);
        server.On(MTID_M_GET_ACTIVE_GOODS_CFG, shop.HotShelf);
        server.On(MTID_M_GET_QIV_GOODS_DOT, shop.Dot);
        server.On(MTID_M_GET_HOME_PAGE_POPUP_GOODS_CFG, shop.HomePageOffers);
        server.On<M_BuyQivGoodsRequest, M_BuyQivGoodsResponse>(MTID_M_BUY_QIV_GOODS, shop.Buy);
        server.On<M_ClaimQivGoodsRequest, M_ClaimQivGoodsResponse>(MTID_M_CLAIM_QIV_GOODS, shop.Claim);
        practice.Gateway.Server(Servers.USERINFO_SVR).On(proto.userinfo.MsgTypeID.MTID_CS_GET_ALL_VIP_INFO, shop.MembershipEnds);
    }

    proto.userinfo.GetAllVipInfoResponse MembershipEnds(Session from)
    {
        return new()
        {
            result = 0,
            platinum_timestamp = End(MemberTier.Platinum),
            gold_timestamp = End(MemberTier.Gold),
            study_timestamp = End(MemberTier.Study),
        };

        long End(MemberTier tier) => practice.Memberships.Has(from.Uid, tier) ? practice.Memberships.End(from.Uid, tier) : 0;
    }

    M_GetQivGoodsCfgResponse AllGoods(Session from, M_GetQivGoodsCfgRequest request)
    {
        var account = practice.Accounts[from.Uid];
        if (request.language is { } language && account.Language.Code != (long)language)
        {
            account.Language = new((long)language);
            practice.Accounts.Save(account);
        }
        var reply = new M_GetQivGoodsCfgResponse
        {
            result = 0,
            help = practice.Translate(from.Uid, "钻石可以购买商城里的礼包和道具。练习服务中的支付都是模拟的，不会扣除真实的钱。"),
        };
        reply.goods.AddRange(Describe(from, Listed));
        return reply;
    }

    M_GetQivGoodsCfgByTypeResponse GoodsOfType(Session from, M_GetQivGoodsCfgByTypeRequest request)
    {
        var reply = new M_GetQivGoodsCfgByTypeResponse { result = 0 };
        reply.goods.AddRange(Describe(from, Listed.Where(goods => (int)goods.Type == request.goods_type)));
        return reply;
    }

    M_GetNewShopGoodsCfgResponse Shelves(Session from)
    {
        var reply = new M_GetNewShopGoodsCfgResponse { result = 0, backpack_unread_count = shop.Belongings.UnseenCount(from.Uid) };
        reply.hot_goods.AddRange(HotShelf(from).active_goods);
        reply.packet_goods.AddRange(Describe(from, Sold.Where(goods => goods.Type == GT_PACKAGE)));
        reply.item_goods.AddRange(Describe(from, Sold.Where(goods => goods.Type == GT_ITEM || goods.IsTimed)));
        return reply;
    }

    M_GetActiveGoodsCfgResponse HotShelf(Session from)
    {
        var reply = new M_GetActiveGoodsCfgResponse { result = 0 };
        reply.active_goods.AddRange(Describe(from, Sold.Where(goods => goods.IsHot)).Select(goods => new ActiveGoodsCfg { goods = goods }));
        return reply;
    }

    /// <summary>The dot says that something can be had for free.</summary>
    M_GetQivGoodsDotResponse Dot(Session from) =>
        new() { result = 0, is_dot = Sold.Any(goods => shop.Refusal(from.Uid, goods, PAY_TYPE_FREE, 1, 0) is null) ? 1 : 0 };

    /// <summary>Once a day, and neither on an account's first nor on the one that brings a membership.</summary>
    M_GetHomePagePopupGoodsCfgResponse HomePageOffers(Session from)
    {
        var reply = new M_GetHomePagePopupGoodsCfgResponse { result = 0 };
        if (practice.Accounts[from.Uid].IsInFirstDay(practice.Now) || WelcomeBack.IsToday(practice, from.Uid)
            || !practice.Counters.TryUse(from.Uid, OfferCounter, 1))
            return reply;
        var offers = Sold.Where(goods => goods.IsFirstPurchase && shop.Refusal(from.Uid, goods, PAY_TYPE_CASH, 1, goods.Price) is null);
        reply.popup_info.AddRange(Describe(from, offers)
            .Select(goods => new HomePagePopupCfg { goods = goods, popup_url = goods.app_icon_url, popup_template = 1 }));
        return reply;
    }

    M_BuyQivGoodsResponse Buy(Session from, M_BuyQivGoodsRequest request)
    {
        var (goods, count, total) = (shop.Catalogue.Find(request.item_id), request.item_count ?? 0, request.diamond_count ?? 0);
        if (shop.Refusal(from.Uid, goods, PAY_TYPE_DIAMOND, count, total) is { } why)
            return new() { result = Refused, reason_desc = practice.Translate(from.Uid, why) };
        if (!practice.Wallet.TryTake(from.Uid, Asset.Diamonds, total, goods!.Name))
            return new() { result = (int)ErrorCode.EC_DIAMOND_NOT_ENOUGH, reason_desc = practice.Translate(from.Uid, "钻石不足") };
        var reply = new M_BuyQivGoodsResponse { result = 0 };
        reply.deliver_goods.AddRange(shop.Sell(from.Uid, goods, count));
        reply.result_desc = Received(practice, from.Uid, reply.deliver_goods);
        return reply;
    }

    M_ClaimQivGoodsResponse Claim(Session from, M_ClaimQivGoodsRequest request)
    {
        var goods = shop.Catalogue.Find(request.goods_id);
        if (shop.Refusal(from.Uid, goods, PAY_TYPE_FREE, 1, 0) is { } why)
            return new() { result = Refused, reason_desc = practice.Translate(from.Uid, why) };
        var reply = new M_ClaimQivGoodsResponse { result = 0 };
        reply.deliver_goods.AddRange(shop.Sell(from.Uid, goods!, 1));
        reply.result_desc = Received(practice, from.Uid, reply.deliver_goods);
        return reply;
    }

    /// <summary>What was delivered, in words.</summary>
    public static string Received(PracticeContext practice, long uid, List<ClaimedPacketGoods> delivered) =>
        string.Join("\n", delivered.Select(line => $"{line.goods.name} {line.goods.count_desc}").Prepend(practice.Translate(uid, "恭喜获得")));

    IEnumerable<GoodsInfo> Describe(Session to, IEnumerable<Goods> goods) => goods.Select(one => shop.Describe(to.Uid, one));
}
