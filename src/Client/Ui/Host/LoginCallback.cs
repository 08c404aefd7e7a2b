namespace Mochuan.Client.Ui;

/// <summary>Takes what an outside account answers to a login, and signs in with it.</summary>
static class LoginCallback
{
    const int NoResult = -1;

    static readonly string[] YpRefusals = ["YP登录错误", "YP分享错误", "未授权"]; // Not shown

    /// <summary>A state and a code, joined by a semicolon. The host exchanges the code and answers again.</summary>
    public static void PLLoginCallback(string payload)
    {
        if (payload.Split(';') is ["0", var code, ..])
            ParloHelp.OnOpenParloGetOpenId(code);
        else
            Log.Info("The login through Parlo was refused or cancelled");
    }

    public static void PLGetOpenIdCallback(string payload) => LogIn(LoginType.LoginByTovik, payload, (info, answer) =>
        (info.OpenId, info.accessToken) = (answer.GetJsonString("openid"), answer.GetJsonString("access_token")));

    public static void YPLoginCallback(string payload) => LogIn(LoginType.LoginByYP, payload, (info, answer) =>
    {
        info.OpenId = answer.GetJsonString("openid", "openId");
        info.accessToken = answer.GetJsonString("access_token", "accessToken");
        info.pay_token = answer.GetJsonString("pay_token");
        info.PfKey = answer.GetJsonString("pfkey");
    });

    public static void GoogleLoginCallback(string payload) => LogIn(LoginType.LoginByGoogle, payload, (info, answer) =>
        (info.OpenId, info.idToken) = (answer.GetJsonString("userID"), answer.GetJsonString("idToken")));

    public static void KakaoLoginCallback(string payload) => LogIn(LoginType.LoginByKakao, payload, (info, answer) =>
        info.idToken = answer.GetJsonString("idToken"));

    public static void LineLoginCallback(string payload) => LogIn(LoginType.LoginByLine, payload, (info, answer) =>
        (info.OpenId, info.accessToken) = (answer.GetJsonString("userId"), answer.GetJsonString("accessToken")));

    /// <summary>The region of the user's app store.</summary>
    public static void IAPStorefrontCallback(string region)
    {
        LanguageLoader.inst.IAPStoreRegion = region;
        QLoginController.Inst.IosAppStoreDownloadAreaRequest();
    }

    /// <summary>YP's kit tells of a missing consent only in the host's log.</summary>
    public static void AndroidForLog(string line)
    {
        if (YpRefusals.Any(line.Contains))
            LoginCommonHelp.LoginTip(StrUtil.GetStr("YP未授权，暂时无法使用登录及分享"));
    }

    /// <summary>Only an answer that says so is a success.</summary>
    static void LogIn(LoginType type, string payload, Action<LoginInfo, JsonElement> take)
    {
        var answer = JsonFields.ReadJson(payload);
        var result = answer.GetJsonResult() ?? NoResult;
        if (result != 0)
        {
            LoginCommonHelp.LoginTip(StrUtil.GetStr("授权失败：{0}", type == LoginType.LoginByKakao ? answer.GetJsonString("resultdesc") : result));
            return;
        }
        take(CorvinCommon.PlatformInfo, answer);
        CorvinCommon.PlatformInfo.AccountType = (int)type;
        QLoginController.Inst.ThirdPartyLogin(type);
    }
}
