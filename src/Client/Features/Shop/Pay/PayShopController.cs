using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>The one way to buy: opens the pay window, places the order and shows what was delivered.</summary>
public sealed partial class PayShopController : SessionSingleton<PayShopController>
{
    /// <summary>The channel of the last payment.</summary>
    public static EnPayChannelType UsedPay
    {
        get => (EnPayChannelType?)Numbers.Read<int>(World.Current.Preferences.GetText(PayStyleKey)) ?? EnPayChannelType.EPCT_UNKOWN;
        private set => World.Current.Preferences.SetText(PayStyleKey, value.ToString("D"));
    }

    static string PayStyleKey => $"PayStyle{UserInfoData.Inst.Self.uid}";

    static PayShopView? View => WindowManger.Inst.Find<PayShopView>();

    public void OpenPayShopView(ShopInfo? shopInfo, PopupLocateType popupLocateType = PopupLocateType.PLT_SHOP)
    {
        if (shopInfo is null)
        {
            Tips.Show(StrUtil.GetStr("商品信息拉取失败"));
            return;
        }
        StatisticsCommand.SendReportShouChongPopupClickRequest(shopInfo.goodsItem.id, popupLocateType);
        GuestPromptWhenBuySomeThing.AskOnce(() => AppUIManager.Inst.OpenFGUIByWindow(new PayShopView(shopInfo)));
    }

    /// <summary>A shop's buy button: free goods are claimed at once, others go to the pay window.</summary>
    public void ShopBuy(GoodsItem goods)
    {
        if (goods.IsSoldOut)
            Tips.Show(goods.SoldOutTip);
        else if (goods.IsFree)
            Spending.Inst.Ask(
                owner => ShopCommand.M_ClaimQivGoodsRequest(owner, goods.id, 1),
                reply => Deliver(new ShopInfo(goods), reply.deliver_goods, reply.result_desc),
                reply => ShopAlert.Tell(StringHelper.Either(reply.reason_desc, StrUtil.GetStr("领取失败：{0}", reply.result))));
        else
            OpenPayShopView(new ShopInfo(goods));
    }

    /// <summary>Sells what one of the service's pages describes. The price that counts is the server's.</summary>
    /// <param name="action">"study" or "privateCoach".</param>
    public void WebPay(string action, string message)
    {
        var command = JsonFields.ReadJson(message);
        // A command holds the goods as an object, or as a text that may begin with the action's name.
        var text = command.GetJsonString("action").Length > 0 ? command.GetJsonString("param") : message;
        var goods = command.GetJsonDictionary("param") is { ValueKind: JsonValueKind.Object } given
            ? given
            : JsonFields.ReadJson(text[Math.Max(0, text.IndexOf('{'))..]);
        if (goods.GetJsonResult() is { } result and not 0)
            Tips.Show(StrUtil.GetStr("购买异常，错误码：{0}", result));
        else
            OpenPayShopView(GoodsItem.FromWebPage(goods) is { } item
                ? new ShopInfo(item) { Page = new(IsCourse: action == "study", item.id, goods.GetJsonString("url")) }
                : null);
    }

    public void HidePage() => View?.Close();

    /// <summary>Buys with the diamonds that the user has.</summary>
    internal void GoShop(ShopInfo sale, PayQuote quote) => Spending.Inst.Ask(
        owner => ShopCommand.SendShopRequest(owner, sale.goodsItem, quote),
        reply => Deliver(sale, reply.deliver_goods, reply.result_desc),
        reply => ShopAlert.Tell(StringHelper.Either(reply.reason_desc, StrUtil.GetStr("购买失败：{0}", reply.result))),
        HidePage);

    /// <param name="asToast">The words need no button.</param>
    void Deliver(ShopInfo sale, List<ClaimedPacketGoods> delivered, string? words, bool asToast = false)
    {
        if (View?.shopInfo == sale)
            HidePage();
        ProductDetailsWindow.CloseIfOpen();
        UserDiamondData.Inst.GetDiamondInfo().Forget();
        Msgs.Inst.Fire(eEventType.Pay_BuyResponse, sale);
        if (sale.goodsItem.type == GoodsInfoType.GT_MEMBER_TYPE)
            StatisticsCommand.SendReportVipShop(MemberGoods.Inst.LastVipOpenFrom, qiv_statistics.VipShopReportOpType.VSOT_PAY_SUCCESS, sale.goodsItem.id);
        var then = sale.Page is { } page ? () => page.GoBack(WebShopInfo.Outcome.Paid) : sale.AfterDelivery;
        if (PurchaseRewardWindow.TryShow(delivered, then))
            return;
        words = StringHelper.Either(words, StrUtil.GetStr("购买成功"));
        if (asToast && then is null)
            Tips.Show(words);
        else
            ShopAlert.Tell(words, then);
    }
}
