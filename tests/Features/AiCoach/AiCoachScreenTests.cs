/*
 * Plays the coach's features through the client's own controls against an in-process server, and
 * checks the outcome on both sides. A test signs in one or two clients, then opens a live
 * nine-line game with Begin, opens a stored sample game, or goes to one of the coach's pages.
 * Replies arrive while the clients run, so steps wait with Until for a text or a control, and with
 * PassUntil where time has to pass. The server's fault hooks stay in force until replaced, so a
 * test puts them back before it needs an answer again.
 */
using Avalonia.Input;
using Mochuan.Client.Features.ChessBook;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Ui.Board;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Game;
using Mochuan.Practice.Storage;
using Mochuan.Tests.Practice;
using GetAiCoachVipInfoResponse = proto.ai_coach_svr.GetAiCoachVipInfoResponse;
using PlayingType = proto.game.PlayingType;

namespace Mochuan.Tests.Features.AiCoach;

public sealed class AiCoachScreenTests : ClientTests
{
    /// <summary>In the games that begin from now on.</summary>
    int movesWithoutNames;

    /// <summary>
    /// Black and white both follow the record of the blunder, so the fault falls on a known move.
    /// That move is played, undone, played again and kept; the report, the review and the history
    /// must then tell of it.
    /// </summary>
    [AvaloniaFact]
    public void A_coached_game_from_the_trial_over_a_fault_to_the_report_and_the_history()
    {
        Server.House.CreatePlayer = _ => new Scripted();
        var client = SignIn("青山");
        client.Click("WeiQiButton");
        client.Click(client.Find<Panel>("GameModeSelectList").Children[^1]);
        client.Until(() => client.Shows("可免费体验3局"));
        Click(client, "ok");
        client.Click(client.Find<Panel>("aiMode").Children[0]);
        client.Until(() => client.Shows("体验券剩余3局"));
        client.In(() => Mochuan.Runtime.World.Current.Preferences.SetInt("gameModelSelectlsastAiModeIndex", 0));

        var room = Begin(PlayingType.E_PlayingType_AI, SampleGames.Blunder, Server.House.Sit(0), client);
        client.Until(() => Has(client, "dogHead") && Has(client, "OrLenZhiZhaoBtn"));
        Assert.Equal(2, Server.Context.Coach.PassesLeft(client.Uid, againstAi: true));
        AskForHintWhileTheQueueIsFull(client);
        // Black's stones are moves 1, 3 and 5. Play waits for its turn, so white's scripted moves
        // 2 and 4 fall in between.
        Play(client, 1, 1);
        Play(client, 1, 7);
        Play(client, 1, 4);
        client.Until(() => client.Shows("这手棋让胜率下降了"));
        // Counted on the server: white has not answered while the warning is open.
        Assert.Equal(SampleGames.BlunderMove, room.Match.Moves.Count);
        client.Click("UndoImg");
        client.Until(() => Moves(client) == SampleGames.BlunderMove - 1);
        Play(client, 1, 4);
        Click(client, "ContinueImg");
        client.Until(() => Moves(client) == SampleGames.BlunderMove + 1);
        client.Click("ResignBtn");
        Click(client, "sure");

        client.Until(() => client.Shows("关键在第5手"));
        client.Click("ReportButton");
        Click(client, "TabQiLi");
        client.Until(() => client.Shows("关键在第5手"));
        client.Click("TabBlunderAnalysis");
        client.Until(() => Has(client, "BlunderAnalysis"));
        // The analysis gives this point the round 4 where the summary text says move 5, so 4 is
        // also what GoTo takes below.
        Assert.Contains(client.In(() => Client.Features.Records.GoNotationController.Instance!.Review.Model.BlunderAnalysisPoints), point => point.round == 4);
        client.In(() => Client.Features.Records.GoNotationController.Instance!.Try.GoTo(4));
        client.Until(() => client.FindAll<Label>("actualCombat_evaluate").Any(grade => grade.Content is "失误"));

        client.In(() => AppUIManager.Inst.CreatSceneUI(SceneType.MainScene));
        Click(client, "AiButton");
        Click(client, "seeData");
        // One game is too few for a comparison. The fault counts once although it was played
        // twice, since the first was undone.
        client.Until(() => client.Shows("对局太少") && client.Shows("失误1"));
        Click(client, "report");
        client.Until(() => Has(client, "TabQiLi") && client.Shows("友谊赛") && client.Shows("中盘胜"));
        client.Press(PhysicalKey.Escape);
        client.Until(() => client.Shows("最近报告") && client.Shows("失误1"));
    }

