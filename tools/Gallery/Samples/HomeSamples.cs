using Mochuan.Client.App;
using Mochuan.Client.Features.Home;
using Mochuan.Client.Features.Home.Settings;
using Mochuan.Client.Login;
using Mochuan.Client.Ui;
using Mochuan.Online.Web;
using proto.broadcast_svr_mgr;
using proto.popup;

namespace Mochuan.Gallery;

/// <summary>The home page and the windows that open over it.</summary>
static class HomeSamples
{
    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["popup"] = () => AppUIManager.Inst.OpenFGUIByWindow(new PopupView(new()
        {
            title = Say.Of("练习服务", "Practice service"),
            popup_type = (int)E_POPUP_TYPE.EPT_TXT,
            text = new()
            {
                popup_content = Say.Of(
                    "练习服务随客户端一起启动，最后一个客户端关闭十秒后自动退出。它只在本机运行，不连接任何外部服务器。",
                    "The practice service starts with the client and ends ten seconds after the last one closes. It runs on this machine only."),
                button_content = Say.Of("知道了", "Got it"),
                jump_type = 0,
            },
        })),
        ["prompt"] = () => AppUIManager.Inst.OpenFGUIByWindow(new SystemPromptView(
            new() { button_stlye = 1, count_down = 5, countdown_confirm_button_text = Say.Of("我已阅读（{0}）", "I have read it ({0})"), picture_url = "ui://CommonRes/avatar_3" },
            default)),
        ["update"] = () =>
        {
            var content = Convert.ToBase64String("棋谱打开更快。\n修正了读秒的声音。"u8);
            VersionControlMgr.Inst.OnResponeVersionControlInfo(
                new(JsonFields.ReadJson($$"""{ "update_type": 1, "target_version": "9.0", "update_content": "{{content}}" }""")));
            ((FVersionPromptView)SceneMgr.Inst.CurrentScene!).ShowProgress(12 << 20, 40 << 20);
        },
        ["settings"] = () => AppUIManager.Inst.OpenFGUIByWindow(new SettingByFguiView()),
        ["settings-about"] = () => AppUIManager.Inst.OpenFGUIByWindow(new AboutFguiView()),
        ["settings-password"] = ChangePassView.ShowChangePassView,
        ["settings-robot"] = YuanrobotQrCodeView.Show,
        ["home"] = ShowHome,
        ["home-empty"] = () => AppUIManager.Inst.CreatSceneUI(SceneType.MainScene),
        ["home-leaderboard"] = ShowLeaderBoard,
    };

    /// <summary>A rich player, and a row for each kind of game, with long titles and names.</summary>
    static void ShowHome()
    {
        UserInfoData.Inst.Self.qivMoney = 9_876_543;
        AppUIManager.Inst.CreatSceneUI(SceneType.MainScene);
        SortedRoomBriefInfo[] rooms =
        [
            Game(1, type: 2, state: 2, Say.Of("墨川杯世界围棋公开赛半决赛第二局", "Mochuan Cup, second semifinal")),
            Game(2, type: 7, state: 2, Say.Of("擂台赛", "Arena")),
            Game(3, type: 5, state: 3, Say.Of("刀神争霸", "Blade Duel")),
            Game(4, type: 8, state: 1, Say.Of("墨川杯八强赛", "Quarterfinal")),
            Game(5, type: 1, state: 4, ""),
        ];
        var list = new GetHomeRoomListResponse
        {
            result = 0,
            fetch_room_result = new() { start_index = 0, total_count = rooms.Length },
            pop_room_result = new() { sort_rooms = { rooms[0], rooms[2], rooms[3] } },
        };
        list.fetch_room_result.sort_rooms.AddRange(rooms);
        Msgs.Inst.Fire(eEventType.NEW_HALL_ROOMLIST_NETWORK_RSP, 0, (int)BroadCastSvrMgrMessageID.GET_HOME_ROOM_LIST, NetMessage.EncodeProto(list));
    }

    static SortedRoomBriefInfo Game(int id, int type, int state, string title) => new()
    {
        broadcast_svr_info = new() { server_type = ServerType.BROADCAST_SVR, server_id = 1 },
        room_info = new()
        {
            room_key = new() { room_id = id, create_time = 1 },
            room_type = type,
            state = state,
            playing_type = type == 8 ? 23 : 0,
            ob_count = 1_234_567,
            black_winrate = id % 2 == 0 ? null : 9_950,
            allow_bet = true,
            champion_uid = 1,
            result = new() { winner = 1 },
            room_show_config = new() { title = title, game_type = id },
            game_users =
            {
                new proto.broadcast.UserInfo { uid = 1, stone_color = 1, nick = "落子无悔的听松客", global_nick = "Montgomery Wintergreen", grade = 108, attestation = 1 },
                new proto.broadcast.UserInfo { uid = 2, stone_color = 2, nick = "青山", global_nick = "Linden", grade = 26 },
            },
        },
    };

    static void ShowLeaderBoard()
    {
        string[] names = ["青山", "落子无悔的听松客", "寒山", "Linden", "白云"];
        var board = Template.Load("ui://MainPage/LeaderBoard");
        new LeaderBoardSceneView(board).Show(
            [.. names.Index().Select(entry => new LeaderBoardItemInfo(0, entry.Item, 26 - entry.Index, "ui://CommonRes/avatar_3", entry.Index, 98_765_432 >> (3 * entry.Index)))]);
        AppUIManager.Inst.Stage.Show(board, WindowLevel.Scene);
    }
}
