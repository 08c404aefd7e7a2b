using System.Text.Json.Nodes;
using Mochuan.Client.Features.Ai;
using pos_judge_svr;
using proto.ai_coach_svr;
using ProtoBuf;
using static proto.ai_coach_svr.ClientMessageID;
using static pos_judge_svr.POS_ERR_CODE;
using static pos_judge_svr.POS_MSG_ID;

namespace Mochuan.Tests.Practice;

public sealed class ReviewServiceTests : IDisposable
{
    const int TooFewPoints = (int)NEC_ORLEN_SCORE_NOT_ENOUGH, HasCancelled = (int)NEC_ORLEN_REPLAY_HAS_CANCEL;

    readonly PracticeService service = new();
    readonly PracticePlayer player;
    readonly long record;

    public ReviewServiceTests()
    {
        player = service.LogIn("甲");
        record = SampleGames.Store(service.Context, player.Uid);
    }

    long Points => service.Context.Wallet.Balance(player.Uid, Asset.AiPoints);

    public void Dispose() => service.Dispose();

    [Fact]
    public void Review_recommendation_and_report_are_paid_once_and_agree_on_the_blunder()
    {
        Assert.Equal(-10, Recommend().result);
        // At first sight; then the engine looks longer.
        var review = Review();
        Assert.Equal("正在分析中", review.result_str);
        while (!string.IsNullOrEmpty(review.result_str))
            review = Review();
        var (advice, again) = (Recommend(), Recommend());
        Assert.Equal((95, 19, 19), (again.score_count, advice.rec_lefttimes, again.rec_lefttimes));
        var best = advice.recommendt.orlen_result.moveInfos[0];
        Assert.Equal((3, 4, 1), (best.pv[0].x, best.pv[0].y, best.pv[0].color));
        Assert.Equal(1 - review.winrate[SampleGames.BlunderMove - 2], best.winrate!.Value, 0.0001);
        Assert.Equal(SampleGames.BlunderMove, Assert.Single(Review().recommend_list).hand);

        Assert.Equal(record, Assert.Single(player.Ask<NewOrlenReplayListRequest, NewOrlenReplayListResponse>(
            MTID_NEW_ORLEN_REPLAY_LIST, new()).item).qipu_id);

        Assert.NotEqual(0, (int)Page("HttpOrlenReportResult", "chessid", record)["result"]!);
        Assert.Equal([3, 3], new[] { OrderReport().status, OrderReport().status });
        Assert.Equal(75, Points);
        Assert.Equal(2, player.Ask<NewOrlenChessReplayStatusRequest, NewOrlenChessReplayStatusResponse>(
            MTID_NEW_ORLEN_CHESS_REPLAY_STATUS, new() { qipu_id = record }).replay_type);
        Assert.NotEqual(0, (int)Page("HttpOrlenReportResult", "chessid", record, key: "guessed")["result"]!);

        var report = Page("HttpOrlenReportResult", "chessid", record);
        Assert.Equal(SampleGames.BlunderMove, (int)report["black_stat"]!["max_lose_round"]!);
        using var client = new TestWorld();
        var wrapper = new OrLenWinrateModelWrapper();
        var moves = service.Context.Reviews.LineOf(record)!.Moves.Select(move => new Rules.Model.SetPiece(move.X, move.Y, move.Side));
        wrapper.SetGaojiDataNew(new() { mainBranch = new(moves) }, report.ToJsonString(), BoardSize.BS_9);
        var worst = wrapper._roomModel.GaojiWinrate.Rounds.Where(round => round.Color == StoneColor.SC_BLACK).MaxBy(round => round.ActualWinrate?.WinPercentDiff)!;
        Assert.Equal((SampleGames.BlunderMove - 1, MoveGrade.Fault), (worst.Round, worst.ActualWinrate!.Evalue));
        Assert.Equal(Percent.OfFraction(review.winrate[worst.Round]), worst.ActualWinrate.WinPercent);
        Assert.Contains(wrapper._roomModel.BlunderAnalysisPoints, point => point.round == worst.Round);

        var listed = Assert.Single(Page("HttpOrlenReplayChess", "last_chessid_index", 9_000_000_000)["chess_list"]!.AsArray())!;
        Assert.Contains($"{record}", (string)listed["chess"]!);
        Assert.Empty(Page("HttpOrlenReplayChess", "last_chessid_index", (long)listed["start_time"]!)["chess_list"]!.AsArray());
    }

