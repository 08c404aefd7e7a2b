using System.Globalization;
using Avalonia;
using Avalonia.Input;
using Mochuan.Client.Features.Records;
using Mochuan.Client.Ui.Board;
using Mochuan.Client.Ui.Dialogs;

namespace Mochuan.Tests.Features.Records;

public sealed class ReplayScreenTests : ClientTests
{
    const int Commented = 2;

    TestClient client = null!;
    int commentArrivals;

    TryMode Try => client.In(() => GoNotationController.Instance!.Try);

    int Round => client.In(() => Try.CurRoundNumInt);

    bool IsJudged => client.FindAll<TextBlock>("FormChessLead").Any();

    [AvaloniaFact]
    public void Buttons_keys_and_wheel_walk_through_a_commented_record_and_its_variations()
    {
        OpenCommentedRecord();
        var last = Round;
        client.Press(PhysicalKey.ArrowRight);
        Assert.True(client.Shows("已经是最后一手了"));
        client.Click("FastForwardBtn");
        client.Press(PhysicalKey.ArrowRight);
        client.TurnWheel(client.Find<RezovEvBoard>("MainBoard"), -1);
        client.Press(PhysicalKey.ArrowUp);
        Assert.Equal((last - 8, last - 8), (Round, client.Find<MoveSlider>("SlideChess").Value));

        client.Press(PhysicalKey.Home);
        while (!client.FindAll<Button>("VariationBtn").Any() && Round < last)
            client.Press(PhysicalKey.ArrowRight);
        var fork = Round;
        client.Click("VariationBtn");
        Assert.True(client.Shows("结束试下") && Round > fork);
        client.Press(PhysicalKey.Home);
        Assert.Equal(fork, Round);
        client.Click("TryBtn");
        client.Press(PhysicalKey.End);
        Assert.Equal(last, Round);

        client.Click("TryBtn");
        client.In(OnlineUsersWindow.OnClickOnlineButton);
        client.Click("CloseButton");
        client.Click("HelpBtn");
        client.Press(PhysicalKey.Escape);
        Assert.Equal((0, true), (client.FindAll<Border>("DetailsGroup").Count(), client.In(() => Try.isTry)));
        client.Press(PhysicalKey.Escape);
        Assert.Equal((SceneType.RecordScene, false), (client.Screen, client.In(() => Try.isTry)));
        client.Press(PhysicalKey.Escape);
        Assert.Equal(SceneType.ChessBookListScene, client.Screen);
        Assert.Single(client.In(Client.Features.ChessBook.RecentRecords.InitZuijin));
    }

    [AvaloniaFact]
    public void Neither_a_judgement_nor_a_tried_move_outlasts_its_position()
    {
        OpenCommentedRecord();
        var same = client.In(() =>
        {
            var (page, room) = (GoNotationController.Instance!, GoNotationController.GetOriginRoom);
            page.OnClickTrend();
            var after = PosJudgement.TrendRequest(room.GetChessData().board, room.gameInfo.rule, "");
            page.Try.GoTo(0);
            return after;
        });
        client.Until(() => same.IsCompleted);
        Assert.False(IsJudged);

        client.ClickAt(client.Find<RezovEvBoard>("MainBoard"), new Point(348, 348));
        client.Click("PosjudgementBtn");
        client.Until(() => IsJudged);
        client.In(() => Entrances.Open.Record(AppData.Inst.RecordChessID));
        client.Until(() => !Try.isTry);
        Assert.False(IsJudged);
    }

    [AvaloniaFact]
    public void A_judgement_favours_neither_who_has_moved_nor_who_is_to_move()
    {
        OpenCommentedRecord();
        var game = Server.Context.Reviews.LineOf(client.In(() => (long)AppData.Inst.RecordChessID))!;
        var curve = Server.Context.Analyst.KnownCurve(game)!;
        Assert.InRange(Enumerable.Range(20, 20).Average(move => (LeadAfter(move) - curve.Standings[move].BlackLead) * (move % 2 == 0 ? 1 : -1)), -2.5, 2.5);

        double LeadAfter(int move)
        {
            var judged = client.In(() =>
            {
                GoNotationController.Instance!.Try.GoTo(move);
                var room = GoNotationController.GetOriginRoom;
                return PosJudgement.TrendRequest(room.GetChessData().board, room.gameInfo.rule, "");
            });
            client.Until(() => judged.IsCompleted);
            return 2 * double.Parse(judged.Result.ShuZi, CultureInfo.InvariantCulture) - game.Size * game.Size - judged.Result.fKomi_rsp;
        }
    }

