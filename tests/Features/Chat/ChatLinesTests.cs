/*
 * Feeds chat, system and award messages to the client's chat code and checks the lines and the
 * input field that result. Most tests call Open for a room's chat panel in a real window, send
 * messages with Hear or Receive, and read the lines back with Shown. The controllers are shared
 * singletons, so Open enters the room anew before it builds the panel. Timeouts come from ticking
 * the world by hand, and layout from running the dispatcher's waiting jobs.
 */
using Avalonia.Threading;
using Avalonia.VisualTree;
using Mochuan.Client.Features.Chat;
using proto.chat;
using proto.system_notice;
using ProtoBuf;
using ChatInfo = proto.chat.ChatInfo;

namespace Mochuan.Tests.Features.Chat;

/// <summary>What the chat area shows of the messages that come in.</summary>
public sealed class ChatLinesTests
{
    /// <summary>
    /// Several kinds of markup and a closing backslash, which must come out as plain characters.
    /// </summary>
    const string Tags = @"[b][color=red][size=99][url=http://a][img]ui://CommonRes/P1[/img]<a href='http://a'>\";

    readonly RoomKey room = new() { server_type = 31000, server_id = 1, room_id = 5, create_time = 9 };

    /// <summary>
    /// Names are cut after 20 characters and texts after 60. In the second line the direction mark
    /// and the line break each become a space, so 20 groups of three characters fill the 60. The
    /// system's text is not cut.
    /// </summary>
    [AvaloniaFact]
    public void Texts_of_others_show_as_they_are_written_and_on_one_line_of_some_length()
    {
        var panel = Open();
        Hear(new ChatInfo { sender_uid = 7, local_name = Tags, content = Tags });
        Hear(new ChatInfo { sender_uid = 7, local_name = "长", content = string.Concat(Enumerable.Repeat("\u202E\n长", 1000)) });
        Receive(BroadCastSvrMgrMessageID.SYSTEM_NOTIFY, new SystemNotify { room_key = room, content = Tags });

        Assert.Equal(
            [$"{Tags[..20]}…：{Tags[..60]}…", "长：" + string.Concat(Enumerable.Repeat("  长", 20)) + "…", "系统消息：" + Tags],
            Shown(panel));
    }

    [AvaloniaFact]
    public void Only_lines_of_the_open_room_show_and_announcements()
    {
        var panel = Open();
        // Differs from the open room in create_time alone, and that is enough to make it another
        // room.
        Hear(new ChatInfo { content = "别处" }, new() { server_type = 31000, server_id = 1, room_id = 5, create_time = 8 });
        Hear(new ChatInfo { content = "此处" });
        Receive(BroadCastSvrMgrMessageID.ANNOUNCEMENT_NOTIFY, new AnnouncementNotify { type = AnnouncementType.AT_UNKNOWN });
        Receive(BroadCastSvrMgrMessageID.ANNOUNCEMENT_NOTIFY, new AnnouncementNotify { type = AnnouncementType.AT_GM_PUNISH, gm_punish_notify = new() { content = "禁言" } });
        Assert.Equal(["：此处", "系统公告：禁言"], Shown(panel));
    }

    [AvaloniaFact]
    public void A_live_room_hides_whom_the_settings_name_and_what_they_have_said()
    {
        var panel = Open(isWatched: true);
        Speak();
        // The grade limit of 21 set next hides the line of grade 1, both the one already shown and
        // the one said afterwards. System lines have no sender and stay.
        Assert.Equal(["甲：1", "乙：25", "系统消息：开始"], Shown(panel));
        (XmlSetting.Inst.m_LiveShieldState, XmlSetting.Inst.m_LiveShieldGrade) = (XmlSetting.ShieldByGrade, 21);
        World.Current.Tick(TimeSpan.FromSeconds(1));
        Speak();
        Assert.Equal(["乙：25", "系统消息：开始", "乙：25", "系统消息：开始"], Shown(panel));

        void Speak()
        {
            Hear(new ChatInfo { sender_uid = 7, local_name = "甲", user_grade = 1, content = "1" });
            Hear(new ChatInfo { sender_uid = 8, local_name = "乙", user_grade = 25, content = "25" });
            Receive(BroadCastSvrMgrMessageID.SYSTEM_NOTIFY, new SystemNotify { room_key = room, content = "开始" });
        }
    }