    /// <summary>
    /// The member plays black and claims the won game three times: the first claim is refused, the
    /// second lapses unanswered, the third is accepted. A pending claim stops the clocks of both
    /// clients, and refusal or lapse starts them again.
    /// </summary>
    [AvaloniaFact]
    public void A_claim_is_refused_runs_out_and_is_accepted_while_the_clocks_stand()
    {
        var (member, other) = (SignIn("青山"), SignIn("白云"));
        Server.Context.Memberships.Extend(member.Uid, MemberTier.AiCoach, TimeSpan.FromDays(30));
        var games = Server.Context.PlayedGames;
        Server.Context.Accounts[member.Uid].Won = 3;
        // Three wins of the member feed what the opponent is told. In the first two games black
        // takes pd and pq, in either order; the third starts at jj. Hence three wins in a row and
        // 2 of 3 games with this opening.
        foreach (var opening in new[] { ";B[pd];W[dd];B[pq]", ";B[pq];W[dp];B[pd]", ";B[jj];W[dd];B[pd]" })
            games.Add(new() { Id = games.NewId(), Black = member.Uid, White = games.Find(1)!.White, BoardSize = 19, ChessRule = ChessRule.CHINA, Winner = 1, Sgf = $"({opening})" });
        // Rows a to i each get a black stone in columns c and f, which makes two full walls of
        // nine.
        var walls = string.Concat("abcdefghi".Select(row => $"AB[c{row}]AB[f{row}]"));
        var room = Begin(PlayingType.E_PlayingType_Dan, $"(;SZ[9];{walls})", new Seat(Server.Context.Accounts[other.Uid]), member, other);
        other.Until(() => Has(other, "awardAiCoach"));
        other.Click("awardAiCoach");
        Click(other, "ok");
        other.Until(() => other.Shows("败势"));
        other.Click("aiCoachHideButton");
        Assert.False(other.Shows("败势"));
        other.Until(() => other.Shows("连胜3局") && Has(other, "rateButton"));
        other.Click("rateButton");
        other.Until(() => other.Shows("对局太少，还无法比较") && other.Shows("3局中有2局这样开局"));
        other.Press(PhysicalKey.Escape);
        Server.Context.Gateway.Server(ServerType.AI_COACH_SVR).Push(other.Uid, proto.ai_coach_svr.ClientMessageID.NOTIFY_DISPLAY_DESC,
            new proto.ai_coach_svr.NotifyDisplayDesc { room_key = room.Key, desc = "对手下得很快" });
        other.Until(() => other.Shows("对手下得很快"));
        for (var row = 0; row < 5; row++)
        {
            Play(member, 6, row);
            Play(other, 8, row);
        }

        // A request to confirm a claim, with 7 as its requester, must not bring up the question.
        // Two more moves are played before the check, so that the client has moved on since the
        // push.
        Server.Context.Gateway.Server(ServerType.GAME_SVR).Push(other.Uid, proto.game.GoGameMessageID.GC_ADMIT_WIN_CONFIRM_NOTIFY,
            new proto.game.AdmitWinConfirmNotify { room_key = room.Key, requester_uid = 7 });
        Play(member, 6, 5);
        Play(other, 8, 5);
        Assert.False(Has(other, "end"));

        member.Until(() => member.Shows("局势已成"));
        member.Click("admitWin");
        Click(member, "ok");
        AwaitClocks(run: false);
        Click(other, "continue");
        member.Until(() => member.Shows("对方坚持死战"));
        AwaitClocks(run: true);
        Assert.False(member.Shows("局势已成"));

        // A new claim right after a refusal is put off for ten moves. ForgetClaim lifts that on
        // the server, so the next click goes through.
        member.Click("admitWin");
        member.Until(() => member.Shows("10手后可再次认赢"));
        ForgetClaim();
        member.Click("admitWin");
        AwaitClocks(run: false);
        other.Until(() => Has(other, "end"));
        // Nobody answers; time passes until the question closes by itself.
        other.PassUntil(() => !Has(other, "end"));
        AwaitClocks(run: true);

        ForgetClaim();
        Click(member, "admitWin");
        other.Until(() => other.Shows("免战绩结束"));
        Click(other, "end");
        member.Until(() => member.Shows("私教报告"));
        other.Until(() => other.Shows("本局不计败绩"));
        Assert.Equal(StoneColor.SC_BLACK, room.Match.Outcome!.Winner);
        // The winner goes from the 3 wins set above to 4; the opponent who gave in has no loss
        // entered.
        Assert.Equal((4, 0), (Server.Context.Accounts[member.Uid].Won, Server.Context.Accounts[other.Uid].Lost));

        using var http = new HttpClient();
        // The request is polled while the client keeps running, and Result is read once the task
        // is complete, so it does not block.
        var shared = http.GetStringAsync($"{Server.Context.Web.Address}/AiPrivateCoach/report?chess_id={room.Id}&color=1");
        member.Until(() => shared.IsCompleted);
        Assert.Contains("好手率", shared.Result);

        // Each value is read inside its own client. The wait ends when both equal run, so one
        // clock out of step keeps it going.
        void AwaitClocks(bool run) => member.Until(() => new[] { member, other }.All(each => each.In(() => GameData.Inst.timerIsActive) == run));

        // As if ten more moves had been played.
        void ForgetClaim() => room.SeatOf(member.Uid)!.NextClaim = 0;
    }

