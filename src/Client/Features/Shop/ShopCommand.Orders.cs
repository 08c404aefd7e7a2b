using proto.shop;
using static proto.shop.QSHOP_MSG_ID;

namespace Mochuan.Client.Features.Shop;

public static partial class ShopCommand
{
    public static Question<M_GetQivBalanceResponse> RequestGetDiamond(Component owner) =>
        Ask<M_GetQivBalanceRequest, M_GetQivBalanceResponse>(owner, MTID_M_GET_QIV_BALANCE, new() { uid = Uid }, ChannelMgr.OutOfTimeInAll);

    public static Question<M_ClaimQivGoodsResponse> M_ClaimQivGoodsRequest(Component owner, int goodsId, int goodsCount) =>
        Ask<M_ClaimQivGoodsRequest, M_ClaimQivGoodsResponse>(owner, MTID_M_CLAIM_QIV_GOODS, new()
        {
            uid = Uid,
            area_code = Area,
            language = Language,
            channel = Channel,
            goods_id = goodsId,
            goods_count = goodsCount,
            client_ver = UtilityTools.CurVersion,
        });

    /// <summary>Buys with the diamonds that the user has.</summary>
    public static Question<M_BuyQivGoodsResponse> SendShopRequest(Component owner, GoodsItem goods, PayQuote quote)
    {
        Log.Debug($"{Uid} buys {quote.Count} of goods {goods.id} for {quote.Total} diamonds");
        return Ask<M_BuyQivGoodsRequest, M_BuyQivGoodsResponse>(owner, MTID_M_BUY_QIV_GOODS, new()
        {
            uid = Uid,
            area_code = Area,
            language = Language,
            channel = Channel,
            item_id = goods.id,
            item_name = goods.name,
            item_count = quote.Count,
            diamond_count = quote.Total,
            is_after_pay = 0,
            client_ver = UtilityTools.CurVersion,
        });
    }

    /// <summary>Orders a pack of diamonds and the goods in one. The order comes to <see cref="ShopService"/>.</summary>
    public static void SendPayAndBuyQivGoodsReqest(GoodsItem goods, PayQuote quote, GoodsItem pack, EnPayChannelType channel)
    {
        Log.Debug($"{Uid} orders pack {pack.id} for {pack.normalPrice}, and {quote.Count} of goods {goods.id} for {quote.Total} diamonds");
        ChannelMgr.Inst.SendQGWChannelMsg((int)MTID_M_PAY_AND_BUY_QIV_GOODS, new M_PayAndBuyQivGoodsRequest
        {
            uid = Uid,
            diamond_goods_id = pack.id,
            diamond_goods_count = 1,
            diamond_goods_name = pack.name,
            amount = pack.normalPrice,
            orig_amount = pack.normalPrice,
            diamond_count = pack.FirstCount,
            currency = pack.currency,
            item_goods_id = goods.id,
            item_goods_name = goods.name,
            item_goods_count = quote.Count,
            cousume_diamond = quote.Total,
            pay_channel_type = channel,
            appid = GetAppId(channel),
            mchid = GetPayMCHID(channel),
            channel_type = UtilityTools.CurChannelId,
            version = UtilityTools.CurVersion,
        }, ServerType.SVR_TYPE_SHOP, outOfTime: ChannelMgr.OutOfTimeInAll);
    }

    /// <summary>Orders goods for cash. The order comes to <see cref="ShopService"/>.</summary>
    public static void PayOrderRequest(GoodsItem goods, EnPayChannelType channel)
    {
        Log.Debug($"{Uid} orders goods {goods.id} for {goods.discountPrice}");
        var subscription = goods.cfg.subscribe_info;
        ChannelMgr.Inst.SendQGWChannelMsg((int)MTID_M_PAY_ORDER, new M_PayOrderRequest
        {
            uid = Uid,
            goods_id = goods.id,
            goods_count = 1,
            goods_name = goods.name,
            amount = goods.discountPrice,
            orig_amount = goods.discountPrice,
            diamond_count = goods.FirstCount,
            period_type = subscription?.period_type ?? 0,
            period = subscription?.period ?? 0,
            currency = subscription is null ? "" : goods.currency,
            pay_channel_type = channel,
            appid = GetAppId(channel),
            mchid = GetPayMCHID(channel),
            version = UtilityTools.CurVersion,
        }, ServerType.SVR_TYPE_SHOP);
    }

    public static Question<M_FetchOrderStatusResponse> SendOrderStatusRequest(Component owner, string out_trade_no) =>
        Ask<M_FetchOrderStatusRequest, M_FetchOrderStatusResponse>(owner, MTID_M_FETCH_ORDER_STATAUS, new() { out_trade_no = out_trade_no }, ChannelMgr.OutOfTimeInAll);

    public static Question<FaceIdentityCheckResponse> FaceIdentityCheckRequest(Component owner, string orderid, string name, string id) =>
        Ask<FaceIdentityCheckRequest, FaceIdentityCheckResponse>(owner, MTID_M_FACE_IDENTITY_CHECK,
            new() { uid = Uid, orderid = orderid, name = name, id_no = id });

    /// <summary>Tells of a passed face check. Gives the order that has waited for it; null when there is none.</summary>
    public static async Task<M_PayOrderResponse?> FaceIdentityCheckResultRequest(string orderid, string face_id)
    {
        var url = ServiceSettings.Inst.Host(WebHost.Main) + "/shop/FaceIdentityCheckResult";
        var answer = await HttpRequest.Ask(UserSession.Current, HttpRequest.RequestType.Post, url, new Dictionary<string, object?>
        {
            ["uid"] = $"{Uid}",
            ["orderid"] = orderid,
            ["face_id"] = face_id,
            ["is_sucess"] = 1,
            ["key"] = UtilityTools.MD5_32($"{Uid}{orderid}{face_id}{ServiceSettings.Inst.Key("faceCheck")}"),
        }).Quietly();
        return answer.Reply is { } reply ? ReadOrder(JsonFields.ReadJson(reply)) : null;
    }

    /// <summary>Has an App Store receipt checked over the gateway, and tells the user of a refusal.</summary>
    public static async void M_IosPayReceiptValidationRequest(string out_trade_no, string qiv_bill_uuid, string receipt_data)
    {
        var answer = await Ask<M_IosPayReceiptValidationRequest, M_IosPayReceiptValidationResponse>(UserSession.Current, MTID_M_IOS_RECEIPT_VALIDATION, new()
        {
            uid = Uid,
            out_trade_no = out_trade_no,
            qiv_bill_uuid = qiv_bill_uuid,
            receipt_data = receipt_data,
            version = UtilityTools.CurVersion,
        }).Quietly();
        if (answer.Reply is null)
            TellOfRefusedReceipt(answer.Refusal?.result_desc);
    }

    static void TellOfRefusedReceipt(string? words) => ShopAlert.Note(StringHelper.Either(words, StrUtil.GetStr("请重试, 支付异常")));

    static M_PayOrderResponse ReadOrder(JsonElement reply) => new()
    {
        pay_channel_type = (EnPayChannelType)reply.GetJsonInt("pay_channel_type"),
        out_trade_no = reply.GetJsonString("out_trade_no"),
        prepay_id = reply.GetJsonString("prepay_id"),
        nonce = reply.GetJsonString("nonce"),
        token = reply.GetJsonString("token"),
        timestamp = reply.GetJsonLong("timestamp"),
        qiv_bill_uuid = reply.GetJsonString("qiv_bill_uuid"),
        channel_product_id = reply.GetJsonString("ios_product_id"),
    };
}