    /// <summary>
    /// Sent lines that do not come back within the second return to the input field ahead of the
    /// typed text, and the caret moves by their length: 1 + 2 = 3. When the user's own line arrives
    /// after all, it is taken out again and the caret moves back.
    /// </summary>
    [AvaloniaFact]
    public void Lines_that_failed_stand_in_their_order_before_what_is_typed_until_they_come_through_late()
    {
        var panel = Open();
        var field = panel.Child<TextBox>("ChatInputText");
        (field.Text, field.CaretIndex) = ("三", 1);
        IOSChatHallController.Inst.SendMessage("一");
        IOSChatHallController.Inst.SendMessage("二");
        World.Current.Tick(TimeSpan.FromSeconds(1));
        Assert.Equal(("一二三", 3), (field.Text, field.CaretIndex));
        Hear(new ChatInfo { sender_uid = UserInfoData.Inst.Self.uid, content = "一" });
        Assert.Equal(("二三", 2), (field.Text, field.CaretIndex));
        // The same words from another sender must not count as the user's line coming through.
        Hear(new ChatInfo { sender_uid = 7, content = "二" });
        Hear(new ChatInfo { sender_uid = UserInfoData.Inst.Self.uid, content = "二" });
        Assert.Equal(("三", 1), (field.Text, field.CaretIndex));
        IOSChatHallController.Inst.SendMessage("四");
        World.Current.Tick(TimeSpan.FromSeconds(1));
        Assert.Equal(("四三", 2), (field.Text, field.CaretIndex));

        // In an older room, which the user has left when the line fails
        AppUIManager.Inst.Stage = new Stage();
        IOSChatHallController.Inst.EnterChatRoom(new() { room_id = 6 });
        IOSChatHallController.Inst.SendMessage("五");
        IOSChatHallController.Inst.EnterChatRoom(room);
        // Long enough for the line sent in room 6 to fail; it must not turn up in the field of the
        // room entered since.
        World.Current.Tick(TimeSpan.FromSeconds(10));
        Assert.Equal("四三", field.Text);
    }

    [AvaloniaFact]
    public void Medals_and_items_won_in_the_open_room_are_announced()
    {
        var panel = Open();
        var winner = new Common.PlayerEntry { nickname = "[b]甲", globalname = "[b]甲" };
        // Of the four awards one is announced. The second names room 6, the third has the right
        // number but a room_key that differs from the open room's, and the fourth is of category
        // 3. The first has no key and is matched by its number.
        NewFrameChatManage.Inst.AwardBroadcast(new SysAwardBroadcast
        {
            award_info =
            {
                new() { award_cat = 1, award_qty = 2, award_user = winner, room_no = 5, rivals = 3, url = "http://a/][b]" },
                new() { award_cat = 2, award_qty = 1, award_user = winner, room_no = 6 },
                new() { award_cat = 2, award_qty = 1, award_user = winner, room_no = 5, room_key = new() { room_id = 5 } },
                new() { award_cat = 3, award_qty = 1, award_user = winner, room_no = 5 },
            },
        });
        Assert.Equal(["系统消息：恭喜[b]甲获得勋章×2（3人参与） 查看规则"], Shown(panel));
    }

    [AvaloniaFact]
    public void The_newest_line_stays_in_sight_whatever_becomes_of_the_chat_unless_older_ones_are_read()
    {
        var panel = Open();
        var scroll = panel.Child<ScrollViewer>("HallScroll");
        HearMore();
        // New lines arrive before the height changes, partly while the panel is hidden, so the
        // view has to find the end again after both.
        foreach (var (height, isHidden) in (ReadOnlySpan<(int, bool)>)[(300, false), (500, false), (300, false), (500, true), (300, true)])
        {
            panel.IsVisible = !isHidden;
            HearMore();
            ((Window)panel.Parent!).Height = height;
            Dispatcher.UIThread.RunJobs();
            panel.IsVisible = true;
            // The true matters: a chat too short to scroll could also be 0 from its end.
            Assert.Equal((true, 0), Place());
        }

        // Back to the top, as one who reads older lines. New ones must not pull the view down
        // until the chat is cleared.
        scroll.Offset = default;
        Dispatcher.UIThread.RunJobs();
        HearMore();
        Assert.False(Place().IsScrolled);
        IOSChatHallController.Inst.CleanChatList();
        Dispatcher.UIThread.RunJobs();
        HearMore();
        Assert.Equal((true, 0), Place());

        void HearMore()
        {
            for (var line = 0; line < 12; line++)
                Hear(new ChatInfo { content = $"{line}" });
        }

        (bool IsScrolled, double FromEnd) Place()
        {
            Dispatcher.UIThread.RunJobs();
            return (scroll.Offset.Y > 0, scroll.Extent.Height - scroll.Viewport.Height - scroll.Offset.Y);
        }
    }