    /// <summary>
    /// Three games are stored though one is opened: after a single game, the trial test above is
    /// told that there are too few.
    /// </summary>
    [AvaloniaFact]
    public void A_member_has_a_stored_game_analysed_asks_for_a_move_and_gets_a_radar()
    {
        var client = SignIn("青山");
        Server.Context.Memberships.Extend(client.Uid, MemberTier.AiCoach, TimeSpan.FromDays(30));
        var games = Enumerable.Range(0, 3).Select(_ => SampleGames.Store(Server.Context, client.Uid)).ToList();
        var record = new PCChessBook(games[0], new(client.Uid, 0, "青山", "", 0), new(1, 0, "白云", "", 0));
        client.In(() => RecordOpener.Inst.Open(record));
        Click(client, "OpenAiCoach");
        client.Until(() => Has(client, "TabQiLi"));
        Click(client, "RZTJButton");
        client.Until(() => Server.Context.Recommendations.Used(client.Uid, games[0]) == 1 && !Has(client, "RZTJButton"));

        client.In(Client.Features.AiCoach.AiCoachInfoView.ShowAiCoachInfoView);
        client.Until(() => client.Shows("长于") && client.Shows("好手率"));
    }

    [AvaloniaFact]
    public void A_locked_tab_sells_the_coach_and_then_shows_its_part_of_the_report()
    {
        var client = SignIn("青山");
        var game = SampleGames.Store(Server.Context, client.Uid);
        client.In(() => RecordOpener.Inst.Open(new PCChessBook(game, new(client.Uid, 0, "青山", "", 0), new(1, 0, "白云", "", 0))));
        Click(client, "RZFPNromal");
        Click(client, "sure");
        Click(client, "TabQiLi");
        Click(client, "UnlockCoach");
        Click(client, "subscribeBtn");
        Click(client, "OkButton");
        Click(client, "kitSucceed");
        client.Until(() => client.Shows("每手损失"));
        // The label could also appear with an unfilled figure, so a loss of 0 is ruled out.
        Assert.False(client.Shows("每手损失0子"));
    }

    [AvaloniaFact]
    public void The_page_about_the_coach_sells_a_month()
    {
        var client = SignIn("青山");
        client.Click("AiButton");
        Click(client, "seeDetail");
        Click(client, "offer");
        Click(client, "OkButton");
        Click(client, "kitSucceed");
        // The sale is judged by the server's membership, not by what the page says.
        client.Until(() => Server.Context.Coach.IsMember(client.Uid));
    }

    /// <summary>
    /// Names are hidden for three moves. After two moves the offer must still be missing; black's
    /// second stone is the third move and brings it.
    /// </summary>
    [AvaloniaFact]
    public void The_coach_offers_its_help_as_soon_as_the_opponent_is_known()
    {
        var (client, other) = (SignIn("青山"), SignIn("白云"));
        // Begin copies this into the game's rule, so it has to be set first.
        movesWithoutNames = 3;
        Begin(PlayingType.E_PlayingType_Dan, "(;SZ[9])", new Seat(Server.Context.Accounts[other.Uid]), client, other);
        Play(client, 4, 4);
        Play(other, 2, 2);
        Assert.False(Has(client, "awardAiCoach"));
        Play(client, 6, 6);
        client.Until(() => Has(client, "awardAiCoach"));
    }

    [AvaloniaFact]
    public void A_subscription_to_the_coach_is_ended_by_its_user()
    {
        const int renewing = 14004;
        var client = SignIn("青山");
        using (Server.World.Enter())
            Server.Context.Shop.Sell(client.Uid, Server.Context.Shop.Catalogue[renewing], 1);
        client.In(() => AppUIManager.Inst.OpenFGUIByWindow(new Client.Features.Profile.HelpAndFeedbackView()));
        client.Click("goSubscribeBtn");
        client.Until(() => client.Shows("AI私教自动续费") && client.Shows("已开启连续包月"));
        client.Click(client.FindAll<Button>("goCloseSubscribe").Last());
        Click(client, "sure");
        client.Until(() => client.Shows("AI私教vip自动续费已关闭"));
    }

