namespace Mochuan.Online;

/// <summary>The report of a login, for the service's statistics.</summary>
public sealed partial class UserInfoData
{
    public async void RepeortGradeWithDevice()
    {
        var url = GameUrlConfigManager.Inst.HttpWebMainUrl + "/stats/ReportLogin";
        var text = await HttpRequest.Request(HttpRequest.RequestType.PostJson, url, new Dictionary<string, object?>(Device.ReportFields())
        {
            ["uid"] = (long)Self.uid,
            ["session"] = Convert.ToBase64String(CorvinCommon.Inst.PCLoginCiphertext),
            ["account_type"] = Self.AccountType,
            ["grade"] = Self.dan,
            ["device_id"] = CommonTool.GetDeviceID(),
            ["mac_address"] = CommonTool.GetMacAddress(),
            ["language"] = LanguageLoader.GetSeverDefineLanguageCode(),
            ["area_code"] = LanguageLoader.GetRegion(),
            ["ip"] = "",
        });
        if (JsonFields.ReadJson(text).GetJsonInt("result") is var result and not 0)
            Log.Info($"ReportLogin result: {result}");
    }
}
