using System.Text;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Mochuan.Client.App;
using Mochuan.Client.Login;
using Mochuan.Client.Ui;
using Mochuan.Tests.Web;

namespace Mochuan.Tests.Login;

/// <summary>The login screen before a service that answers what the practice service never would.</summary>
public sealed class LoginReplyTests : IDisposable
{
    const string Passed = """{ "result": 0, "update_type": 0 }""";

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
        using (client.World.Enter())
            AutoLoginHelp.SetAutoLogin(new AutoLoginData { AutoLoginType = LoginType.LoginByAccount, AutoLoginUid = "7", AutoLoginToken = "AAAA" });
        client.Restart();
        client.Until(() => client.Shows(told));
        Assert.Equal(isKept, client.In(AutoLoginHelp.GetAutoLogin) is not null);
    }

    [AvaloniaTheory]
    [InlineData(UpdateType.Optional)]
    [InlineData(UpdateType.Forced)]
    public void Only_an_optional_update_can_be_put_off_and_none_is_fetched_without_encryption(UpdateType type)
    {
        var address = Convert.ToBase64String("http://files.example/setup"u8);
        Start($$"""{ "result": 0, "update_type": {{type:D}}, "target_version": "9.0", "install_url": "{{address}}" }""", """{ "result": 111231 }""");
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

    void Start(string version, string login)
    {
        web.Answer = page => Encoding.UTF8.GetBytes(page switch
        {
            "/cgi/FetchVersionUpdate" => version,
            "/cgi/LoginByPassword" or "/cgi/AutoLogin" or "/cgi/LoginByAccessToken" => login,
            _ => "{}",
        });
        web.SetAsService(folder);
        client = new TestClient(folder, folder);
    }

    sealed class AppleHost : IHost
    {
        public string? State { get; private set; }

        public object? Call(string hostClass, string method, params object[] arguments) =>
            method == "RequestAppleAuthorization" ? (State = (string)arguments[0]) is not null : null;
    }
}