    /// <summary>
    /// The server's own notice is lost and two are sent by hand: one for another game, which must
    /// change nothing, then the right one, which must open the report.
    /// </summary>
    [AvaloniaFact]
    public void An_analysis_ends_with_its_own_notice_and_its_record_reminds_of_the_renewal()
    {
        const proto.ai_coach_svr.ClientMessageID finish = proto.ai_coach_svr.ClientMessageID.CONVERT_FINISH_NOTIFY;
        var (client, wasAsked) = (SignIn("青山"), false);
        // Two and a half days are rounded up to the 3 days of the reminder below.
        Server.Context.Memberships.Extend(client.Uid, MemberTier.AiCoach, TimeSpan.FromDays(2.5));
        var record = new PCChessBook(SampleGames.Store(Server.Context, client.Uid), new(client.Uid, 0, "青山", "", 0), new(1, 0, "白云", "", 0));
        // The assignment stands last, so it runs for the finish notice alone; being true, it both
        // records that the notice was due and loses it.
        Server.Context.Gateway.Faults.Loses = (server, id) => server == ServerType.AI_COACH_SVR && id == (int)finish && (wasAsked = true);
        var notices = 0;
        client.In(() => Client.Features.AiCoach.AiCoachController.Inst.ActionOnConvertFinishNotify += _ => notices++);
        client.In(() => RecordOpener.Inst.Open(record));
        Click(client, "OpenAiCoach");
        client.Until(() => wasAsked);
        Server.Context.Gateway.Faults.Loses = (_, _) => false;

        Notify(record._id + 1);
        // The count proves that the other game's notice was handled. Without it, the button might
        // remain just because nothing had arrived yet.
        client.Until(() => notices == 1);
        Assert.True(Has(client, "OpenAiCoach"));
        Notify(record._id);
        client.Until(() => Has(client, "TabQiLi"));

        client.In(() => RecordOpener.Inst.Open(record));
        client.Until(() => Has(client, "renewalAiCoachText") && Has(client, "TabQiLi") && client.Shows("剩余3天"));
        Assert.True(client.Shows("青山"));

        void Notify(long game) =>
            Server.Context.Gateway.Server(ServerType.AI_COACH_SVR).Push(client.Uid, finish, new proto.ai_coach_svr.ConvertFinishNotify { chess_id = game });
    }

    /// <summary>
    /// Opening an analysis goes wrong in four ways: no reply about the membership, an error code in
    /// that reply, a wait the user leaves, and a wait that runs out.
    /// </summary>
    [AvaloniaFact]
    public void One_who_waits_for_an_analysis_may_leave_and_is_told_when_it_takes_too_long()
    {
        var client = SignIn("青山");
        Server.Context.Memberships.Extend(client.Uid, MemberTier.AiCoach, TimeSpan.FromDays(30));
        var record = new PCChessBook(SampleGames.Store(Server.Context, client.Uid), new(client.Uid, 0, "青山", "", 0), new(1, 0, "白云", "", 0));
        client.In(() => RecordOpener.Inst.Open(record));
        client.Until(() => Has(client, "OpenAiCoach"));

        // A member whose membership is not known is not offered another.
        Server.Gateway.Faults.Loses = (server, _) => server == ServerType.AI_COACH_SVR;
        client.Click("OpenAiCoach");
        client.PassUntil(() => client.Shows("请求超时"));
        Server.Gateway.Faults.Loses = (_, _) => false;
        // A returned response takes the place of the real one; null lets other types through.
        Server.Gateway.Faults.Refuses = type => type == typeof(GetAiCoachVipInfoResponse) ? new GetAiCoachVipInfoResponse { result = 5 } : null;
        client.Click("OpenAiCoach");
        client.Until(() => client.Shows("错误码：5"));
        Assert.False(Has(client, "subscribeBtn"));
        Server.Gateway.Faults.Refuses = _ => null;

        Server.Context.Engines.Size = 1;
        client.Click("OpenAiCoach");
        client.Until(() => client.Shows("分析中"));
        client.Press(PhysicalKey.Escape);
        StaysAway(20);
        client.Click("OpenAiCoach");
        client.Until(() => client.Shows("分析中"));
        client.PassUntil(() => client.Shows("分析超时，请重新打开棋谱查看"));
        StaysAway(20);

        // The assertion sits inside the condition, so it is repeated while the time passes and not
        // made just once at the end.
        void StaysAway(double seconds)
        {
            var end = client.World.Time + seconds;
            client.PassUntil(() =>
            {
                Assert.False(client.Shows("分析中"));
                return client.World.Time > end;
            });
        }
    }

