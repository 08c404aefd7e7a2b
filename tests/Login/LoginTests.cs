using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Mochuan.Client.App;
using Mochuan.Client.Login;
using Mochuan.Client.Net;
using Mochuan.Practice;
using Mochuan.Runtime;

namespace Mochuan.Tests.Login;

public sealed class LoginTests : ClientTests
{
    [AvaloniaFact]
    public void Names_and_guests_come_in_and_out_and_only_names_come_back_by_themselves()
    {
        var client = Open("one");
        Assert.False(client.Find<Button>("LoginButton").IsEnabled);
        Fill("青山", "secret");
        Assert.True(client.Shows("请阅读并勾选下方的协议"));
        client.Click("CheckButton");
        client.Click("LoginButton");
        client.Until(() => AutoLoginHelp.GetAccountList().Count == 1);
        Assert.DoesNotContain("secret", File.ReadAllText(Path.Combine(Folder, "one", "preferences.json")));
        SeeLists();

        LogOut(client);
        client.Click("AccountLoginButton");
        Fill("青山", "guess");
        client.Until(() => client.Shows("用户名或密码错误"));

        client.Click("Guest");
        client.Until(IsIn);
        Assert.StartsWith("游客", client.In(() => UserInfoData.Inst.Self.userName));
        client.Restart();
        Assert.True(client.Find<Button>("LoginButton").IsEnabled);

        client.Click("LoginButton");
        client.Until(IsIn);
        client.Restart();
        client.Until(IsIn);
        Assert.Equal("青山", client.In(() => UserInfoData.Inst.Self.userName));

        void Fill(string name, string password)
        {
            client.Type("PhoneNumber", name);
            client.Type("Password", password);
            client.Click("LoginButton");
        }

        // Games, players and news come from the service; a banner follows the games.
        void SeeLists()
        {
            client.Until(() => client.Shows("陪练示范局") && client.Shows($"{Server.Rooms.HouseSeats + 1}人在线"));
            client.Until(() => client.Find<Carousel>("hotSlideShowList").ItemCount == 4);
            foreach (var (tab, text) in new[] { (1, "陪练·青石"), (2, "已结束"), (3, "练习服务已就绪") })
            {
                client.Click(client.Find<StackPanel>("Tabs").Children[tab]);
                client.Until(() => client.Shows(text), text);
            }
        }
    }

    [AvaloniaFact]
    public void A_phone_number_comes_in_by_a_code_and_its_new_account_chooses_a_name()
    {
        var client = Open("two");
        client.Click("CodeLoginButton");
        Assert.True(client.Find<TextBox>("CodePhoneNumber").IsFocused);
        client.Click("CheckButton");
        client.Type("CodePhoneNumber", "13820467715");
        Assert.Equal("138 2046 7715", client.Find<TextBox>("CodePhoneNumber").Text);
        client.Click("CodeGetButton");
        client.Until(() => client.Shows("59s 后重新获取"));
        client.Type("CodePassword", "604927");
        client.Click("LoginButton");

        client.Until(() => client.Shows("起个棋名"));
        client.Type("nicknameinputfield", "黑<石");
        client.Click("randombtn");
        client.Until(() => client.Shows("昵称可用√"));
        client.Type("nicknameinputfield", "黑石");
        client.Click("confirmbtn");
        client.Until(() => AutoLoginHelp.GetAccountList().Any(account => account.AutoLoginNickName == "黑石"));
    }

    [AvaloniaFact]
    public void Whoever_owns_the_phone_number_gets_new_passwords_and_chooses_among_the_accounts_behind_it()
    {
        const string phone = "13820467715";
        var client = Open("one");
        client.Click("CheckButton");
        foreach (var name in new[] { "青山", "白石" })
        {
            client.Click("AccountLoginButton");
            client.Type("PhoneNumber", name);
            client.Type("Password", "secret");
            client.Click("LoginButton");
            client.Until(() => IsIn() && UserAccountHelp.GetAccountList().Any(saved => saved.AccountName == name));
            client.In(() => Entrances.Open.Settings());
            client.Click("goChangemima");
            Prove();
            client.Type("NewPassWord", "short");
            client.Click("SaveLoginButton");
            Assert.True(client.Shows("新密码需要6-15位"));
            client.Type("NewPassWord", "changed");
            client.Type("Password2", "chnaged");
            client.Click("SaveLoginButton");
            Assert.True(client.Shows("两次密码不一致"));
            client.Type("Password2", "changed");
            client.Click("SaveLoginButton");
            // The toast of the first account may still stand.
            client.Until(() => client.Shows("密码已修改") && !client.FindAll<Button>("SaveLoginButton").Any());
            LogOut(client);
        }

        client.Click("CodeLoginButton");
        Prove();
        client.Click("LoginButton");
        client.Until(() => client.Shows("请选择账号"));
        client.Click(client.FindAll<RadioButton>("UserSelectButton").First(row => row.Tag is SelectUserAccountView.Entry { Account.AutoLoginNickName: "白石" }));
        client.Click("OkButton");
        client.Until(() => IsIn() && UserInfoData.Inst.Self.userName == "白石");
        LogOut(client);

        client.Click("AccountLoginButton");
        client.Click("ShowUserList");
        client.Click(client.FindAll<RadioButton>("UserSelectButton").First(row => row.Tag is "青山"));
        Assert.Equal("青山", client.FindAll<TextBox>("PhoneNumber").Single().Text);

        client.Click("ForgotPassButton");
        Prove();
        client.Type("NewPassWord", "forgotten");
        client.Click("SaveLoginButton");
        client.Until(IsIn);

        void Prove()
        {
            client.Type("CodePhoneNumber", phone);
            client.Type("CodePassword", "604927");
        }
    }

    [AvaloniaFact]
    public void A_second_device_sends_the_first_one_back_to_the_login_screen()
    {
        var first = Open("one");
        first.LogIn("青山");
        first.Until(() => AutoLoginHelp.GetAccountList().Count == 1);
        var second = Open("two");
        second.LogIn("青山");
        second.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);

        first.Until(() => first.Shows("你的账号在另一台移动设备登录"));
        Assert.Equal(SceneType.LoginScene, first.Screen);
        Assert.Equal(ChannelStatus.Connected, second.In(() => ChannelMgr.Inst.Status));

        first.Click("sure");
        first.Click("LoginButton");
        first.Until(() => first.Shows("一键登录已过期"));
    }

    [AvaloniaFact]
    public void Who_cannot_reach_the_gateway_is_told_and_may_give_up()
    {
        (Server.Address with { Gateway = 1 }).Write(Folder);
        var client = Open("one");
        client.LogIn("青山");
        client.Until(() => ChannelMgr.Inst.Status == ChannelStatus.ConnectingLink);
        client.World.Step(400);
        client.Until(() => client.Shows("网络连接超时，请重试"));
        client.Click("cancle");
        client.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Idel);
        Assert.Equal(SceneType.LoginScene, client.Screen);
    }

    static void LogOut(TestClient client)
    {
        if (client.In(() => !AppUIManager.Inst.HasPanel))
            client.In(() => Entrances.Open.Settings());
        client.Click("SwitchAccountBtn");
        client.Click("sure");
        client.Until(() => QLoginView.instance != null);
        Assert.False(client.In(IsIn));
    }

    static bool IsIn() => SceneMgr.Inst.CurSceneName == SceneType.MainScene;
}
