using Avalonia.Input;
using Mochuan.Client.Features.Guess;
using Mochuan.Client.Features.Live;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Gallery;
using Mochuan.Tests.Ui;
using proto.broadcast_svr;
using static Mochuan.Tests.Features.Live.LiveFramesTests;
using static proto.game.GoGameMessageID;

namespace Mochuan.Tests.Features.Live;

/// <summary>Replies that come late, twice or in the wrong order.</summary>
public sealed class LiveEntryTests : StageFixture
{
    readonly MadeUpRoom first = new MadeUpRoom(1, "第一局").Play("ca ab"), second = new MadeUpRoom(2, "第二局").Play("pd");

    [AvaloniaFact]
    public void Of_two_quick_choices_the_later_one_counts_and_the_former_room_is_not_heard_any_more()
    {
        first.Choose();
        second.Enter();
        first.Admit();
        first.Play("dd").Push();
        MadeUpRoom.Deliver(BroadCastSvrMessageID.GET_ROOM_INFO, new GetRoomInfoResponse { result = 0, room_detail = first.Detail });
        MadeUpRoom.Deliver(BroadCastSvrMessageID.GET_ROOM_INFO, new GetRoomInfoResponse
        {
            result = PlayErrors.NoSuchLiveRoom,
            room_detail = new() { room_key = first.Key },
        });
        Run(0.1);
        Assert.Equal("Xpd", Stones());
        Assert.Contains("第二局", Texts);
        Assert.Contains("直播", Texts);
    }

    [AvaloniaFact]
    public void Whoever_takes_the_ring_away_is_not_taken_to_the_room()
    {
        first.Enter();
        BroadcastCommand.Inst.EnterBroadcastRequest(second.Listed, [], showsRing: true);
        Press(PhysicalKey.Escape);
        second.Admit();
        Run(0.1);
        Assert.Equal("Xca Oab", Stones());
    }

    [AvaloniaFact]
    public void Whoever_comes_back_to_his_room_on_a_new_line_waits_no_longer_for_the_next_one()
    {
        first.Enter();
        BroadcastCommand.Inst.EnterBroadcastRequest(second.Listed, [], showsRing: true);
        BroadcastCommand.Inst.EnterBroadcastRequest();
        first.Admit();
        Assert.Null(WindowManger.Inst.Find<Ring>());
    }

    [AvaloniaFact]
    public void A_room_whose_game_allows_support_is_a_betting_room_and_names_its_chat()
    {
        first.Enter();
        Assert.False(LiveInfo.Inst.IsBettingRoom);
        new MadeUpRoom(3, change: start => start.support_cfg = new() { allow_support = true }).Enter();
        Assert.True(LiveInfo.Inst.IsBettingRoom);
        Assert.Equal(
            [LiveInfo.ChatRoomType.LeagcyLiveRoom, LiveInfo.ChatRoomType.LeagcyLobby, LiveInfo.ChatRoomType.None],
            new[] { 3, 0, 1 }.Select(LiveInfo.Inst.WhichChatRoom));
        Assert.NotEqual(LiveInfo.GetUniqueChatRoomID(1, 3), LiveInfo.GetUniqueChatRoomID(2, 3));

        foreach (var (type, isStaff, hasGuide) in new[] { (1, true, true), (2, false, false), (4, true, false) })
        {
            LiveInfo.Inst.Brief.room_type = type;
            Assert.Equal((isStaff, hasGuide), (LiveInfo.Inst.IsGMLivingRoom, LiveInfo.Inst.IsHasGuide));
        }
    }

    [AvaloniaFact]
    public void Rooms_that_are_gone_are_passed_by_on_the_way_to_the_next()
    {
        var third = new MadeUpRoom(3, "第三局");
        first.Enter(first, second, third);
        Run(0.5);
        Click(Find<Button>("ChangeRoomNext"));
        Refuse(second);
        Run(1);
        third.Admit();
        Run(0.5);
        Assert.Contains("第三局", Texts);

        Click(Find<Button>("ChangeRoomUp"));
        Refuse(second);
        Assert.DoesNotContain("进房失败, 房间不存在!", Texts);
        Refuse(first);
        Assert.Contains("进房失败, 房间不存在!", Texts);
        Assert.Contains("第三局", Texts);

        void Refuse(MadeUpRoom room)
        {
            Run(1);
            MadeUpRoom.Deliver(BroadCastSvrMessageID.ENTER_ROOM, new EnterRoomResponse { result = PlayErrors.NoSuchLiveRoom, room_key = room.Key });
            Run(0.1);
        }
    }