    static bool Has(TestClient client, string name) => client.FindAll<Control>(name).Any();

    static void Click(TestClient client, string name)
    {
        client.Until(() => Has(client, name));
        client.Click(name);
    }

    static int Moves(TestClient client) => client.In(() => RoomManage.PlayRoomInst.GetChessData().setPiece.GetLastViewRound());

    /// <summary>
    /// Puts a stone at column x and row y, both counted from 0 to 8. It returns when this client
    /// shows the move, so the point must be playable or the wait cannot succeed.
    /// </summary>
    static void Play(TestClient client, int x, int y)
    {
        // Distances on a nine-line board: column 6 lies at 60.4 + 6 × 71.9 = 491.8. Another board
        // size needs other numbers.
        const double first = 60.4, gap = 71.9;
        client.Until(() => Has(client, "LeftTurn"));
        var moves = Moves(client);
        client.ClickAt(client.Find<RezovEvBoard>("MainBoard"), new(first + gap * x, first + gap * y));
        // Not exactly one more, because a quick reply may already have raised the count by two.
        client.Until(() => Moves(client) > moves);
    }

    /// <summary>The coach's own choice stands in for the hint.</summary>
    void AskForHintWhileTheQueueIsFull(TestClient client)
    {
        const pos_judge_svr.POS_MSG_ID hint = pos_judge_svr.POS_MSG_ID.MTID_ORLEN_REPLAY;
        var wasAsked = false;
        Server.Context.Gateway.Faults.Loses = (server, id) => server == ServerType.POS_JUDGE_SVR && id == (int)hint && (wasAsked = true);
        client.Click("OrLenZhiZhaoBtn");
        client.Until(() => wasAsked);
        Server.Context.Gateway.Faults.Loses = (_, _) => false;
        Server.Context.Gateway.Server(ServerType.POS_JUDGE_SVR).Push(client.Uid, hint,
            new pos_judge_svr.OrlenReplayResponse { result = (int)pos_judge_svr.POS_ERR_CODE.NEC_KATAGO_RENJI_QUEUE_COUNT_LIMIT });
        client.Until(() => !client.Shows("分析中"));
        Assert.Contains("on", client.Find<Button>("OrLenZhiZhaoBtn").Classes);
        client.Click("OrLenZhiZhaoBtn");
    }

    /// <summary>A game on nine lines from the set-up stones of a record. The first client is black.</summary>
    GameRoom Begin(PlayingType kind, string sgf, Seat white, params TestClient[] clients)
    {
        var rule = new PlayedGame { BoardSize = 9, ChessRule = ChessRule.CHINA, Komi = Match.AreaKomi, PlayingType = (int)kind, Black = clients[0].Uid, White = white.Uid }.Rule();
        (rule.jushi_time, rule.offline_timeout_time, rule.hide_opponent_info_step) = (1800, 300, movesWithoutNames);
        var black = new Seat(Server.Context.Accounts[clients[0].Uid]);
        // Replay(0) stops before the first move, so the match takes over the record's set-up
        // stones but none of its moves.
        var room = Server.Context.Games.Open(new Match(rule, [.. new PlayedGame { BoardSize = 9, Sgf = sgf }.Replay(0).Stones()]), new() { board_size = 9 }, black, white);
        foreach (var client in clients)
            client.In(() =>
            {
                // ReqReady takes no room, so the room has to be made known first.
                GameSvrMgr.Inst.SetGameInfo(room.Key);
                GameSvrCommand.ReqReady();
            });
        return room;
    }

    /// <summary>Plays white's moves of the game with the blunder.</summary>
    sealed class Scripted : IGoPlayer
    {
        /// <summary>
        /// The number of moves played is the index into the record, so nothing is remembered and an
        /// undo does no harm: after five moves the answer is Moves[5], the sixth. Black must follow
        /// the record too, and a game that outruns it ends in an index exception.
        /// </summary>
        public Task<Choice> Choose(Match match, CancellationToken cancel)
        {
            var move = GameLine.Read(SampleGames.Blunder)!.Moves[match.Moves.Count];
            return Task.FromResult(new Choice(move.X, move.Y));
        }
    }
}
