using Avalonia;
using Avalonia.Input;
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Live;
using Mochuan.Tests.Practice;

namespace Mochuan.Tests.Features.Chat;

public sealed class HallTests : ClientTests
{
    [AvaloniaFact]
    public void Everybody_reads_a_line_once_as_harmless_text()
    {
        var (one, other) = (EnterHall("青山"), EnterHall("白云"));
        Say(one, "[b]你好[/b]\u200B!");
        Clock.Until(() => Lines(one) is ["青山：[b]你好[/b] !"] && Lines(other) is ["青山：[b]你好[/b] !"]);
        Say(one, "再说一句");
        one.Until(() => one.Shows("发言过快") && one.Find<TextBox>("ChatInputText").Text == "再说一句");

        other.In(() => ChatHallController.Inst.SendMessage(new string('长', 10_000)));
        one.Until(() => Lines(one) is [_, { Length: < 70 }]);
        one.ClickAt(one.Find<TextBlock>("Text"), new Point(20, 20));
        one.Until(() => one.FindAll<Button>("followBtn").Any());
    }

    [AvaloniaFact]
    public void A_line_that_comes_through_late_is_not_offered_again_and_the_next_still_waits()
    {
        var client = EnterHall("青山");
        var faults = Server.Context.ChatLink.Faults;
        faults.Delay = () => 8;
        Say(client, "先说");
        client.Until(() => Field() == "先说");
        client.Until(() => Lines(client) is ["青山：先说"] && Field() == "");

        var replies = 0;
        faults.Loses = (_, message) => message == (int)LegacyQivwq.MsgTypeID.MTID_SC_SEND_DATA_RESPOND && ++replies > 1;
        Say(client, "再说");
        client.Until(() => replies == 1);
        Clock.Jump(3);
        Say(client, "后说");
        client.Until(() => Lines(client) is [_, "青山：再说"] && Field() == "");
        client.Until(() => Field() == "后说");

        string? Field() => client.Find<TextBox>("ChatInputText").Text;
    }

    [AvaloniaFact]
    public void Who_is_blocked_is_neither_heard_nor_met()
    {
        var (one, other) = (EnterHall("青山"), EnterHall("白云"));
        Say(other, "看我的");
        Clock.Until(() => Lines(one).Count == 1 && Lines(other).Count == 1);
        one.In(() => FriendSvrCommand.SetBlocked(other.Uid, blocks: true));
        one.Until(() => one.Shows("已屏蔽此人") && Lines(one).Count == 0);
        Clock.Jump(2.1);
        Say(other, "还在吗");
        other.Until(() => Lines(other).Count == 2);

        foreach (var client in (TestClient[])[one, other])
            client.In(() => Mochuan.Client.Features.Play.GameSvrMgrService.Inst.Match(GameFields.Friendly));
        one.PassUntil(() => Server.Games.Find(one.Uid) is not null && Server.Games.Find(other.Uid) is not null);
        Assert.Equal(2, Server.Games.Rooms.Count);
        Assert.Empty(one.In(() => ChatHallController.Inst.Lines));
    }

    [AvaloniaFact]
    public void A_guest_is_asked_to_bind_a_phone_and_keeps_the_line()
    {
        var guest = OpenAsGuest("one");
        guest.Click("ChatButton");
        Say(guest, "你好");
        Assert.Equal("你好", guest.Find<TextBox>("ChatInputText").Text);
        guest.Click("sure");
        Assert.True(guest.In(() => WindowManger.Inst.Top is Mochuan.Client.Login.BindingPhoneView));
    }

    [AvaloniaFact]
    public void A_red_packet_is_shared_out_whole_among_those_who_are_fast_enough()
    {
        TestClient[] clients = [EnterHall("青山"), SignIn("白云"), SignIn("红叶")];
        Clock.Until(() => Server.Context.TransitLink.People == 3);
        var sender = clients[0];
        SendPacket(sender, "20000", "2");
        sender.Until(() => sender.Shows("墨币不足"));
        sender.Type("amount", "1001");
        sender.Click("SendBtn");
        foreach (var client in clients[1..])
        {
            client.Until(() => client.FindAll<Button>("RedPacketBanner").Any());
            client.Click("RedPacketBanner");
        }
        OpenLine(sender);
        Clock.Until(() => clients.All(client => client.FindAll<Button>("GrabBtn").Any()));
        foreach (var client in clients)
            client.In(() => client.Find<Button>("GrabBtn").RaiseEvent(new(Button.ClickEvent)));

        Clock.Until(() => clients.All(client => client.Shows("共1,001墨币")));
        Assert.Single(clients, client => client.Shows("手慢了"));
        Assert.Equal(30_000, clients.Sum(Coins));
    }

