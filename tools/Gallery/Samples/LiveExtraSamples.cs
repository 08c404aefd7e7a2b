using Mochuan.Client.App;
using Mochuan.Client.Features.FlyCutter;
using Mochuan.Client.Features.Live;
using Mochuan.Online;
using proto.challenge_mgr;
using proto.champion;
using proto.game;
using static proto.game.GoGameMessageID;

namespace Mochuan.Gallery;

/// <summary>The announcements, and the quick report, the arena and the gifts of a live room.</summary>
static class LiveExtraSamples
{
    static readonly string[] Names = ["青山", "白云深处有人家的小棋手", "江上清风"];

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["report-live"] = () => ShowReport(Tagged()),
        ["report-live-empty"] = () => ShowReport(new MadeUpRoom(title: "升降级").Play("pd dp pq")),
        ["live-win-ratio"] = () =>
        {
            LiveSamples.Show(LiveSamples.Broadcast());
            LivePage.Instance!.SetWinRatioInfo("62%", "38%", StrUtil.GetStr("胜率"), 62);
        },
        ["live-previews"] = ShowPreviews,
        ["arena"] = ShowArena,
        ["arena-list"] = () =>
        {
            ShowArena();
            AppUIManager.Inst.OpenFGUIByWindow(new ChallengeUserListPage(new()));
        },
        ["arena-notice"] = () =>
        {
            LiveSamples.Show(new MadeUpRoom());
            ChallengeStartView.OnChallengeNotify(new() { room_id = 9 });
        },
        ["gifts"] = () =>
        {
            ShowGifts(LiveTab.Chat);
            Msgs.Inst.Fire(eEventType.GRANDSTAND_SHOW_CHAMPION_PANEL);
            ChampionModel.Inst.AddToCombo(ChampionModel.Inst.Gifts[1], MadeUpRoom.White, "沈砚秋");
        },
        ["gifts-chat"] = () => ShowGifts(LiveTab.Chat),
        ["gifts-ranking"] = () => ShowGifts(LiveTab.Gifts),
        ["gifts-sums"] = () =>
        {
            ShowGifts(LiveTab.Gifts);
            Press.Button("ToChampionNextPage");
        },
        ["gifts-history"] = () =>
        {
            ChampionModel.Inst.PresentHistorys.Add(new() { timestamp = 1_773_477_720, event_desc = StrUtil.GetStr("声援“{0}”", "沈砚秋"), item_desc = $"{StrUtil.GetStr("火箭")} ×3" });
            ChampionHistoryView.Show();
        },
        ["gifts-confirm"] = () => AppUIManager.Inst.OpenFGUIByWindow(new ChampionResutView(
            Say.Of("声援成功", "Gift sent"), Say.Of("感谢你为棋手加油。", "Thank you for cheering the player on."), style: 1, _ => { })),
    };

    static MadeUpRoom Tagged() => LiveSamples.Broadcast()
        .Add(GC_ADD_TAG_NOTIFY, new AddTagNotify { round = 20, tag_name = "恶手", tag_type = 3 })
        .Add(GC_ADD_COMMENT_NOTIFY, new AddCommentNotify { round = 20, comment = "应当直接跳出，先把中腹走厚。实战缓了一手，攻守从此易位。orlen[黑55.3%|+2.5目]" })
        .Add(GC_ADD_TAG_NOTIFY, new AddTagNotify { round = 36, tag_name = "妙手", tag_type = 1 })
        .Add(GC_ADD_CONCLUSION_NOTIFY, new AddConclusionNotify { content = "黑棋前半盘稍占上风，中腹对杀时错过了打吃的时机。白棋吃住上边之后，再没有给对手机会。" })
        .Add(GC_SET_GAME_RESULT_NOTIFY, new SetGameResultNotify { winner = 2, points = -1 });

    static void ShowReport(MadeUpRoom room)
    {
        LiveSamples.Show(room);
        ChessQuickReportView.ShowChessQuickReport(new()
        {
            ob_count = 26412,
            ob_count_professional = 38,
            support_white = 460,
            support_black = 540,
            white_mochuan_nick = "砚边秋水",
            black_mochuan_nick = "汉江晚舟",
        });
    }

    static void ShowPreviews()
    {
        var view = Windows.Open(new LivePreviewView());
        var day = new home_page_svr.LivePreviewDateItem { date = "12-27" };
        day.item.Add(new() { time = "13:30", player = $"{Names[0]} VS {Names[2]}", title = "陪练示范局", is_hot_live = true });
        day.item.Add(new() { time = "19:00", player = $"{Names[1]} VS {Names[0]}", title = "陪练示范局", is_subscribed = true });
        view.SetIsNotice(isBarShown: true);
        view.NewsListShow(new() { preview_list = { day } });
    }

    static void ShowArena()
    {
        UserInfoData.Inst.Self.userName = Names[0];
        LiveSamples.Show(new MadeUpRoom(title: "擂台赛", change: start =>
        {
            start.rule.playing_type = (int)PlayingType.E_PlayingType_Fly_Cutter_Challenge;
            (start.champion_uid, start.champion_continous_win_count) = (MadeUpRoom.White, 3);
        }).Play("pd dp pq dd"));
        ChallengeController.Inst.Change(model =>
        {
            (model.State, model.RegisterCount, model.Probability) = (CHALLENGE_USER_STATE.REGISTERED, 3, 1666);
            model.NextGame = (Runtime.World.Current.Time + 12, 15);
            model.Add([.. Names.Select((name, index) => new RegisterUserInfo
            {
                uid = index + 1,
                nickname = name,
                globalname = name,
                grade = 18 + index,
                state = (int)CHALLENGE_USER_STATE.REGISTERED,
                challenge_win_count = 2 * index,
                challenge_loss_count = index,
                score = index + 1,
                probability = 1666 * (index + 1),
            })]);
        });
    }

    static void ShowGifts(LiveTab tab)
    {
        (int Id, string Name, int Price)[] gifts =
            [(1, "鲜花", 10), (2, "礼花", 50), (3, "灯牌", 100), (6, "勺子", 200), (8, "鱼肉肠", 500), (4, "火箭", 1000), (11, "棋神附体", 2000), (12, "倚天屠龙", 5000)];
        var model = ChampionModel.Inst;
        (ServiceSettings.Inst.IsChampionBlocked, model.AllowChampion) = (false, true);
        (UserInfoData.Inst.Self.userName, UserInfoData.Inst.Self.qivMoney) = (Names[0], 12800);
        model.Gifts = [.. gifts.Select(gift =>
            new Gift { id = gift.Id, name = StrUtil.GetStr(gift.Name), mochuan_money = gift.Price, vip_only = gift.Id / 12, remain_present_day = 1 })];
        LiveSamples.Show(LiveSamples.Broadcast(), tab);
        model.CurRooomChampionDetial = new() { game_user_score = { new() { uid = MadeUpRoom.White, score = 5200 }, new() { uid = MadeUpRoom.Black, score = 2600 } } };
        model.CurRooomChampionDetial.user_present_list.AddRange(Names.Select((name, index) =>
            new UserPresentInfo { rank = index + 1, nickname = name, score = 3900 - 1300 * index, avatar_url = $"ui://CommonRes/avatar_{index + 4}" }));
        model.GetGamePresentSumResponse = new()
        {
            game_user_present_detail =
            {
                new() { uid = MadeUpRoom.White, supporter_count = 31, gift_count = { new() { gift_id = 1, gift_count = 120 }, new() { gift_id = 4, gift_count = 4 } } },
                new() { uid = MadeUpRoom.Black, supporter_count = 17, gift_count = { new() { gift_id = 1, gift_count = 60 }, new() { gift_id = 4, gift_count = 2 } } },
            },
        };
        Msgs.Inst.Fire(eEventType.GET_GAME_TOP_LIST);
    }
}
