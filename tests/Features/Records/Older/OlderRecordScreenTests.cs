using Avalonia.Input;
using Mochuan.Client.Features.Records;
using Mochuan.Client.Features.Share;
using Mochuan.Client.Ui.Board;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Gateway;
using Mochuan.Tests.Practice;
using proto;
using static LegacyQivwq.MsgTypeID;
using static Mochuan.Client.Features.Records.RecordFSMStatus;

namespace Mochuan.Tests.Features.Records;

public sealed class OlderRecordScreenTests : ClientTests
{
    const int BeforeBlunder = SampleGames.BlunderMove - 1;

    TestClient client = null!;
    long uid;

    static Record_GameView Scene => (Record_GameView)SceneMgr.Inst.CurrentScene!;

    (RecordFSMStatus Status, int Move) Shown => client.In(() => (Scene.Try.Status, Scene.Try.curRound));

    long Points => Server.Context.Wallet.Balance(uid, Asset.AiPoints);

    [AvaloniaFact]
    public void A_record_is_read_judged_reviewed_and_its_report_studied()
    {
        var record = Begin();
        Open(record);
        Assert.Equal((Read, 1), Shown);
        client.Until(() => client.In(() => PlayerDataMgr.Inst.GetPlayerByViewSeatEx(1).nickName) != "");
        client.Click("FastrewindBtn");
        Assert.Equal((Read, 10), Shown);
        client.Click("PosjudgementBtn");
        client.Until(() => client.Shows("白领先"));
        client.Click("FastForwardBtn");
        Assert.False(client.Shows("白领先"));

        client.Click("RZFPNromal");
        Confirm("澄弈胜率曲线申请成功");
        GoToTheBlunder();
        client.Click("Rec");
        client.Until(() => client.Shows("澄弈推荐(J)"));
        var best = client.In(() => Scene.Curve!.StateAfter(BeforeBlunder)!.Line!);
        Assert.InRange(best.WinRate, 5, 100);
        ClickPoint(best.Point.y, best.Point.x);
        Assert.Equal((ShowOriginalOrlenState, BeforeBlunder + best.Pieces.size), Shown);
        ClickPoint(0, 0);
        Assert.Equal(TryInTryState, Shown.Status);
        client.Press(PhysicalKey.Escape);
        Assert.Equal((Read, BeforeBlunder), Shown);

        // What was bought comes again for nothing.
        client.Press(PhysicalKey.Escape);
        Open(record);
        client.Until(() => client.In(() => Scene.Curve!.StateAfter(BeforeBlunder)?.Line) is not null && client.Find<TextBlock>("RZFPNromalDesc").Text == "查看");
        Assert.Equal((95, 1), (Points, Server.Context.Recommendations.Used(uid, record)));

        client.Click("RZFPNUpper");
        client.Until(() => client.FindAll<RadioButton>("TabMistakes").Any());
        client.Click("TabMistakes");
        client.Click("blunderPoint");
        client.Until(() => Shown.Move == BeforeBlunder && client.Shows("实战 ( S ) : 黑") && client.Shows($"最大失误:第{SampleGames.BlunderMove}手"));
        client.Click("TabGrades");
        client.Until(() => client.Shows("平均胜率损失"));
        ClickPoint(0, 0);
        client.Click("startButton");
        client.Until(() => client.Shows("澄弈推荐>>白"));
        client.Click("startButton");
        Assert.Equal(ShowTryOrlenState, Shown.Status);

        client.Click("Newshare");
        client.Click("YPKongJianButton");
        client.Until(() => client.Shows("链接已复制"));
        Assert.EndsWith("report=2", client.In(() => CorvinCommon.Inst.H5shareMaker));
    }

