using StatisticsHttp;

namespace Mochuan.Client.Login;

/// <summary>The login methods. Each is one request to the login service.</summary>
public sealed partial class QLoginController
{
    /// <summary>The preference by which an installation knows its first start.</summary>
    public const string HasStarted = "isCanAutoLogin";

    const string CodeLoginPage = "LoginBySmsVerificationCode", PasswordLoginPage = "LoginByPassword",
        TokenLoginPage = "LoginByAccessToken", KeptTokenPage = "AutoLogin";

    int attempts;

    /// <summary>The account of the last time, if it was not logged out. The first start after an installation always asks.</summary>
    public static AutoLoginData? LogsInByItself =>
        World.Current.Preferences.GetText(HasStarted).Length > 0 ? AutoLoginHelp.GetAutoLogin() : null;

    public void GuestAutoLogin()
    {
        if (LogsInByItself is { } record)
            LeagcyGuestAutoLogin(record);
        World.Current.Preferences.SetText(HasStarted, "1");
    }

    /// <summary>Logs in with the token that the device has kept.</summary>
    public void LeagcyGuestAutoLogin(AutoLoginData record) => LogIn(
        KeptTokenPage,
        reply => HandleGuestAutoLoginRespne(record.AutoLoginType, reply),
        KeptTokenFields(record.AutoLoginDeviceID, record.AutoLoginUid, record.AutoLoginToken));

    /// <summary>An account without a name or password, which belongs to this device.</summary>
    public void GuestLogin() => LogIn(TokenLoginPage, reply => HandleRespne(LoginType.LoginByGuest, reply), GuestLoginFields());

    /// <summary>Gets the signed-in user a new credential without asking him for anything: guests by their device, others by their token.</summary>
    /// <returns>The service's result, 0 when the credential is there; null when there was no answer.</returns>
    public async Task<int?> LogInAgain()
    {
        var login = CorvinCommon.Inst;
        var json = JsonFields.ReadJson(await (PlayerLoginDataMgr.Inst.LoginType == LoginType.LoginByGuest
            ? LoginCommonHelp.Ask(TokenLoginPage, GuestLoginFields())
            : LoginCommonHelp.Ask(KeptTokenPage, KeptTokenFields(LoginCommonHelp.device_id_md5, $"{login.Uid}", login.Sign))));
        if (json.GetJsonResult() is not 0)
            return json.GetJsonResult();
        // A service that has lost a guest makes a new one.
        if (new LoginReply(0, json).Account is not { IsUsable: true } account || account.uid != login.Uid)
            return LoginErrors.InvalidToken;
        RenewToken(account.token, account.credential);
        return 0;
    }

    /// <summary>Logs in with what an outside account has left in the login context.</summary>
    public void ThirdPartyLogin(LoginType type) =>
        LogInByToken(type, CorvinCommon.PlatformInfo.OpenId, CorvinCommon.PlatformInfo.accessToken, CorvinCommon.PlatformInfo.idToken);

    public void AccountLogin(string name, string password) =>
        LogIn(PasswordLoginPage, reply => HandleRespne(LoginType.LoginByAccount, reply, name), PasswordLoginFields(name, password));

    public void RequestSMSCodeLogin(string nationCode, string phone, string code)
    {
        ReportUserAction(UserActionType.UserActionTypeClickButtonLoginBySms, phone);
        LogIn(CodeLoginPage, reply => HandleRespne(LoginType.LoginBySMSCode, reply, phone), CodeLoginFields(nationCode, phone, code), HttpRequest.RequestType.Get);
    }

    /// <summary>Whether the code proves a number of the signed-in account. Shows its own errors.</summary>
    public Task<bool> ProvePhone(string nationCode, string phone, string code) =>
        Prove("这不是账号绑定的手机号", CodeLoginPage, CodeLoginFields(nationCode, phone, code), HttpRequest.RequestType.Get);

    /// <summary>The same for the password of the signed-in account.</summary>
    public Task<bool> ProvePassword(string password) =>
        Prove("用户名或密码错误", PasswordLoginPage, PasswordLoginFields(UserInfoData.Inst.Self.userName, password), HttpRequest.RequestType.Post);

    /// <param name="refusal">Shown when the login that proves it is that of another account.</param>
    async Task<bool> Prove(string refusal, string page, Dictionary<string, object?> fields, HttpRequest.RequestType type)
    {
        if (Read(await LoginCommonHelp.Ask(page, fields, type)) is not { } reply)
            return false;
        if (reply.Result != 0)
            LoginCommonHelp.DisPlayErrorTip(reply.Result);
        else if (reply.Accounts.Append(reply.Account).FirstOrDefault(account => account.uid == CorvinCommon.Inst.Uid) is not { } own)
            LoginCommonHelp.LoginTip(StrUtil.GetStr(refusal));
        else
        {
            // The proof is a login, which has replaced the token.
            if (own.IsUsable)
                RenewToken(own.token, own.credential);
            return true;
        }
        return false;
    }

