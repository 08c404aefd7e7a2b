using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Mochuan.Client.App;
using Mochuan.Client.Login;
using Mochuan.Client.Net;
using Mochuan.Client.Util;
using Mochuan.Practice;
using Mochuan.Runtime;

namespace Mochuan.Tests.Login;

public sealed class LoginTests : IAsyncLifetime
{
    readonly string folder = Directory.CreateTempSubdirectory("login").FullName;
    PracticeServer server = null!;

    public async ValueTask InitializeAsync()
    {
        server = new PracticeServer(new Folders(Path.Combine(folder, "service"), folder, PackagedFiles.Open));
        await server.Open();
        server.RunInBackground();
    }

    public async ValueTask DisposeAsync()
    {
        await server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }

    [AvaloniaFact]
    public void A_new_name_comes_in_and_the_second_start_needs_no_click()
    {
        using var client = new TestClient(Path.Combine(folder, "one"), folder);
        Assert.False(client.Find<Button>("LoginButton").IsEnabled);
        LogIn(client);
        client.Until(() => AutoLoginHelp.GetAccountList().Count == 1);
        client.Restart();
        client.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
    }

    [AvaloniaFact]
    public void A_second_device_sends_the_first_one_back_to_the_login_screen()
    {
        using var first = new TestClient(Path.Combine(folder, "one"), folder);
        LogIn(first);
        first.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
        using var second = new TestClient(Path.Combine(folder, "two"), folder);
        LogIn(second);
        second.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);

        first.Until(() => first.Shows("你的账号在另一台移动设备登录"));
        Assert.Equal(SceneType.LoginScene, first.Screen);
        Assert.Equal(ChannelStatus.Connected, second.In(() => ChannelMgr.Inst.Status));
    }

    [AvaloniaFact]
    public void Who_cannot_reach_the_gateway_is_told_and_may_give_up()
    {
        (server.Address with { Gateway = 1 }).Write(folder);
        using var client = new TestClient(Path.Combine(folder, "one"), folder);
        LogIn(client);
        client.Until(() => ChannelMgr.Inst.Status == ChannelStatus.ConnectingLink);
        client.World.Step(400);
        client.Until(() => client.Shows("网络连接超时，请重试"));
        client.Click("cancle");
        client.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Idel);
        Assert.Equal(SceneType.LoginScene, client.Screen);
    }

    static void LogIn(TestClient client)
    {
        client.Type("PhoneNumber", "青山");
        client.Type("Password", "secret");
        client.Click("LoginButton");
        client.Click("CheckButton");
        client.Click("LoginButton");
    }
}