    [AvaloniaFact]
    public void A_refused_judgement_does_not_read_like_a_slow_network()
    {
        OpenCommentedRecord();
        Server.Context.Web.Faults.Refuses = path => path.EndsWith("Judgement", StringComparison.Ordinal) ? """{"result":-1}""" : null;
        client.Click("PosjudgementBtn");
        client.Until(() => client.Shows("形势判断失败：-1"));
    }

    [AvaloniaFact]
    public void A_tried_stone_waits_for_a_second_click_where_the_user_has_set_that()
    {
        OpenCommentedRecord();
        client.In(() => XmlSetting.Inst.m_PutStoneConfirmTry = true);
        var (board, lines) = (client.Find<RezovEvBoard>("MainBoard"), client.In(() => GoNotationController.Instance!.Try.GetChessData.board.size));
        client.ClickPoint(board, lines, 0, 0);
        client.ClickPoint(board, lines, 0, 1);
        client.ClickPoint(board, lines, 0, 1);
        Assert.False(Try.isTry);
        Clock.Jump(0.6);
        client.ClickPoint(board, lines, 0, 1);
        Assert.Equal("01", client.In(() => Try.GetChessData.board.GetPieces()[..2].Replace('2', '1')));
    }

    [AvaloniaFact]
    public void The_charged_judgement_is_read_like_the_free_one_and_both_know_what_black_gives_for_his_handicap()
    {
        OpenCommentedRecord();
        var room = client.In(() => GoNotationController.GetOriginRoom);
        var rule = new Rules.Model.GameRule { chessRule = ChessRule.CHINA, handicap = 9 };
        var charged = client.In(() => PosJudgement.TrendRequestNoCost(room.GetChessData().board, rule, "1"));
        client.Until(() => charged.IsCompleted);
        Assert.True(charged.Result is ({ Failure: null, JudgeResultString.Length: 361, BlackPoints: > 0, fKomi_rsp: 9 }, ""));
        var judgement = charged.Result.Judgement!;
        Assert.Equal(judgement.JudgeResultString, string.Concat(judgement.judgeResult.Cast<char>()));
    }

    [AvaloniaFact]
    public void The_older_site_has_the_comments_too()
    {
        OpenCommentedRecord();
        client.Until(() => commentArrivals == 1);
        client.In(() => Client.Features.ChessBook.RecordOpener.Inst.GetChessBookRichCommentByID((long)AppData.Inst.RecordChessID));
        client.Until(() => commentArrivals == 2);
    }

    [AvaloniaFact]
    public void Whoever_opens_a_record_sees_that_he_waits_until_it_is_there()
    {
        ChooseCommentedRecord(secondsLate: 12);
        Clock.Pass(10);
        Assert.NotNull(client.In(() => WindowManger.Inst.Find<Ring>()));
        client.PassUntil(() => client.Screen == SceneType.RecordScene);
        Assert.Null(client.In(() => WindowManger.Inst.Find<Ring>()));
    }

    void OpenCommentedRecord()
    {
        ChooseCommentedRecord();
        client.Until(() => client.Screen == SceneType.RecordScene);
    }

    void ChooseCommentedRecord(double secondsLate = 0)
    {
        client = SignIn("青山");
        client.In(() => UserSession.Current.Listen(eEventType.GRANDSTAND_FGUI_REFRESH_BOARD, _ => commentArrivals++));
        client.In(SceneBottomFunctionHandler.ChessClickHandler);
        client.Tick();
        client.Click(client.Find<Panel>("tabList").Children[Commented]);
        client.Until(() => client.FindAll<Button>("record").Any());
        Server.Context.Web.Faults.Delay = () => secondsLate;
        client.Click(client.FindAll<Button>("record").First());
    }
}
