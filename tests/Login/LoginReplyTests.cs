using System.Text;
using Avalonia.Input;
using Mochuan.Client.Login;
using Mochuan.Tests.Ui;
using Mochuan.Tests.Web;

namespace Mochuan.Tests.Login;

/// <summary>The login screen before a service that answers what the practice service never would.</summary>
public sealed class LoginReplyTests : IDisposable
{
    const string VersionPage = "/cgi/FetchVersionUpdate";
    const string Passed = """{ "result": 0, "update_type": 0 }""", WrongPassword = """{ "result": 111231 }""";

    readonly string folder = TestFolders.New();
    readonly WebServer web = new();
    TestClient client = null!;

    public void Dispose()
    {
        client.Dispose();
        web.Dispose();
    }

    [AvaloniaTheory]
    [InlineData("<html>Bad Gateway</html>", "请检查网络后重试哦")]
    [InlineData("""{ "uid": 7, "token": "AAAA" }""", "请检查网络后重试哦")]
    [InlineData("""{ "result": 0, "uid": 0, "token": "AAAA" }""", "登录失败，请稍后再试")]
    [InlineData("""{ "result": 0, "uid": 7, "token": "not base 64!" }""", "登录失败，请稍后再试")]
    [InlineData("""{ "result": 111254, "result_desc": "账号已冻结" }""", "账号已冻结")]
    [InlineData("""{ "result": 111250 }""", "请用手机验证码登录")]
    [InlineData("""{ "result": 5 }""", "登录失败： 5")]
    public void A_reply_that_lets_nobody_in_says_so_and_frees_the_form(string reply, string told)
    {
        Start(Passed, reply);
        client.LogIn("青山");
        client.Until(() => client.Shows(told));
        Assert.False(client.Shows("正在登录"));
        Assert.Null(client.In(AutoLoginHelp.GetAutoLogin));
        Assert.Equal(0u, client.In(() => UserInfoData.Inst.Self.uid));
    }

    [AvaloniaTheory]
    [InlineData("""{ "result": 5 }""", "Apple 登录验证失败（5）")]
    [InlineData("""{ "result": 0, "uid": 0, "token": "AAAA" }""", "不符合登录协议")]
    [InlineData("""{ "result": 0, "uid": 4294967295, "token": "AAAA" }""", "绑定手机号")]
    public void Sign_in_with_Apple_needs_its_host_its_own_state_and_the_word_of_the_service(string reply, string told)
    {
        Start(Passed, reply);
        client.Until(() => QLoginView.instance is not null);
        client.In(() => AppleLoginService.Inst.Begin());
        client.Until(() => client.Shows("iOS 13"));

        var host = new AppleHost();
        client.In(() =>
        {
            NativeUtilsWrapper.Inst.Host = host;
            AppleLoginService.Inst.Begin();
            HostCallbacks.Receive("OnAppleAuthorization", """{ "result": 1, "state": "another" }""");
            HostCallbacks.Receive("OnAppleAuthorization", $$"""{ "result": 0, "state": "{{host.State}}", "user": "u", "identityToken": "t" }""");
        });
        client.Until(() => client.Shows(told));
    }

    [AvaloniaTheory]
    [InlineData(111222, "无效的token", false)]
    [InlineData(111238, "一键登录已过期", false)]
    [InlineData(111254, "维护中", true)]
    public void A_refused_token_is_not_tried_at_the_next_start_unless_the_service_is_at_fault(int result, string told, bool isKept)
    {
        Start(Passed, $$"""{ "result": {{result}}, "result_desc": "维护中" }""");
        RestartLoggedIn(LoginType.LoginByAccount);
        client.Until(() => client.Shows(told));
        Assert.Equal(isKept, client.In(AutoLoginHelp.GetAutoLogin) is not null);
    }

    [AvaloniaFact]
    public void A_login_by_itself_does_not_stop_to_ask_for_a_phone_number()
    {
        Start(Passed, """{ "result": 0, "uid": 7, "token": "AAAA" }""");
        RestartLoggedIn(LoginType.LoginByYP);
        client.Until(() => client.In(() => UserInfoData.Inst.Self.uid) == 7);
        Assert.False(client.Shows("绑定手机号"));
    }

