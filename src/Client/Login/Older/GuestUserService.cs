namespace Mochuan.Client.Login;

/// <summary>Registers a guest with the games platform. The host's payment library signs the request and describes the device.</summary>
static class GuestUserService
{
    public static async void MacGuestWWWRequestAuth()
    {
        var time = $"{UtilityTools.GetUtcTimeStamp()}";
        var signature = JsonFields.ReadJson(AskLibrary("getSigInfo", time)).GetJsonString("sig");
        var request = JsonFields.ReadJson(AskLibrary("getReqInfo"));
        var url = $"{ServiceSettings.Inst.Host(WebHost.Bexa)}/auth/guest_register?timestamp={time}"
            + $"&appid=G_{Uri.EscapeDataString(ServiceSettings.Inst.Key("guestApp"))}&encode=2&sig={Uri.EscapeDataString(signature)}"
            + "&version=3.3.8i&algorithm=v1&user-agent=ios_sdk";
        var reply = JsonFields.ReadJson(await HttpRequest.Request(HttpRequest.RequestType.PostJson, url, new Dictionary<string, object?>
        {
            ["deviceInfo"] = AskLibrary("getDeviceInfo"),
            ["reqid"] = request.GetJsonString("reqid"),
            ["uuid"] = request.GetJsonString("uuid"),
            ["version"] = 1,
        }));
        if (reply.GetJsonString("ret") != "0")
            return;

        UserInfoData.Inst.Self.AccountType = (int)LoginType.LoginByGuest;
        AccountService.SaveGuestAccountInfo(new(reply.GetJsonString("guestid"), reply.GetJsonString("accessToken"), LoginType.LoginByGuest));
        AccountService.QuickLogin();
        Msgs.Inst.Fire(eEventType.MAC_BROWER_STATUS_HIDE);
    }

    static string AskLibrary(string method, params object[] arguments) =>
        NativeUtilsWrapper.Inst.Host.Call("libpennardylib", method, arguments) as string ?? "";
}
