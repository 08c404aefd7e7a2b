using Mochuan.Client.Login;
using Mochuan.Practice.Gateway;
using proto.online_push;
using QGW;

namespace Mochuan.Tests.Login;

/// <summary>What a player sees when the service sends a notice or ends the session.</summary>
public sealed class SessionEndTests : ClientTests
{
    const int KickOut = 100, KickOutPlayer = 2001;

    [AvaloniaTheory]
    [InlineData(KickOut, 2, null, "你的账号在另一台移动设备登录,已被迫下线(2).")]
    [InlineData(KickOut, 51008, null, "由于违反游戏相关规定，您已被网管踢出。")]
    [InlineData(KickOut, 51008, "言语不当", "言语不当")]
    [InlineData(KickOutPlayer, 0, "言语不当", "你已被踢出,踢出原因：言语不当")]
    public void A_notice_right_ahead_of_the_close_is_shown_and_nothing_reconnects(int messageId, int code, string? reason, string text)
    {
        var client = OpenAsGuest("one");

        AtGateway(client, session =>
        {
            session.Send(ServerType.SVR_TYPE_QGW, messageId, Notice(session.Handle, code, reason));
            session.CloseAfterSending();
        });

        client.Until(() => client.Shows(text));
        Assert.Equal(SceneType.LoginScene, client.Screen);
        client.World.Step(400);
        Assert.Equal(ChannelStatus.Idel, client.In(() => ChannelMgr.Inst.Status));
    }

    [AvaloniaFact]
    public void Notices_for_other_connections_change_nothing_and_an_alert_does_what_was_said_with_it()
    {
        var client = OpenAsGuest("one");

        AtGateway(client, session =>
        {
            session.Send(ServerType.SVR_TYPE_QGW, KickOut, Notice(session.Handle + 1, 2));
            session.Send(ServerType.SVR_TYPE_QGW, KickOut, Notice(session.Handle, 0));
            Push(session, DialogType.DialogType_Model, 0, "今晚维护", ActionType.ActionType_None);
            Push(session, DialogType.DialogType_Model, 5, "即将开始", ActionType.ActionType_LogOut);
        });
        client.Until(() => client.Shows("即将开始"));
        client.Click("sure");
        Assert.False(client.Shows("今晚维护"));
        Assert.Equal(SceneType.MainScene, client.Screen);

        AtGateway(client, session =>
        {
            Push(session, DialogType.DialogType_Model, 0, "请重新登录", ActionType.ActionType_LogOut);
            Push(session, DialogType.DialogType_Modeless, 0, "谢谢", ActionType.ActionType_None);
        });
        client.Until(() => client.Shows("谢谢"));
        client.Click("sure");
        Assert.Equal(SceneType.LoginScene, client.Screen);
    }

    [AvaloniaFact]
    public void A_token_that_the_gateway_refuses_leads_back_to_the_login_screen()
    {
        Server.Gateway.Identify = _ => 0;
        var client = Open("one");

        client.LogIn("青山");

        client.PassUntil(() => client.Shows("登录已失效，请重新登录"));
        Assert.Equal(SceneType.LoginScene, client.Screen);
        Assert.Equal(ChannelStatus.Idel, client.In(() => ChannelMgr.Inst.Status));
    }

    /// <summary>As by a login from elsewhere while the line is down, by a login whose answer is lost, or by a service that goes on with an older copy.</summary>
    [AvaloniaTheory]
    [InlineData(true, false, null)]
    [InlineData(false, false, "你的账号在另一台移动设备登录")]
    [InlineData(true, true, "登录已失效，请重新登录")]
    [InlineData(false, true, "登录已失效，请重新登录")]
    public void Whoever_comes_back_with_a_token_that_no_longer_holds_gets_a_new_one_or_is_told_to_log_in(bool isGuest, bool isForgotten, string? told)
    {
        var client = isGuest ? OpenAsGuest("one") : SignIn("青山");
        client.In(() => Entrances.Open.Settings());
        // On a slow line the gateway still refuses the old token when the new one is there already.
        (Server.Context.Web.Faults.Delay, Server.Gateway.Faults.Delay) = (() => 7, () => 3.5);
        AtGateway(client, session =>
        {
            var account = Server.Context.Accounts[session.Uid];
            if (isForgotten)
                (account.Login, account.Token) = ("forgotten", "");
            else
                Server.Context.Accounts.NewToken(account, "another device");
            session.Drop();
        });
        client.Until(() => ChannelMgr.Inst.Status != ChannelStatus.Connected);

        client.PassUntil(() => told is null ? ChannelMgr.Inst.Status == ChannelStatus.Connected : client.Shows(told));
        Assert.Equal(told is null ? SceneType.MainScene : SceneType.LoginScene, client.Screen);
        Assert.Equal(told is null, client.FindAll<Button>("SwitchAccountBtn").Any());
    }

    [AvaloniaFact]
    public void A_link_that_was_lost_before_a_logout_is_no_matter_of_the_next_login()
    {
        var client = SignIn("青山");
        client.Until(() => AutoLoginHelp.GetAccountList().Count == 1);
        (Server.Address with { Gateway = 1 }).Write(Folder);
        AtGateway(client, session => session.Drop());
        client.Until(() => ChannelMgr.Inst.Status != ChannelStatus.Connected);
        client.In(QLoginController.Inst.LogOut);
        Server.Address.Write(Folder);
        client.Click("LoginButton");
        client.Until(() => ChannelMgr.Inst.Status == ChannelStatus.Connected);
        var since = client.World.Time;
        client.PassUntil(() => client.World.Time > since + 31);
        Assert.False(client.Shows("重连失败"));
    }

    static KickOutNotify Notice(long handle, int code, string? reason = null) =>
        new() { op_code = code, reason_phrase = reason, qgw_handle = handle, qgw_server_type = ServerType.SVR_TYPE_QGW, qgw_server_id = 1 };

    static void Push(Session to, DialogType type, int seconds, string text, ActionType action) => to.Send(
        ServerType.SVR_TYPE_ONLINE_PUSH_SVR,
        (int)proto.online_push.ClientMessageID.DIALOG_MESSAGE_NOTIFY,
        new DialogMessageNotify { type = type, duration_s = seconds, msg = text, closed_act = { action } });

    /// <summary>Acts on the client's connection, in the service's next frame.</summary>
    void AtGateway(TestClient client, Action<Session> act)
    {
        var uid = client.In(() => UserInfoData.Inst.Self.uid);
        Server.World.Post(() => act(Server.Gateway.Find(uid)!));
    }
}