    public void RequestVerificationEmailCodeLogin(string email, string code) =>
        LogIn("LoginByEmailVerificationCode", reply => HandleRespne(LoginType.LoginByEmail, reply), new()
        {
            ["device_id_md5"] = LoginCommonHelp.device_id_md5,
            ["client_type"] = CorvinCommon.GetClientType,
            ["email"] = email,
            ["code"] = code,
            ["channel_id"] = $"{UtilityTools.CurChannelId}",
            ["language"] = LanguageLoader.GetSeverDefineLanguageCode(),
            ["area_code"] = LanguageLoader.GetRegion(),
        });

    /// <summary>Has a code sent to the phone. The next one can be had after a minute.</summary>
    public async void RequestGetSMSCode(string nationCode, string phone)
    {
        ReportUserAction(UserActionType.UserActionTypeClickButtonSendSms, phone);
        CodeCountdown.Inst.Start();
        ShowCodeResult(await LoginCommonHelp.Ask("GetSmsVerificationCode", new()
        {
            ["nation_code"] = nationCode,
            ["phone_num"] = phone,
            ["client_type"] = CorvinCommon.GetClientType,
            ["device_id_md5"] = LoginCommonHelp.device_id_md5,
            ["client_version"] = UtilityTools.CurVersion,
            ["channel_id"] = $"{UtilityTools.CurChannelId}",
            ["region"] = LanguageLoader.GetRegion(),
            ["language"] = LanguageLoader.GetSystemLanguageString(),
            ["app_language"] = LanguageLoader.GetDeviceLanguageString(),
            ["apple_store_region"] = LanguageLoader.inst.IAPStoreRegion,
        }));
    }

    public async void RequestEmailVerificationCode(string email)
    {
        CodeCountdown.Inst.Start();
        ShowCodeResult(await LoginCommonHelp.Ask("GetEmailVerificationCode", new() { ["email"] = email }));
    }

    static Dictionary<string, object?> PasswordLoginFields(string name, string password) => new()
    {
        ["device_id_md5"] = LoginCommonHelp.device_id_md5,
        ["client_type"] = CorvinCommon.GetClientType,
        ["password"] = UtilityTools.MD5_32(password),
        ["user_identifier"] = name,
        ["client_version"] = UtilityTools.CurVersion,
        ["channel_id"] = $"{UtilityTools.CurChannelId}",
    };

    static Dictionary<string, object?> CodeLoginFields(string nationCode, string phone, string code) => new()
    {
        ["device_id_md5"] = LoginCommonHelp.device_id_md5,
        ["client_type"] = CorvinCommon.GetClientType,
        ["nation_code"] = nationCode,
        ["phone_num"] = phone,
        ["code"] = code,
        ["channel_id"] = UtilityTools.CurChannelId,
        ["language"] = LanguageLoader.GetSeverDefineLanguageCode(),
        ["area_code"] = LanguageLoader.GetRegion(),
    };

    static void ShowCodeResult(string text)
    {
        var reply = JsonFields.ReadJson(text);
        var code = reply.GetJsonResult();
        if (code is not (0 or LoginErrors.CodeIsSent or LoginErrors.CodesTooOften))
            CodeCountdown.Inst.Stop();
        if (code is { } result)
            LoginCommonHelp.DisPlayErrorTip(result, reply.GetJsonString("result_desc"));
        else
            LoginCommonHelp.LoginTip(StrUtil.GetStr("发送验证码失败"));
    }

    static Dictionary<string, object?> KeptTokenFields(string device, string uid, string token) => new()
    {
        ["device_id_md5"] = device,
        ["client_type"] = CorvinCommon.GetClientType,
        ["uid"] = uid,
        ["token"] = token,
    };

    static Dictionary<string, object?> GuestLoginFields()
    {
        var device = LoginCommonHelp.device_id_md5;
        return TokenLoginFields(LoginType.LoginByGuest, device, UtilityTools.MD5_32(ServiceSettings.Inst.Key("guests") + device));
    }

    void LogInByToken(LoginType type, string openId, string accessToken, string? idToken = null) =>
        LogIn(TokenLoginPage, reply => HandleRespne(type, reply), TokenLoginFields(type, openId, accessToken, idToken));

    static Dictionary<string, object?> TokenLoginFields(LoginType type, string openId, string accessToken, string? idToken = null)
    {
        var fields = new Dictionary<string, object?>
        {
            ["device_id_md5"] = LoginCommonHelp.device_id_md5,
            ["client_type"] = CorvinCommon.GetClientType,
            ["account_type"] = (int)type,
            ["access_token"] = accessToken,
            ["openid"] = openId,
            ["channel_id"] = $"{UtilityTools.CurChannelId}",
            ["language"] = LanguageLoader.GetSeverDefineLanguageCode(),
            ["area_code"] = LanguageLoader.GetRegion(),
        };
        if (idToken is not null)
            fields["id_token"] = idToken;
        return fields;
    }

    /// <summary>Only the reply to the latest attempt is handled.</summary>
    async void LogIn(
        string page, Action<string> handle, Dictionary<string, object?> fields, HttpRequest.RequestType type = HttpRequest.RequestType.Post)
    {
        var attempt = ++attempts;
        QLoginView.instance?.SetLoding(true);
        var reply = await LoginCommonHelp.Ask(page, fields, type);
        if (attempt == attempts)
            handle(reply);
    }
}
