using ET.Client;

namespace Mochuan.Client.Features.Shop;

public static partial class ShopCommand
{
    const float ReceiptMilliseconds = 2500;

    /// <summary>Has an App Store receipt checked over the web, and tells the user of a refusal. Gives the reply's text.</summary>
    public static async Task<string?> Aysn_M_IosPayReceiptValidationRequest(string out_trade_no, string qiv_bill_uuid, string receipt_data)
    {
        var body = WireText.Json(new Dictionary<string, object?>
        {
            ["uid"] = Uid,
            ["out_trade_no"] = out_trade_no,
            ["qiv_bill_uuid"] = qiv_bill_uuid,
            ["version"] = UtilityTools.CurVersion,
            ["receipt_data"] = receipt_data,
        });
        var url = ServiceSettings.Inst.Host(WebHost.Main) + StoreReceipts.AppStorePath;
        var text = await HttpClientHelper.Post(url, body, ReceiptMilliseconds).For(UserSession.Current);
        var reply = JsonFields.ReadJson(text);
        if (reply.GetJsonResult() != 0)
            TellOfRefusedReceipt(reply.GetJsonString("result_desc"));
        return text;
    }
}
