using System.Text.Json.Nodes;
using Mochuan.Client.App;
using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.Records;
using Mochuan.Client.Ui;
using Mochuan.Client.Ui.Board;
using Mochuan.Online.Web;

namespace Mochuan.Gallery;

/// <summary>The older record scene with a made-up record and review.</summary>
static class OlderRecordSamples
{
    const int Blunder = 12;
    const string Line = """{"result":0,"winratelist":"63.5","scorelist":"3.4","refpiclist":[{"c":1,"x":2,"y":5},{"c":2,"x":5,"y":2}]}""";

    /// <summary>Of each move's player after it, in percent.</summary>
    static readonly float[] Chances = [47, 51, 48, 48, 43, 39, 60, 38, 53, 46, 52, 36.5f, 38.2f, 44, 35, 56, 26, 73];

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["older-record"] = () => Show(_ => { }),
        ["older-record-comments"] = () => Show(scene => scene.Try.Mode.GoTo(18), ReplaySamples.Commented, gameType: 5),
        ["older-record-curve"] = () => Show(ShowCurve),
        ["older-record-recommended"] = () => Show(scene =>
        {
            ShowCurve(scene);
            scene.Curve!.RecCallback(new() { hand = Blunder + 1, result = Line });
        }),
        ["older-record-try"] = () => Show(scene =>
        {
            ShowCurve(scene);
            scene.Try.PutStone(16, 13);
            scene.Try.PutStone(10, 14);
            scene.Try.ShowTryOrlenPiece(OlderAi.ReadLine(Line, BoardSize.BS_19)!);
        }),
        ["older-record-confirm"] = () => Show(_ =>
        {
            (XmlSetting.Inst.m_PutStoneConfirmTry, XmlSetting.Inst.m_putStoneSwitch) = (true, 3);
            Msgs.Inst.Fire(eEventType.CLICK_GRANDSTAND_FGUI_BOARD_NODE, new RezovEvBoard.RowCol(9, 9));
        }),
        ["older-record-report"] = () => Show(scene => scene.OpenReport(Report())),
        ["older-record-mistakes"] = () => Show(scene => ShowReport(scene, Record_GameView.Zone.Mistakes)),
        ["older-record-grades"] = () => Show(scene => ShowReport(scene, Record_GameView.Zone.Grades)),
        ["older-record-report-line"] = () => Show(scene =>
        {
            scene.OpenReport(Report());
            scene.Try.CreatOrlenBranch(OlderAi.ReadLine(Line, BoardSize.BS_19)!);
        }),
        ["older-record-mini-panel"] = () =>
        {
            var panel = Template.Load("ui://CommonRes/KatagoMiniComponent");
            AppUIManager.Inst.Stage.Show(panel, WindowLevel.Scene, false, 0);
            OrlenData.Inst.SetRecommendCount(used: 2, left: 18);
            new Runtime.SceneObject().Add(new KatagoMiniView(panel));
        },
        ["older-watchers"] = OnlineUsersWindow.OnClickOnlineButton,
        ["older-watchers-sheet"] = () => AppUIManager.Inst.OpenFGUIByWindow(new Client.Features.Play.UserListRoom.UserListRoomPKPage()),
    };

    static void Show(Action<Record_GameView> then, string moves = ReplaySamples.Opening, int gameType = 1)
    {
        ReplaySamples.Choose(moves, gameType, header: "RE[W+R]");
        XmlSetting.Inst.m_ChessPrompt = false;
        OrlenData.Inst.SetScore(1280);
        AppUIManager.Inst.CreatSceneUI(SceneType.OlderRecordScene);
        var scene = (Record_GameView)SceneMgr.Inst.CurrentScene!;
        scene.Try.Mode.GoTo(Blunder);
        then(scene);
        scene.RefreshBoard();
    }

    static float Lead(float percent) => Percent.Round((percent - 50) / 4);

    static void ShowCurve(Record_GameView scene)
    {
        var curve = new proto.CurveResp { rec_usetimes = 2, rec_lefttimes = 18 };
        curve.winrate.AddRange(Chances);
        curve.score_ary.AddRange(Chances.Select(Lead));
        scene.Curve!.ApplyCallback(curve);
        Client.Ui.Dialogs.NewAlert.Hide();
    }

    static void ShowReport(Record_GameView scene, Record_GameView.Zone tab)
    {
        scene.OpenReport(Report());
        scene.ShowTab(tab);
    }

    static string Report() => new JsonObject
    {
        ["black_stat"] = JsonNode.Parse("""
            {"total":9,"level5":3,"level4":2,"level3":1,"level1":3,"winrate_lose":0.083,"pass_player":0.31,"max_lose_round":13,"last_round":15,"fault_round":[13,15,17]}
            """),
        ["white_stat"] = JsonNode.Parse("""
            {"total":9,"level5":4,"level4":2,"level2":1,"level1":2,"winrate_lose":0.054,"max_lose_round":6,"last_round":-1,"fault_round":[6,14]}
            """),
        ["move_branch"] = new JsonArray([.. RoomManage.getChessbookRoom.GetChessData().setPiece.mainBranch.Select(Entry)]),
    }.ToJsonString();

    static JsonNode Entry(SetPiece move, int index)
    {
        var best = 100 - Chances[Math.Max(index - 1, 0)];
        return new JsonObject
        {
            ["root_round"] = index + 1,
            ["root_win_rate"] = Chances[index] / 100,
            ["root_score"] = Lead(Chances[index]),
            ["root_winrate_level"] = best - Chances[index] > 15 ? 1 : 4,
            ["root_move"] = Point(move.x, move.y),
            ["branch"] = new JsonArray(new JsonObject { ["win_rate"] = best / 100, ["score2"] = Lead(best), ["path"] = new JsonArray(Point(2, 5)) }),
        };

        JsonObject Point(int x, int y) => new() { ["x"] = x, ["y"] = y, ["color"] = (int)move.side };
    }
}
