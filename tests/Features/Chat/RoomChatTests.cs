using Avalonia.Input;
using Mochuan.Client.Features.Chat;
using Mochuan.Client.Features.Play;
using Mochuan.Tests.Practice;

namespace Mochuan.Tests.Features.Chat;

/// <summary>Two clients in one game, who talk.</summary>
public sealed class RoomChatTests : ClientTests
{
    TestClient one = null!, other = null!;

    [AvaloniaFact]
    public void Opponents_talk_until_one_has_heard_enough()
    {
        BeginGame();
        one.Type("ChatInputText", "您好 ");
        one.Click("EmojiBtn");
        one.Click(one.Find<ItemsControl>("EmojiQivList").ContainerFromIndex(0)!);
        one.Press(PhysicalKey.Enter);
        Clock.Until(() => Lines(other).Contains("甲甲：您好 [img]ui://Chat/emoji-smile[/img]"));
        Clock.Until(() => Lines(one).Contains("甲甲：您好 [img]ui://Chat/emoji-smile[/img]"));

        // The first line is taken, and the second comes too soon after it.
        Clock.Jump(1);
        one.Type("ChatInputText", "二");
        one.In(() => IOSChatHallController.Inst.SendMessage("一"));
        one.Press(PhysicalKey.Enter);
        one.Until(() => one.Shows("发言过快") && one.Find<TextBox>("ChatInputText").Text == "二");

        ClickBlock();
        Say(other, 0, "乙乙：请多指教");
        Say(one, 1, "甲甲：谢谢指教");
        Assert.DoesNotContain("乙乙：请多指教", Lines(one));

        ClickBlock();
        Say(other, 2, "乙乙：好棋");
        Clock.Until(() => Lines(one).Contains("乙乙：好棋"));

        CutLine(one);
        Say(other, 3, "乙乙：下得真好");
        Clock.Until(() => Lines(one).Contains("乙乙：下得真好"));

        one.Click("ChatInputText");
        one.Press(PhysicalKey.Escape);
        Assert.False(one.Shows("确定投子认输"));

        void ClickBlock()
        {
            one.Click("MoreBtn");
            one.Click("BlockChatBtn");
        }
    }

    [AvaloniaFact]
    public void What_was_said_comes_back_with_the_game_and_the_greeting_does_not()
    {
        BeginGame();
        Say(one, 0, "甲甲：请多指教");
        Clock.Until(() => Lines(other).Contains("甲甲：请多指教"));
        one.In(Mochuan.Client.Login.QLoginController.Inst.LogOut);
        Service.Restart();
        one = Open("another device");
        one.LogIn("甲甲");
        Clock.Until(() => Lines(one).Contains("甲甲：请多指教") && other.In(() => ChannelMgr.Inst.Status) == ChannelStatus.Connected);
        Clock.Jump(3);
        foreach (var (client, greetings) in new[] { (one, 0), (other, 1) })
            Assert.Equal((greetings, 1), (Greetings(client), Lines(client).Count(line => line == "甲甲：请多指教")));
    }

    [AvaloniaFact]
    public void A_link_to_an_outside_site_asks_first()
    {
        BeginGame();
        var link = ChatInfo.OfSystem($"[url=https://elsewhere.example/rules]{new string('规', 18)}[/url]");
        one.In(() => IOSChatHallController.Inst.SettleHallDetailInfoData(link));
        one.Tick();
        one.Click(one.Find<ItemsControl>("HallList").ContainerFromIndex(Lines(one).Count - 1)!);
        Assert.True(one.Shows("即将打开外部网站 elsewhere.example"));
    }

    void BeginGame()
    {
        one = Enter("甲甲");
        other = Enter("乙乙");
        foreach (var client in (TestClient[])[one, other])
            client.In(() => GameSvrMgrService.Inst.Match(GameFields.Friendly));
        Clock.Until(() => Greetings(one) > 0 && Greetings(other) > 0);
    }

    TestClient Enter(string name)
    {
        var client = Open(name);
        client.LogIn(name);
        client.Until(() => client.Screen == SceneType.MainScene && ChannelMgr.Inst.Status == ChannelStatus.Connected);
        return client;
    }

    /// <summary>The client connects again by itself and comes back into the room.</summary>
    void CutLine(TestClient client)
    {
        var isBack = false;
        Server.Gateway.Faults.Loses = (server, id) =>
        {
            isBack |= (server, id) == (ServerType.CHAT_SVR, (int)proto.chat.BroadCastSvrMgrMessageID.ENTER_ROOM);
            return false;
        };
        Server.Gateway.Find(client.Uid)!.Drop();
        Clock.Until(() => isBack);
    }

    static int Greetings(TestClient client) => Lines(client).Count(line => line.StartsWith("系统消息", StringComparison.Ordinal));

    /// <summary>Clicks a phrase, after the pause that the service demands between two lines.</summary>
    void Say(TestClient client, int phrase, string line)
    {
        Clock.Jump(1.1);
        client.Click("MenuBtn");
        client.Click(client.Find<ItemsControl>("PhraseList").ContainerFromIndex(phrase)!);
        Clock.Until(() => Lines(client).Contains(line), line);
    }

    static List<string> Lines(TestClient client) =>
        client.In(() => IOSChatHallController.Inst.Lines.Select(line => $"{line.m_chatPlayerInfo.szNick}：{line.msg_content}").ToList());
}