    [AvaloniaFact]
    public void A_tried_stone_is_confirmed_and_its_recommendation_buys_a_new_pack()
    {
        Begin();
        var record = SampleGames.Store(Server.Context, uid, "(;SZ[19]KM[3.75];B[pd];W[dp])");
        Open(record);
        client.Click("RZFPNromal");
        Confirm("澄弈胜率曲线申请成功");
        client.In(() => (XmlSetting.Inst.m_PutStoneConfirmTry, XmlSetting.Inst.m_putStoneSwitch) = (true, 3));
        ClickPoint(3, 15, lines: 19);
        Assert.False(client.Find<Button>("confirm_put_stone").IsEnabled);
        client.Click("left");
        client.Press(PhysicalKey.ArrowLeft);
        client.Click("confirm_put_stone");
        Assert.Equal((13, 3), client.In(() => Scene.Try.Mode.GetChessData.setPiece.GetSetPieceSequence()[1] is { } move ? (move.x, move.y) : default));

        // The engine has seen the position before, so that a busy machine is no reason for a refusal.
        Service.Wait(Server.Context.Analyst.Judge(GameLine.Read("(;SZ[19]KM[3.75];B[pd];W[nd])")!));
        while (Server.Context.Recommendations.Left(uid, record) > 0)
            Server.Context.Recommendations.TryUse(uid, record);
        client.Click("TryRecButton");
        Confirm("已扣除5分");
        client.Until(() => client.Shows("澄弈推荐 黑方胜率:") && client.Shows("澄弈推荐(21/40)"));
        var first = client.In(() => Scene.Try.Offered!.Point);
        ClickPoint(first.y, first.x, lines: 19);
        Assert.Equal(ShowTryOrlenState, Shown.Status);
        client.Click("try_close");
        Assert.Equal((TryState, 2), Shown);
        client.Click("try_close");
        Assert.Equal(((Read, 1), 90), (Shown, Points));

        client.In(() => XmlSetting.Inst.m_putStoneSwitch = 0);
        ClickPoint(9, 9, lines: 19);
        Assert.Equal((TryState, 1), Shown);
        client.Click("ConfirmBtn");
        Assert.Equal((TryState, 2), Shown);

        client.In(() => XmlSetting.Inst.m_PutStoneConfirmTry = false);
        client.Drag(client.Find<RezovEvBoard>("board"), lines: 19, from: (3, 3), to: (5, 6));
        Assert.Equal((TryState, 3), Shown);
        Assert.True(client.In(() => Scene.Try.Mode.GetChessData.setPiece.GetSetPieceSequence()[2] is { x: 6, y: 5 }));
    }

    [AvaloniaFact]
    public void A_recommendation_that_waits_for_the_engine_shows_its_place_and_then_comes_by_itself()
    {
        var record = Begin();
        Open(record);
        client.Click("RZFPNromal");
        Confirm("澄弈胜率曲线申请成功");
        GoToTheBlunder();

        // Our own service never lets anybody wait here.
        Session? waiting = null;
        var messages = Server.Context.TransitLink.Messages;
        messages.Remove(MTID_CS_RECOMMEND);
        messages.Remove(MTID_CS_RECOMMENDPOS);
        messages.On<RecommendReq, RecommendResp>(MTID_CS_RECOMMEND, MTID_SC_RECOMMEND, (from, request) => Reply(waiting = from, (int)CURVESTATUS.REC_FETCHING));
        messages.On<QueuePosReq, QueuePosResp>(MTID_CS_RECOMMENDPOS, MTID_SC_RECOMMENDPOS, (_, request) => new() { errcode = 0, qipu_id = record, hand = request.hand, pos = 0 });
        client.Click("Rec");
        client.PassUntil(() => client.Shows("当前排位1号"));
        messages.Send(waiting!, MTID_SC_RECOMMEND, Reply(waiting!, 0));
        client.Until(() => client.Shows("澄弈推荐(J)"));

        RecommendResp Reply(Session to, int code) => new()
        {
            errcode = code,
            uid = to.Uid,
            qipu_id = record,
            hand = SampleGames.BlunderMove,
            result = """{"result":0,"winratelist":"60","scorelist":"1.5","refpiclist":[{"c":1,"x":3,"y":4}]}""",
        };
    }

    [AvaloniaFact]
    public void A_variation_of_the_commentary_is_tried_and_left_and_the_scene_is_saved_as_a_picture()
    {
        client = SignIn("青山");
        var saved = new MemoryStream();
        client.In(() =>
        {
            DesktopShare.Inst.ChooseFile = _ => Task.FromResult<Stream?>(saved);
            Gallery.ReplaySamples.Choose(Gallery.ReplaySamples.Commented, gameType: 5, header: "");
            AppUIManager.Inst.CreatSceneUI(SceneType.OlderRecordScene);
            Scene.Try.Mode.GoTo(18);
        });
        Confirm("点击棋盘即可进行试下");
        client.Click(client.FindAll<Button>("VariationBtn").First());
        Assert.Equal((TryState, 21), Shown);
        client.Click("FastForwardBtn");
        Assert.Equal((TryState, 18), Shown);
        client.Click("TryBtn");
        Assert.Equal((Read, 18), Shown);

        client.In(() => Record_Share.ShowPicture(client.Find<RezovEvBoard>("board"), isReport: true));
        client.Click("PLButton");
        client.Until(() => client.Shows("图片已保存"));
        Assert.NotEmpty(saved.ToArray());
    }

