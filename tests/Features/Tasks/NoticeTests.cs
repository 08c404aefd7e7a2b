using System.Xml.Linq;
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Live;
using proto.system_notice;

namespace Mochuan.Tests.Features.Tasks;

public sealed class NoticeTests : ClientTests
{
    [AvaloniaFact]
    public void What_a_player_shares_reaches_the_hall_once_and_as_it_was_typed()
    {
        var (one, other) = (SignIn("青山"), SignIn("白云"));
        Share();
        one.Until(() => one.Shows("分享成功"));
        Share();
        one.Until(() => one.Shows("请勿重复分享"));

        other.Until(() => Lines().Any());
        Assert.DoesNotContain("来战[img]", Assert.Single(Lines()).msg_content);
        other.In(() => Lines().First().Tapped!());
        other.Until(() => other.In(() => WindowManger.Inst.Find<Client.Features.Lad.ChallengeLevelView>() is not null));

        void Share() => one.In(() => SystemNotifyCommand.SendNoticeToLobbyRequest(NoticeLobbyType.NoticeLobbyTypeExerChallenge, "来战[img]x[/img]", ""));
        IEnumerable<ChatInfo> Lines() => other.In(() => ChatHallController.Inst.Lines.Where(line => line.msg_content.Contains("来战")).ToList());
    }

    [AvaloniaFact]
    public void The_messages_of_one_type_are_shown_and_then_count_as_read()
    {
        var client = SignIn("青山");
        var (uid, type) = (client.Uid, (SystemNoticeType)1);
        Server.Context.Notices.Send(uid, type, "系统消息", "已成熟");
        Server.Context.Notices.Send(uid, type + 1, "系统消息", "明天再来");
        client.Until(() => Unread() >= 2);

        client.In(() => SystemNotifyCommand.GetSystemNoticeListRequest((int)type));
        client.Until(() => client.Shows("已成熟") && Unread() == 0);
        Assert.False(client.Shows("明天再来"));

        client.In(() => RemoteConfig.Inst.Take(XElement.Parse("""<Root><Kaiguan><shortmessage isShow="1" /></Kaiguan></Root>""")));
        client.In(() => SystemNoticesData.Inst.SetUnread(2));
        Assert.Equal(0, Unread());

        int Unread() => client.In(() => SystemNoticesData.Inst.TotalUnreadNum);
    }

    [AvaloniaFact]
    public void Messages_that_are_looked_at_count_as_read_though_the_server_has_counted_them_before()
    {
        var client = SignIn("青山");
        Server.Context.Notices.Send(client.Uid, SystemNoticeType.PROP, "系统消息", "已成熟");
        Server.Context.Database.Run($"CREATE TRIGGER counts_late AFTER UPDATE ON notices BEGIN UPDATE notices SET is_read = 0; END");
        client.Until(() => client.FindAll<Border>("ChatButtonTip").Any());
        var asked = 0;
        Server.Gateway.Faults.Loses = (_, id) =>
        {
            asked += id == (int)SYSTEM_NOTICE_MSG_ID.MTID_GET_RECENT_SYSTEM_NOTICE_LIST ? 1 : 0;
            return false;
        };
        client.In(() => FriendView.Show(FriendView.Notices));
        client.Until(() => client.Shows("已成熟") && !client.FindAll<Border>("NoticeTip").Any());
        Clock.Jump(1);
        var settled = asked;
        Clock.Jump(1);
        Assert.Equal(settled, asked);
    }

    [AvaloniaFact]
    public void A_message_of_the_system_is_an_alert_or_a_toast_or_nothing()
    {
        var client = SignIn("青山");
        foreach (var (type, isShown) in new (int?, bool)[] { (2, false), (1, true), (null, true) })
        {
            var body = NetMessage.EncodeProto(new SystemMessageNotify { type = type, message = $"维护通知{type}。" });
            client.In(() => SystemNotifyService.SystemNotifyServiceProcess(0, (int)SYSTEM_NOTICE_MSG_ID.MTID_SYSTEM_MESSAGE_NOTIFY, body));
            client.Tick();
            Assert.Equal(isShown, client.Shows($"维护通知{type}。"));
            Assert.Equal(type is null, client.In(() => WindowManger.Inst.Find<Client.Ui.Dialogs.NewAlert>()) is not null);
        }
    }

    [AvaloniaFact]
    public void The_notice_of_a_subscribed_game_leads_into_its_room()
    {
        var client = SignIn("青山");
        var (begins, game) = Server.Context.Exhibitions.After(Server.Context.Now.AddMinutes(1), TimeSpan.FromHours(3)).First();
        var isSubscribed = false;
        client.In(Subscribe);
        client.Until(() => isSubscribed);

        Server.World.Now = begins.AddSeconds(1);
        client.Until(() => client.Shows("你订阅的陪练示范局开始了"));
        client.Press(Avalonia.Input.PhysicalKey.Enter);
        client.Until(() => client.In(() => BroadcastCommand.Inst.CurBrocastRoomKey.create_time == begins.ToUnixTimeSeconds() && LivePage.Instance is not null));
        client.Until(() => !client.Shows("处理中"));
        Assert.False(client.Shows("处理超时或房间已关闭"));

        async void Subscribe() =>
            isSubscribed = await MainPageService.Inst.SubscribeLiveRequest(UserSession.Current, $"{game.Id}@{begins.ToUnixTimeSeconds()}") is { Reply: not null };
    }
}