    [AvaloniaFact]
    public void A_service_that_was_silent_at_the_start_is_asked_again_when_the_notice_is_closed()
    {
        Start(version: "", login: "{}");
        client.Until(() => client.Shows("请检查网络后重试哦"));
        web.Answer = _ => Encoding.UTF8.GetBytes(Passed);
        client.Press(PhysicalKey.Escape);
        client.Until(() => client.In(() => VersionControlMgr.Inst.HasPassed));
    }

    [AvaloniaTheory]
    [InlineData(UpdateType.Optional)]
    [InlineData(UpdateType.Forced)]
    public void Only_an_optional_update_can_be_put_off_and_none_is_fetched_without_encryption(UpdateType type)
    {
        var address = Convert.ToBase64String("http://files.example/setup"u8);
        Start($$"""{ "result": 0, "update_type": {{type:D}}, "target_version": "9.0", "install_url": "{{address}}" }""", WrongPassword);
        client.Until(() => client.Shows("V9.0"));
        client.Click("UpdateButton");
        Assert.True(client.Shows("暂时没有可用的下载地址"));
        client.Click("sure");

        Assert.Equal(type == UpdateType.Optional, client.FindAll<Button>("NoUpdateButton").Any());
        if (type == UpdateType.Forced)
            return;
        client.Click("NoUpdateButton");
        client.LogIn("青山");
        client.Until(() => client.Shows("用户名或密码错误"));
    }

    [AvaloniaFact]
    public void Nobody_logs_in_between_a_logout_and_what_the_service_says_about_the_version()
    {
        Start(Passed, WrongPassword);
        client.Until(() => client.In(() => VersionControlMgr.Inst.HasPassed));
        using var goOn = new ManualResetEventSlim();
        web.Answer = page =>
        {
            goOn.Wait();
            return Encoding.UTF8.GetBytes(page == VersionPage ? """{ "update_type": 1, "target_version": "9.0" }""" : WrongPassword);
        };
        client.In(() =>
        {
            QLoginController.Inst.LogOut();
            AppRoot.Inst.CheckVersion();
        });
        client.LogIn("青山");
        goOn.Set();
        client.Until(() => client.Shows("V9.0"));
        Assert.DoesNotContain(web.Requests, request => request.Contains("LoginByPassword"));
        client.Click("NoUpdateButton");
        client.LogIn("青山");
        client.Until(() => client.Shows("用户名或密码错误"));
    }

    [AvaloniaFact]
    public void An_update_is_downloaded_again_after_a_failure_and_then_goes_to_the_host()
    {
        var address = Convert.ToBase64String(Encoding.UTF8.GetBytes(web.Address + "/new.apk"));
        Start($$"""{ "result": 0, "update_type": 2, "target_version": "9.0", "install_url": "{{address}}" }""", "{}");
        client.Until(() => client.Shows("V9.0"));
        var host = UsePhone();
        web.Answer = _ => null;
        client.Click("UpdateButton");
        client.Until(() => client.Shows("升级失败"));
        client.Click("sure");

        web.Answer = _ => new byte[512 * 1024];
        client.Click("UpdateButton");
        client.Until(() => client.Shows("您已经下载了最新版本"));
        Assert.True(client.Shows("512.0KB/512.0KB"));
        client.Click("sure");
        Assert.Equal(512 * 1024, new FileInfo(Assert.Single(host.Calls, call => call.StartsWith("InstallApp"))["InstallApp ".Length..]).Length);
    }

    [AvaloniaFact]
    public void A_phone_leaves_the_update_to_its_market_when_the_service_says_so()
    {
        var address = Convert.ToBase64String("https://files.example/new"u8);
        Start($$"""{ "update_type": 2, "target_version": "9.0", "install_type": 1, "appstore_url": "c2hvcA==", "install_url": "{{address}}" }""", "{}");
        client.Until(() => client.Shows("V9.0"));
        var host = UsePhone();
        client.Click("UpdateButton");
        Assert.EndsWith("shop https://files.example/new", Assert.Single(host.Calls));
    }