    [AvaloniaFact]
    public void A_curve_that_takes_long_comes_by_itself_and_becomes_truer_and_one_that_never_comes_is_given_up()
    {
        var record = Begin();
        Open(record);
        var (faults, isLost) = (Server.Context.TransitLink.Faults, true);
        faults.Loses = (_, id) => isLost && id == (int)LegacyQivwq.MsgTypeID.MTID_SC_WINRATE;
        Server.Context.Engines.Size = 1;
        client.Click("RZFPNromal");
        client.PassUntil(() => client.Shows("请求澄弈超时"));
        client.Click("sure");

        isLost = false;
        client.Click("RZFPNromal");
        client.PassUntil(() => client.Shows("正在获取"));
        // From here on the engine is quicker than the service, as when that waits for a busy disk.
        Clock.Ticked += _ => SpinWait.SpinUntil(() => !Server.Context.Engines.IsAnalysing);
        Server.Context.Engines.Size = 3;
        Service.Wait(Server.Context.Analyst.Judge(GameLine.Read("(;SZ[9])")!));
        client.Until(() => client.In(() => Scene.Curve!.Curves) is not null);
        Assert.Equal(95, Points);
        var line = Server.Context.Reviews.LineOf(record)!;
        Service.Wait(Server.Context.Analyst.SettledCurveOf(line));
        var settled = Server.Context.Analyst.KnownCurve(line)!.Standings.Skip(1).Select(standing => Percent.OfFraction((float)standing.BlackRate));
        // Both requests get both curves, and the truer one must come last.
        Clock.Pass(1);
        Assert.Equal(settled, client.In(() => Scene.Curve!.Curves!.GetCureLineWinrateBySide(StoneColor.SC_BLACK).Select(point => point.value)));

        client.In(() => Scene.ShowOrlenFupan(false));
        client.Until(() => !client.FindAll<Button>("Rec").Any());
    }

    [AvaloniaFact]
    public void The_end_of_a_counted_game_on_eleven_lines_is_judged_by_area_and_the_move_before_by_territory()
    {
        Begin();
        Open(SampleGames.Store(Server.Context, uid, "(;SZ[11]KM[3.75];B[ff];W[cc])"));
        client.In(() => RoomManage.getChessbookRoom.gameInfo.SetResult(StoneColor.SC_BLACK, points: 75));
        client.Click("PosjudgementBtn");
        client.Until(() => client.Shows("领先"));
        Assert.False(client.Shows("黑贴3又3 / 4子"));

        client.In(() => Msgs.Inst.Fire(eEventType.RECORD_FUNCTION_WIDGET_SLIDER_ON_VALUE_CHANGED, new SliderEvent(SliderType.RecordNormal, .99995)));
        client.Click("PosjudgementBtn");
        client.Until(() => client.Shows("黑贴3又3 / 4子"));
    }

    long Begin()
    {
        client = SignIn("青山");
        uid = client.Uid;
        client.In(() => XmlSetting.Inst.m_ChessPrompt = false);
        return SampleGames.Store(Server.Context, uid);
    }

    /// <summary>No button leads to the scene: the replay page fetches the record for it.</summary>
    void Open(long record)
    {
        client.In(() => Entrances.Open.Record((ulong)record));
        client.Until(() => client.Screen == SceneType.RecordScene);
        client.In(() =>
        {
            var record = AppData.Inst.Record;
            AppData.Inst.Record = record with { Players = record.Players with { blackUid = uid } };
            AppUIManager.Inst.CreatSceneUI(SceneType.OlderRecordScene);
        });
        client.Until(() => client.FindAll<Button>("ToFirstStep").Any());
    }

    void Confirm(string alert)
    {
        client.Until(() => client.Shows(alert));
        client.Click("sure");
    }

    void GoToTheBlunder()
    {
        client.Click("ToFirstStep");
        for (var move = 0; move < BeforeBlunder; move++)
            client.Click("NextChessBtn");
    }

    void ClickPoint(int row, int col, int lines = 9)
    {
        var board = client.Find<RezovEvBoard>("board");
        client.ClickPoint(board, lines, row, col);
    }
}
