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
        client.Type("PhoneNumber", "青山");
        client.Type("Password", "secret");
        client.Click("LoginButton");
        client.Click("CheckButton");
        client.Click("LoginButton");
        client.Until(() => AutoLoginHelp.GetAccountList().Count == 1);
        client.Restart();
        client.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
    }
}