    [AvaloniaFact]
    public void A_room_that_comes_when_its_time_is_over_takes_no_page_away()
    {
        first.Enter();
        second.Choose();
        Run(ChannelMgr.OutOfTime + 1);
        second.Admit();
        Run(0.1);
        Assert.Contains("第一局", Texts);
    }

    [AvaloniaFact]
    public void A_reply_that_comes_after_the_user_has_left_opens_nothing()
    {
        first.Enter();
        second.Choose();
        Click(Find<Button>("BackBtn"));
        second.Admit();
        Assert.Equal(SceneType.MainScene, SceneMgr.Inst.CurSceneName);
        Assert.False(BroadcastCommand.Inst.IsWatching);
    }

    [AvaloniaTheory]
    [InlineData(PlayErrors.NoSuchLiveRoom, "进房失败, 房间不存在!")]
    [InlineData(5, "进房失败,请稍后重试! 错误: 5")]
    [InlineData(0, "进房失败,房间数据异常,请稍后再试!")]
    public void A_refused_entry_is_told_and_the_watched_room_goes_on(int result, string text)
    {
        first.Enter();
        second.Choose();
        MadeUpRoom.Deliver(BroadCastSvrMessageID.ENTER_ROOM, new EnterRoomResponse { result = result, room_key = second.Key });
        first.Play("dd").Push();
        Run(0.1);
        Assert.Contains(text, Texts);
        Assert.Contains("第一局", Texts);
        Assert.Equal("Xca Oab Xdd", Stones());
    }

    [AvaloniaTheory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_that_the_service_has_lost_is_over_and_holds_no_stake(bool wasConnectionLost)
    {
        first.Enter();
        GuessData.Inst.infos[0].Backed = StoneColor.SC_BLACK;
        Assert.Contains("直播", Texts);
        if (wasConnectionLost)
        {
            BroadcastCommand.Inst.EnterBroadcastRequest();
            MadeUpRoom.Deliver(BroadCastSvrMessageID.ENTER_ROOM, new EnterRoomResponse { result = PlayErrors.NoSuchLiveRoom, room_key = first.Key });
        }
        else
        {
            MadeUpRoom.Deliver(BroadCastSvrMessageID.GET_ROOM_INFO, new GetRoomInfoResponse { result = PlayErrors.NoSuchLiveRoom });
        }
        Run(0.1);
        Assert.Contains("已结束", Texts);
        Assert.Contains("对局已结束", Texts);
        Assert.DoesNotContain("直播", Texts);
        Assert.Equal(StoneColor.SC_NONE, GuessData.Inst.infos[0].Backed);
    }

    [AvaloniaFact]
    public void A_title_cannot_break_the_link_that_is_shared()
    {
        new MadeUpRoom(title: "A&B#1<决赛>").Enter();
        var link = new Uri(new Uri("https://example.com"), LiveShare.H5shareMaker(new()).Replace("pages:", ""));
        var fields = System.Web.HttpUtility.ParseQueryString(link.Query);
        Assert.Equal(("【网络对局】A&B#1", "1"), (fields["title"], fields["chessLine"]));
    }

    [AvaloniaFact]
    public void A_room_that_is_fetched_again_keeps_the_move_looked_at_and_tells_its_result_once()
    {
        first.Enter();
        first.Add(GC_SET_GAME_RESULT_NOTIFY, new proto.game.SetGameResultNotify
        {
            winner = 2,
            points = Game.Resigned,
            display_ai_result = true,
            ai_win_rate = 9850,
            ai_win_point = 1250,
        }).Push();
        Click(Find<Button>("BackChessBtn"));
        Assert.Contains("AI判棋（白胜 98.5% +6.2子）", Texts);
        Run(3);

        MadeUpRoom.Deliver(BroadCastSvrMessageID.GET_ROOM_INFO, new GetRoomInfoResponse { result = 0, room_detail = first.Detail });
        Run(0.1);
        Assert.Equal("Xca", Stones());
        Assert.DoesNotContain(Texts, text => text?.StartsWith("AI判棋") == true);
        Assert.Contains("白中盘胜", Texts);

        second.Enter();
        Run(0.1);
        Assert.Contains("直播", Texts);
    }
}
