namespace Mochuan.Client.Login;

/// <summary>The login through an outside account's web page: shows the page, exchanges its code for a token and logs in with that.</summary>
public sealed class SampleWebView : Component
{
    /// <summary>A deployment offers it by naming its client at YP; the practice service has stand-in pages.</summary>
    public static bool IsOffered => ServiceSettings.Inst.IsPractice || ServiceSettings.Inst.Key("ypClient").Length > 0;

    public void StartLogin(LoginType type)
    {
        var login = new WebAuthorization(type);
        // A page in the user's browser could not hand its code back.
        var panel = new IOSUNIWebView(UNIWebView.InReadersLanguage(login.PageAddress), fullScreen: false,
            withoutEngine: () => LoginCommonHelp.LoginTip(StrUtil.GetStr("这台电脑无法显示网页，请用其他方式登录")));
        panel.PageLoaded += page =>
        {
            if (login.CodeOf(page) is { } code)
                SendCGIGet(login.ExchangeAddress(code), type);
        };
        AppUIManager.Inst.OpenFGUIByWindow(panel);
    }

    public async void SendCGIGet(string address, LoginType type)
    {
        // The object comes wrapped in a script call.
        var text = await HttpRequest.Request(HttpRequest.RequestType.Get, address, null).For(this);
        var reply = JsonFields.ReadJson(UNIWebView.GetRemoveSuffixString(text));
        var (openId, token) = (reply.GetJsonString("openid"), reply.GetJsonString("accesstoken"));
        DestroyWebView();
        if (openId.Length == 0 || token.Length == 0)
        {
            LoginCommonHelp.LoginTip(StrUtil.GetStr("登录失败，请稍后再试"));
            return;
        }
        var self = UserInfoData.Inst.Self;
        (self.VSDKNickName, self.VSDKHeaderUrl) = (reply.GetJsonString("nickname"), reply.GetJsonString("headurl"));
        var login = CorvinCommon.PlatformInfo;
        (login.AccountType, login.OpenId, login.accessToken) = ((int)type, openId, token);
        AccountService.SaveAccountInfo(new(openId, token, type));
        AccountService.QuickLogin();
    }

    protected override void OnCreated()
    {
        this.Listen(eEventType.MAC_LOGIN_ACCOUNT_GET_HTTP_AUTH, data => StartLogin((LoginType)data[0]));
        this.Listen(eEventType.MAC_BROWER_STATUS_HIDE, _ => DestroyWebView());
    }

    static void DestroyWebView() => WindowManger.Inst.Find<IOSUNIWebView>()?.Close();
}