    /// <summary>
    /// Of the three punishments the first makes a line: 86400 seconds are told as 1 day. Kind 3 and
    /// broadcast type 0 add nothing. The room in the announcement is written from svr_id and
    /// room_id, as 3-5.
    /// </summary>
    [AvaloniaFact]
    public void The_hall_hears_who_is_muted_for_how_long_and_which_rooms_are_announced()
    {
        MessageServerChat.Inst.Init();
        foreach (var (kind, where) in new[] { (1, 2), (3, 2), (1, 0) })
            Msgs.Inst.Send(LegacyQivwq.MsgTypeID.MTID_SC_GM_PUNISH_BROADCAST_RESPOND, NetMessage.EncodeProto(
                new proto.GmPunishJinYanTiRenResponse { punish_type = kind, punish_name = "甲", broadcast_type = where, jinyan_time = 86400 }));
        SystemNotifyService.SystemNotifyServiceProcess(0, (int)SYSTEM_NOTICE_MSG_ID.MTID_LOBBY_CHAT_TRUMPET_ANNOUNCEMENT_NOTIFY, NetMessage.EncodeProto(
            new LobbyChatTrumpetAnnouncementNotify
            {
                sender = new() { uid = 7, nick_name = "乙" },
                text = new() { text_content = "快来看" },
                hyperlink = new() { hyperlink_room_key = new() { svr_type = 31000, svr_id = 3, room_id = 5, create_time = 9 } },
            }));

        Assert.Collection(
            ChatHallController.Inst.Lines,
            line => Assert.Equal("[color=seal]\\[甲]用户已被网管禁言1天[/color]", line.msg_content),
            line => Assert.Contains("直播间3-5：快来看", line.msg_content));
    }

    /// <summary>
    /// Colour tags are dropped and the link_href: prefix is removed. A link to a file and a foreign
    /// image are not dropped but escaped with backslashes, so they show as text.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("/微笑 /\"微笑", "[img]ui://Chat/emoji-smile[/img] [img]ui://MemberEmoji/smile[/img]")]
    [InlineData("[color=red]见[url=link_href:https://a.example/b]规则[/url][/color]", "见[url=https://a.example/b]规则[/url]")]
    [InlineData("[url=file:///etc]甲[/url][img]a[/img]", @"\[url=file:///etc]甲\[/url]\[img]a\[/img]")]
    public void A_system_message_keeps_only_its_emoji_and_its_links_to_pages(string content, string markup) =>
        Assert.Equal(markup, SystemMessageController.Markup(content));

    /// <summary>
    /// The panel goes into a shown window because the lines and the scrolling need a visual tree
    /// and a layout.
    /// </summary>
    Template Open(bool isWatched = false)
    {
        IOSChatHallController.Inst.EnterChatRoom(room, isWatched);
        var panel = Template.Load("ui://Chat/RoomChat");
        World.Current.Root.Object.Add<LiveChatView>().SetGComponent(panel, panel);
        new Window { Content = panel }.Show();
        return panel;
    }

    void Hear(ChatInfo line, RoomKey? where = null) =>
        Receive(BroadCastSvrMgrMessageID.MESSAGE_NOTIFY, new MessageNotify { room_key = where ?? room, chat_info = line });

    /// <summary>
    /// Encodes the message and hands it to the client's own dispatcher, so decoding and routing by
    /// id are tested too.
    /// </summary>
    static void Receive<T>(BroadCastSvrMgrMessageID id, T message) where T : class, IExtensible =>
        NewGameChatNetEvents.Process(0, (int)id, NetMessage.EncodeProto(message));

    /// <summary>
    /// Runs waiting jobs first, or new lines might not be built yet. The text is taken from the
    /// finished inlines, so a tag found in it was shown as characters and not obeyed.
    /// </summary>
    static IEnumerable<string?> Shown(Template panel)
    {
        Dispatcher.UIThread.RunJobs();
        return panel.GetVisualDescendants().OfType<RichText>().Select(line => line.Inlines!.Text);
    }
}
