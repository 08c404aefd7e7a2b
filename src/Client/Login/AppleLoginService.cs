using System.Security.Cryptography;

namespace Mochuan.Client.Login;

/// <summary>Sign in with Apple, on a host that has it: the host authorises, and the login service verifies its identity token.</summary>
public sealed class AppleLoginService : SessionSingleton<AppleLoginService>
{
    const double AuthorizationTimeout = 120;
    const int Cancelled = -2;

    /// <summary>Both are empty unless the host's answer is awaited.</summary>
    string pendingState = "", rawNonce = "";

    DelayedCall? timeout;

    public void Begin()
    {
        timeout?.Stop();
        (pendingState, rawNonce) = (RandomValue(), RandomValue());
        timeout = Delay(AuthorizationTimeout, () => Finish(StrUtil.GetStr("Apple 授权超时，请重试")));
        QLoginView.instance?.SetLoding(true);
        if (!NativeUtilsWrapper.RequestAppleAuthorization(pendingState, HashNonce(rawNonce)))
            Finish(StrUtil.GetStr("Apple 登录需要在 iOS 13 或以上的真机运行"));
    }

    /// <summary>An answer to another attempt, or a second answer, changes nothing.</summary>
    public void OnAppleAuthorization(string json)
    {
        if (pendingState.Length == 0)
            return;
        var credential = JsonFields.ReadJson(json);
        if (credential.ValueKind != JsonValueKind.Object)
        {
            Finish(StrUtil.GetStr("Apple 授权返回格式异常"));
            return;
        }
        if (credential.GetJsonString("state") != pendingState)
            return;
        var (result, user, token) = (credential.GetJsonResult(), credential.GetJsonString("user"), credential.GetJsonString("identityToken"));
        if (result != 0)
            Finish(result == Cancelled ? null : StrUtil.GetStr("Apple 授权失败，请重试"));
        else if (user.Length == 0 || token.Length == 0)
            Finish(StrUtil.GetStr("Apple 授权凭据不完整，请重试"));
        else
            VerifyWithServer(user, token, rawNonce);
    }

    static string RandomValue() => RandomNumberGenerator.GetHexString(64, lowercase: true);

    static string HashNonce(string nonce) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(nonce)));

    async void VerifyWithServer(string user, string identityToken, string nonce)
    {
        EndAuthorization();
        var text = await LoginCommonHelp.Ask("LoginByAccessToken", new()
        {
            ["account_type"] = (int)LoginType.LoginByApple,
            ["openid"] = user,
            ["id_token"] = identityToken,
            ["access_token"] = "",
            ["nonce"] = nonce,
            ["device_id_md5"] = LoginCommonHelp.device_id_md5,
            ["client_type"] = CorvinCommon.GetClientType,
            ["channel_id"] = $"{UtilityTools.CurChannelId}",
            ["language"] = LanguageLoader.GetSeverDefineLanguageCode(),
            ["area_code"] = LanguageLoader.GetRegion(),
        }).For(this);
        if (Refusal(text) is { } refusal)
        {
            Finish(refusal);
            return;
        }
        var login = CorvinCommon.PlatformInfo;
        (login.AccountType, login.OpenId, login.accessToken, login.idToken) = ((int)LoginType.LoginByApple, user, "", "");
        QLoginController.Inst.HandleRespne(LoginType.LoginByApple, text);
    }

    /// <summary>Null for a reply that lets the user in.</summary>
    static string? Refusal(string text)
    {
        var reply = JsonFields.ReadJson(text);
        return reply.GetJsonResult() switch
        {
            null when text.Length == 0 => StrUtil.GetStr("Apple 授权已完成，但登录服务器连接失败，请稍后重试"),
            0 when new login_account_infos(reply).IsUsable => null,
            0 or null => StrUtil.GetStr("Apple 登录服务器返回的数据不符合登录协议"),
            var code => StrUtil.GetStr("Apple 登录验证失败（{0}）", code),
        };
    }

    void EndAuthorization()
    {
        timeout?.Stop();
        (pendingState, rawNonce) = ("", "");
    }

    void Finish(string? message)
    {
        EndAuthorization();
        QLoginView.instance?.SetLoding(false);
        if (message is not null)
            LoginCommonHelp.LoginTip(message);
    }
}
