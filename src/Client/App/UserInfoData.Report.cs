namespace Mochuan.Client.App;

/// <summary>The report of a login, for the service's statistics.</summary>
public sealed partial class UserInfoData
{
    public async void RepeortGradeWithDevice()
    {
        var text = await HttpRequest.Request(HttpRequest.RequestType.PostJson, GameUrlConfigManager.Inst.HttpWebMainUrl + "/stats/ReportLogin", new Dictionary<string, object?>
        {
            ["uid"] = (long)Self.uid,
            ["session"] = Convert.ToBase64String(CorvinCommon.Inst.PCLoginCiphertext),
            ["client_type"] = CorvinCommon.GetClientType,
            ["account_type"] = Self.AccountType,
            ["grade"] = Self.dan,
            ["device_id"] = CommonTool.GetDeviceID(),
            ["mac_address"] = CommonTool.GetMacAddress(),
            ["device_model"] = Device.Model,
            ["operating_system"] = Device.OperatingSystem,
            ["system_memory_size"] = Device.MemoryMegabytes,
            ["screen_width"] = Device.Screen.Width,
            ["screen_height"] = Device.Screen.Height,
            ["client_version"] = UtilityTools.CurVersion,
            ["channel_id"] = $"{UtilityTools.CurChannelId}",
            ["language"] = LanguageLoader.GetSeverDefineLanguageCode(),
            ["area_code"] = LanguageLoader.GetRegion(),
            ["ip"] = "",
        });
        if (CGIMaker.ReadJson(text).GetJsonInt("result") is var result and not 0)
            Log.Info($"ReportLogin result: {result}");
    }
}