    [AvaloniaFact]
    public void A_red_packet_waits_in_the_hall_for_whoever_comes_later_though_the_service_has_ended()
    {
        var sender = EnterHall("青山");
        SendPacket(sender, "900", "3");
        sender.Until(() => Lines(sender).Count == 1);
        Service.Restart();
        var late = EnterHall("白云");
        OpenLine(late);
        late.Until(() => late.FindAll<Button>("GrabBtn").Any());
        late.Click("GrabBtn");
        late.Until(() => late.Shows("已领取1/3个"));
        Clock.Until(() => Server.Context.TransitLink.Find(sender.Uid) is not null);
        Clock.Jump(1);
        Assert.Single(Lines(sender));
    }

    [AvaloniaFact]
    public void What_nobody_has_grabbed_comes_back_after_a_day_with_a_system_message()
    {
        var client = EnterHall("青山");
        client.Click("sendRedPacket");
        client.Click(client.Find<Panel>("split").Children[1]);
        client.Click("closeBtn");
        SendPacket(client, "900", "3");
        OpenLine(client);
        client.Until(() => client.FindAll<Button>("GrabBtn").Any());
        client.Click("GrabBtn");
        client.Until(() => client.Shows("已领取1/3个"));
        client.Click("CloseButton");
        Assert.Equal(9_400, Coins(client));

        Service.PassDays(1.1);
        Server.World.Step(40 * 61);
        client.Until(() => client.FindAll<Border>("NoticesTip").Any());
        Assert.Equal(10_000, Coins(client));
        client.Click("NoticesBtn");
        client.Until(() => client.Shows("剩余的600墨币已退回") && SystemNoticesData.Inst.TotalUnreadNum == 0);
    }

    [AvaloniaFact]
    public void The_ready_made_greeting_is_accepted_in_every_language()
    {
        var client = EnterHall("青山");
        foreach (var language in Enum.GetValues<UILanguage>())
        {
            client.In(() => client.World.Preferences.SetText(LanguageLoader.Preference, $"{language:D}"));
            var before = Coins(client);
            SendPacket(client, "100", "1");
            client.Until(() => Coins(client) == before - 100 && !client.FindAll<Button>("SendBtn").Any());
        }
    }

    [AvaloniaFact]
    public void A_packet_sent_in_a_live_room_is_grabbed_from_its_chat()
    {
        var client = SignIn("青山");
        client.Until(() => Server.Gateway.People == 1);
        Server.Context.Wallet.Give(client.Uid, Asset.Coins, 1_000_000, "test");
        var room = Server.Context.Broadcasts.House.First().Key;
        client.In(() => BroadcastCommand.Inst.JumpToLive(room));
        client.Until(() => client.Screen == SceneType.GrandstandScene && client.FindAll<RadioButton>("TabChat").Any());
        client.Click("TabChat");
        SendPacket(client, "1000000", "9");
        Assert.True(client.Shows("超出范围"));
        client.Type("count", "10");
        client.Click("SendBtn");
        OpenLine(client);
        client.Until(() => client.FindAll<Button>("GrabBtn").Any());
        client.Click("GrabBtn");
        client.Until(() => client.Shows("已领取1/10个"));
    }

    TestClient EnterHall(string name)
    {
        var client = Open(name);
        // The banner of a packet comes by the clock, over the button that leads to the hall.
        client.In(() => XmlSetting.Inst.RedPacketBroadcast = false);
        client.LogIn(name);
        client.Until(() => client.Screen == SceneType.MainScene && Server.Context.ChatLink.Find(client.Uid) is not null);
        var before = Server.Context.ChatLink.Find(client.Uid);
        client.Click("ChatButton");
        client.Until(() => Server.Context.ChatLink.Find(client.Uid) is { } anew && anew != before);
        return client;
    }

    static void Say(TestClient client, string text)
    {
        client.Type("ChatInputText", text);
        client.Press(PhysicalKey.Enter);
    }

    static void SendPacket(TestClient client, string coins, string shares)
    {
        client.Click("sendRedPacket");
        Assert.True(client.Find<TextBox>("amount").IsFocused);
        client.Type("amount", coins);
        client.Type("count", shares);
        client.Click("SendBtn");
    }

    static void OpenLine(TestClient client)
    {
        client.Until(() => Lines(client) is [.., var last] && last.Contains("恭喜发财") && !client.FindAll<Button>("SendBtn").Any());
        client.ClickAt(client.Find<TextBlock>("Text"), new Point(220, 20));
    }

    long Coins(TestClient client) => Server.Context.Wallet.Balance(client.Uid, Asset.Coins);

    static List<string> Lines(TestClient client) => [.. client.FindAll<TextBlock>("Text").Select(line => line.Inlines?.Text ?? "")];
}
