using proto.shop;
using static proto.shop.EnPayChannelType;

namespace Mochuan.Client.Features.Shop;

/// <summary>Hands an order to the host's plug-in for its channel. None of the order's values is logged.</summary>
static class ShopController
{
    static IHost Host => NativeUtilsWrapper.Inst.Host;

    public static bool IsInstalled(EnPayChannelType channel) => channel == EPCT_ZFB
        ? Host.Call(IHost.MainActivity, "isAlipayInstalled", 0) is true
        : CorvinCommon.IsPLInstalled || Host.Call(IHost.Parlo, "CanPay") is true;

    /// <summary>The host answers to <see cref="PayCallback"/>.</summary>
    public static void StartPayment(M_PayOrderResponse order)
    {
        var (number, prepay, product) = (order.out_trade_no ?? "", order.prepay_id ?? "", order.channel_product_id ?? "");
        switch (order.pay_channel_type)
        {
            case EPCT_PL when order.is_subscribe == true:
                InvokeParloPayContract(number, prepay, order.miniprogram_username ?? "", order.miniprogram_path ?? "");
                break;
            case EPCT_PL when number.Length == 0:
                Tips.ShowWhite(StrUtil.GetStr("拉起支付失败：单号为空"));
                break;
            case EPCT_PL:
                ParloHelp.OnOpenParloPay(ShopCommand.GetAppId(EPCT_PL), ShopCommand.GetPayMCHID(EPCT_PL),
                    prepay, "Sign=PLPay", order.nonce ?? "", $"{order.timestamp}", order.token ?? "");
                break;
            case EPCT_ZFB:
                Host.Call(IHost.MainActivity, "alipay", 0, prepay);
                break;
            case EPCT_GOOGLE:
                ParloHelp.OnOpenGooglePay(number, product);
                break;
            case EPCT_IOS when product.Length == 0:
                Tips.Show(StrUtil.GetStr("商品未上架"));
                break;
            case EPCT_IOS:
                Host.Call(IHost.MainActivity, "BuyIAPProductsForIds", product, order.qiv_bill_uuid ?? "");
                break;
        }
    }

    static void InvokeParloPayContract(string number, string preEntrustId, string miniProgram, string path)
    {
        var missing = number.Length == 0 ? "order number"
            : miniProgram.Length == 0 && preEntrustId.Length == 0 ? "pre-entrust id"
            : miniProgram.Length > 0 && path.Length == 0 ? "mini-program path"
            : null;
        if (missing is not null)
        {
            Log.Error($"A contract came without its {missing}");
            Tips.ShowWhite(StrUtil.GetStr("拉起纯签约支付失败"));
        }
        else if (miniProgram.Length == 0)
            ParloHelp.OnOpenParloPayContract(preEntrustId);
        else
            ParloHelp.OpenParloMiniProgram(miniProgram, path, ParloHelp.MiniProgramType.MiniProgramTypeRelease);
    }
}