    [Fact]
    public void The_report_the_coach_and_his_history_count_the_same_mistakes()
    {
        var game = SampleGames.Store(service.Context, player.Uid, service.Context.PlayedGames.Find(12)!.Sgf);
        service.Context.Memberships.Extend(player.Uid, MemberTier.AiCoach, TimeSpan.FromDays(1));
        player.Ask<ConvertToAiCoachAnalyzeRequest, ConvertToAiCoachAnalyzeResponse>(CONVERT_TO_AI_COACH_ANALYZE, new() { chess_id = game });
        player.Ask<OrlenReportRequest, OrlenReportResponse>(MTID_ORLEN_REPORT, new() { chessid = game });

        var report = Page("HttpOrlenReportResult", "chessid", game);
        var coach = player.Ask<GetAICoachReportRequest, GetAICoachReportResponse>(GET_AI_COACH_REPORT, new() { chess_id = game });
        var (black, white) = (Faults("black_stat"), Faults("white_stat"));
        Assert.NotEmpty(black);
        Assert.Equal(black.Concat(white), coach.key_point_list.Select(key => key.hand!.Value));
        Assert.Equal(MoveGrade.All.Select(grade => (int)report["black_stat"]![$"level{OrlenStat.LevelOf(grade)}"]!), coach.fahui_list.Select(row => row.black_hand!.Value));
        var row = Assert.Single(player.Ask<GetAICoachReportListRequest, GetAICoachReportListResponse>(GET_AI_COACH_REPORT_LIST, new() { page = 1 }).report_list);
        Assert.Equal(black.Length, row.user_list.Single(user => user.uid == player.Uid).shi_wu_num);

        int[] Faults(string side) => [.. report[side]!["fault_round"]!.AsArray().Select(move => (int)move!)];
    }

    [Fact]
    public void The_twenty_first_recommendation_buys_a_pack_and_without_points_nothing_is_sold()
    {
        service.Context.Wallet.TryTake(player.Uid, Asset.AiPoints, 91, "test");
        var replies = Enumerable.Range(0, 41).Select(attempt => Candidates(SampleGames.Blunder, record: 1000 + attempt)).ToList();
        Assert.Equal([(0, 9), (19, 4), (0, 4)], new[] { replies[19], replies[20], replies[39] }.Select(reply => (reply.card_count, reply.score_count)));
        Assert.Equal([TooFewPoints, TooFewPoints, TooFewPoints], new[] { replies[40].result, Review().result, OrderReport().result });
        Assert.Equal(19, Candidates(SampleGames.Blunder, record).replay_remaining_times);
        Assert.Equal(4, Points);
    }

    [Fact]
    public void Analyses_queue_up_and_one_that_is_cancelled_costs_nothing()
    {
        var other = service.LogIn("乙");
        service.Context.Engines.Size = 0;
        foreach (var each in new[] { player, other })
            each.Say(MTID_ORLEN_REPLAY, new OrlenReplayRequest { sgf = SampleGames.Blunder, rec_type = 1 });
        var place = other.Ask<OrlenReplayStatusRequest, OrlenReplayStatusResponse>(MTID_ORLEN_REPLAY_STATUS, new() { sgf = SampleGames.Blunder });
        player.Ask<OrlenReplayCancelRequest, OrlenReplayCancelResponse>(MTID_ORLEN_REPLAY_CANCEL, new() { sgf = SampleGames.Blunder });
        service.Context.Engines.Size = 2;
        Assert.Equal((1, HasCancelled), (place.rank, player.Hear<OrlenReplayResponse>(MTID_ORLEN_REPLAY).result));
        Assert.Equal(19, other.Hear<OrlenReplayResponse>(MTID_ORLEN_REPLAY).card_count);
        Assert.Equal(20, player.Ask<FetchOrlenAiCardRequest, FetchOrlenAiCardResponse>(MTID_FETCH_ORLEN_AI_CARD, new()).card_count);
    }

