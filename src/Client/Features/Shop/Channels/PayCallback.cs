namespace Mochuan.Client.Features.Shop;

/// <summary>Takes what the host's pay plug-ins answer.</summary>
static class PayCallback
{
    const int Cancelled = -2;

    /// <summary>The first of the fields is the result.</summary>
    public static void PLPayCallback(string content) => PayShopController.Inst.OnPLPayCallback(content.Split(';')[0]);

    public static void IAPCallback(string state)
    {
        if (Numbers.Read<int>(state) is { } number)
            Log.Info($"The App Store transaction is in state {number}");
    }

    public static void IAPSuccessCallback(string receipt)
    {
        var order = PayShopController.Inst.Placed;
        StoreReceipts.Inst.Upload(StoreReceipts.AppStorePath, new()
        {
            ["out_trade_no"] = order?.out_trade_no ?? "",
            ["qiv_bill_uuid"] = order?.qiv_bill_uuid ?? "",
            ["receipt_data"] = Convert.ToBase64String(Encoding.UTF8.GetBytes(receipt)),
        });
        PayShopController.Inst.WaitForResult();
    }

    public static void GooglePayCallback(string content)
    {
        var answer = JsonFields.ReadJson(content);
        if (GoOnIfPaid(answer))
            StoreReceipts.Inst.Upload(StoreReceipts.GooglePath, new()
            {
                ["out_trade_no"] = answer.GetJsonString("order"),
                ["purchases_data_json"] = answer.GetJsonString("param"),
            });
    }

    public static void PaypalCallback(string content) => GoOnIfPaid(JsonFields.ReadJson(content));

    static bool GoOnIfPaid(JsonElement answer)
    {
        var result = answer.GetJsonResult();
        if (result == 0)
        {
            PayShopController.Inst.WaitForResult();
            return true;
        }
        PayShopController.Inst.HidePage();
        Tips.Show(result == Cancelled ? StrUtil.GetStr("取消支付") : StrUtil.GetStr("购买失败，请重新购买{0}", result));
        return false;
    }
}