    [AvaloniaFact]
    public void On_a_phone_the_older_first_screen_leads_to_a_login_by_plug_in()
    {
        Start(Passed, "{}");
        client.Until(() => client.In(() => VersionControlMgr.Inst.HasPassed));
        var host = UsePhone();
        client.In(() => AppRoot.Inst.ShowOnly(SceneType.VersionControlScene));
        client.Until(() => client.Screen == SceneType.LoginScene);
        client.Click("CheckButton");
        client.Click("Parlo");
        client.Click("YP");
        Assert.Equal(["ParloLogin", "YPLogin"], host.Calls.Where(call => call.EndsWith("Login")));

        var answer = client.In(VersionControlMgr.CheckVersionUpdateWithAsyncHttp);
        client.Until(() => answer.IsCompleted);
        Assert.Equal(Passed, answer.Result);
    }

    [AvaloniaFact]
    public void The_platforms_guest_is_registered_once_and_kept_over_a_logout()
    {
        Start(Passed, "{}");
        client.Until(() => client.In(() => VersionControlMgr.Inst.HasPassed));
        web.Answer = _ => """{ "ret": 0, "guestid": "g7", "accessToken": "t" }"""u8.ToArray();
        client.In(LogInAsGuest);
        client.Until(() => client.In(() => CorvinCommon.Inst.H5_OpenID) == "g7");

        client.In(() => QLoginController.Inst.LogOut());
        Assert.Equal(AccountService.LoginStatus.Log_out, client.In(AccountService.QuickLogin));
        client.In(LogInAsGuest);
        Assert.Equal(new("g7", "t", LoginType.LoginByGuest, AccountService.LoginStatus.Log_in), client.In(AccountService.GetLoginInfo));
        client.Until(() => web.Requests.Count(request => request.Contains("/cgi/LoginByAccessToken")) == 2);
        Assert.Single(web.Requests, request => request.Contains("/auth/guest_register"));

        static void LogInAsGuest() => Msgs.Inst.Fire(eEventType.MAC_LOGIN_ACCOUNT, LoginType.LoginByGuest);
    }

    [AvaloniaTheory]
    [InlineData("13820467715", "CodePhoneNumber", "138 2046 7715")]
    [InlineData("a@example.org", "EmailHeader", "a@example.org")]
    public void The_recovery_of_a_password_begins_with_what_was_typed(string typed, string field, string shown)
    {
        Start(Passed, "{}");
        client.Until(() => client.Screen == SceneType.LoginScene);
        client.Click("AccountLoginButton");
        client.Type("PhoneNumber", typed);
        client.Click("ForgotPassButton");
        client.Until(() => client.FindAll<TextBox>(field).Any(box => box.Text == shown));
    }

    RecordingHost UsePhone() => client.In(() => (RecordingHost)(NativeUtilsWrapper.Inst.Host = new RecordingHost()));

    void Start(string version, string login)
    {
        web.Answer = page => Encoding.UTF8.GetBytes(page switch
        {
            VersionPage => version,
            "/cgi/LoginByPassword" or "/cgi/AutoLogin" or "/cgi/LoginByAccessToken" => login,
            _ => "{}",
        });
        web.SetAsService(folder);
        client = new TestClient(folder, folder);
    }

    /// <summary>Restarts the client with an account that was not logged out.</summary>
    void RestartLoggedIn(LoginType type)
    {
        client.Until(() => client.World.Preferences.Has(QLoginController.HasStarted));
        client.In(() => AutoLoginHelp.SetAutoLogin(new AutoLoginData { AutoLoginType = type, AutoLoginUid = "7", AutoLoginToken = "AAAA" }));
        client.Restart();
    }

    sealed class AppleHost : IHost
    {
        public string? State { get; private set; }

        public object? Call(string hostClass, string method, params object[] arguments) =>
            method == "RequestAppleAuthorization" ? (State = (string)arguments[0]) is not null : null;
    }
}