    [Fact]
    public void A_failing_engine_or_an_impossible_position_costs_nothing()
    {
        Assert.Equal((int)NEC_KATAGO_SGF_PRASE_ERROR, Candidates("(;SZ[9];B[aa];W[aa])", 0).result);
        service.Context.Engines.Dispose();
        Assert.All(
            new[] { Candidates(SampleGames.Blunder, 0).result, Review().result, OrderReport().result },
            result => Assert.Equal((int)NEC_KATAGO_QUERY_ERROR, result));
        var card = player.Ask<FetchOrlenAiCardRequest, FetchOrlenAiCardResponse>(MTID_FETCH_ORLEN_AI_CARD, new());
        Assert.Equal((100, 20), (card.score_count, card.card_count));
    }

    [Fact]
    public void The_chances_of_a_running_game_are_told_as_often_as_the_membership_allows()
    {
        player.Ask<proto.ai_svr.PlayAgainstAiByGradeRequest, proto.ai_svr.PlayAgainstAiByGradeResponse>(
            proto.ai_svr.ClientMessageID.PLAY_AGAINST_AI_BY_GRADE, new() { broad_size = 9, color = 1, handicap = 1 });
        player.GetReady();
        player.Begin();
        // Two engines look at the position at once: either may answer first.
        player.Say(MTID_ADVANCED_POS_JUDGE, new AdvancedPosJudgeRequest());
        player.Say(MTID_ADVANCED_POS_JUDGE, new AdvancedPosJudgeRequest());
        AdvancedPosJudgeResponse[] replies = [Judgement(), Judgement()];
        Assert.Equal([0, (int)NEC_ADVANCED_POS_JUDGE_COUNT_LIMIT], replies.Select(reply => reply.result).Order());
        var told = replies.Single(reply => reply.result == 0);
        Assert.Equal(0, told.left_use_count);
        Assert.InRange(told.black_win ?? 0, 51, 99);
        service.Context.Memberships.Extend(player.Uid, MemberTier.Gold, TimeSpan.FromDays(1));
        Assert.Equal(2, player.Ask<GetAdvancedPosJudgeCountRequest, GetAdvancedPosJudgeCountResponse>(
            MTID_GET_ADVANCED_POS_JUDGE_COUNT, new()).left_use_count);

        AdvancedPosJudgeResponse Judgement() => player.Hear<AdvancedPosJudgeResponse>(MTID_ADVANCED_POS_JUDGE);
    }

    NewOrlenReplayResponse Review() => player.Ask<NewOrlenReplayRequest, NewOrlenReplayResponse>(MTID_NEW_ORLEN_REPLAY, new() { qipu_id = record });

    NewOrlenRecommandResponse Recommend() =>
        player.Ask<NewOrlenRecommandRequest, NewOrlenRecommandResponse>(
            MTID_NEW_ORLEN_RECOMMAND, new() { qipu_id = record, hand = SampleGames.BlunderMove, rec_type = 3 });

    OrlenReportResponse OrderReport() => player.Ask<OrlenReportRequest, OrlenReportResponse>(MTID_ORLEN_REPORT, new() { chessid = record });

    OrlenReplayResponse Candidates(string sgf, long record) =>
        player.Ask<OrlenReplayRequest, OrlenReplayResponse>(MTID_ORLEN_REPLAY, new() { sgf = sgf, replay_chessbook_id = record, rec_type = 1 });

    JsonNode Page(string name, string field, long value, string? key = null)
    {
        using (service.Server.World.Enter())
            key ??= ServiceSettings.Inst.Key("requests");
        var token = UtilityTools.MD5_32($"{player.Uid}{value}{key}");
        var address = $"{service.Context.Web.Address}/judge/{name}?uid={player.Uid}&{field}={value}&count=100&token={token}";
        return JsonNode.Parse(service.Wait(service.Http.GetStringAsync(address)))!;
    }
}
