using pos_judge_svr;
using proto;
using static LegacyQivwq.MsgTypeID;
using static proto.CURVESTATUS;

namespace Mochuan.Practice.Analysis;

/// <summary>The review in the older record scene's messages. It is the same review, at the same prices, as that of the replay page.</summary>
/// <remarks>What takes long is answered twice: with 'being fetched', and with the result when it is there.</remarks>
sealed class OlderReviewServer(PracticeContext practice)
{
    /// <summary>Nobody has to wait for a recommendation.</summary>
    const int NotQueued = -1;

    readonly ReviewServer reviews = new(practice);
    readonly AnalysisServer analysis = new(practice);

    MessageServer Server => practice.TransitLink.Messages;

    public static void AddTo(PracticeContext practice)
    {
        var (older, server) = (new OlderReviewServer(practice), practice.TransitLink.Messages);
        server.OnAsync<CurveReq, CurveResp>(MTID_CS_WINRATE, MTID_SC_WINRATE, older.Curve);
        server.OnAsync<RecommendReq, RecommendResp>(MTID_CS_RECOMMEND, MTID_SC_RECOMMEND, older.Recommend);
        server.On<QueuePosReq, QueuePosResp>(MTID_CS_RECOMMENDPOS, MTID_SC_RECOMMENDPOS, (_, _) => new() { errcode = NotQueued });
        server.On<CurveTimesReq, CurveTimesResp>(MTID_CS_CURVETIMESREQ, MTID_SC_CURVETIMESREQ, older.CurveTimes);
        server.OnAsync<Man_RecommendReq, Man_RecommendResp>(MTID_CS_MANRECOMMEN, MTID_SC_MAN_RECOMMEND, older.RecommendForTry);
    }

    static int OlderCode(int? result) => result switch
    {
        AiAnswers.TooFewPoints => (int)USER_ZEROCOUNT,
        AiAnswers.BadPosition => (int)CLIENT_ERROR,
        // The newer messages have taken their negative codes from the older ones.
        <= 0 => result.Value,
        _ => (int)SYSTEM_ERROR,
    };

    /// <summary>The best line, with the chances of its player in percent.</summary>
    static string LineOf(OrlenResult? result) => (result?.moveInfos is not [var best, ..] ? new JsonObject { ["result"] = 1 } : new()
    {
        ["result"] = 0,
        ["winratelist"] = Percent.OfFraction(best.winrate ?? 0).ToString(CultureInfo.InvariantCulture),
        ["scorelist"] = best.scoreLead?.ToString(CultureInfo.InvariantCulture) ?? "",
        ["refpiclist"] = new JsonArray([.. best.pv.Select(move => new JsonObject { ["c"] = move.color, ["x"] = move.x, ["y"] = move.y })]),
    }).ToJsonString();

    async Task<CurveResp> Curve(Session from, CurveReq request)
    {
        var review = await reviews.Review(from, new() { qipu_id = request.qipu_id });
        if (review.result == (int)Curve_FETCHING)
        {
            Server.Send(from, MTID_SC_WINRATE, Reply(review));
            await practice.Analyst.CurveOf(practice.Reviews.LineOf(request.qipu_id)!);
            // Nobody pays for an answer that cannot reach them.
            if (IsOnline(from))
                review = await reviews.Review(from, new() { qipu_id = request.qipu_id });
        }
        if (review is { result: 0, result_str: not null })
            SendSettled().Forget();
        return Reply(review);

        // The newer page asks again for the truer curve; this one is told.
        async Task SendSettled()
        {
            await practice.Analyst.SettledCurveOf(practice.Reviews.LineOf(request.qipu_id)!);
            if (IsOnline(from) && await reviews.Review(from, new() { qipu_id = request.qipu_id }) is { result: 0 } settled)
                Server.Send(from, MTID_SC_WINRATE, Reply(settled));
        }

        CurveResp Reply(NewOrlenReplayResponse found)
        {
            var reply = new CurveResp
            {
                errcode = OlderCode(found.result),
                uid = from.Uid,
                qipu_id = request.qipu_id,
                rec_lefttimes = found.rec_lefttimes,
                rec_usetimes = found.rec_usetimes,
            };
            reply.winrate.AddRange(found.winrate.Select(Percent.OfFraction));
            reply.score_ary.AddRange(found.score_ary);
            return reply;
        }
    }

    async Task<RecommendResp> Recommend(Session from, RecommendReq request)
    {
        var (record, hand) = (request.qipu_id, request.hand);
        var newer = new NewOrlenRecommandRequest { qipu_id = record, hand = hand, rec_type = KatagoData.OnePoint };
        var answer = await TellingOfExchange(from, record, () => Task.FromResult(reviews.Recommend(from, newer)));
        return new()
        {
            errcode = OlderCode(answer.result),
            uid = from.Uid,
            qipu_id = record,
            hand = hand,
            result = LineOf(answer.recommendt?.orlen_result),
            rec_lefttimes = practice.Recommendations.Left(from.Uid, record),
            rec_usetimes = practice.Recommendations.Used(from.Uid, record),
        };
    }

    async Task<Man_RecommendResp> RecommendForTry(Session from, Man_RecommendReq request)
    {
        var newer = new OrlenReplayRequest { sgf = request.reqSeq, replay_chessbook_id = request.qipu_id, rec_type = KatagoData.OnePoint };
        var answer = await TellingOfExchange(from, request.qipu_id ?? 0, async () => (await analysis.Candidates(from, newer))());
        return new()
        {
            errcode = OlderCode(answer.result),
            uid = from.Uid,
            hand = request.hand,
            result = LineOf(answer.orlen),
            rec_lefttimes = answer.replay_remaining_times,
            rec_usetimes = answer.replay_used_times,
        };
    }

    CurveTimesResp CurveTimes(Session from, CurveTimesReq request) => new()
    {
        errcode = 0,
        uid = from.Uid,
        curve_lefttimes = practice.AiPoints(from.Uid) / AiPrices.Review,
        curve_usetimes = practice.Reviews.Bought(from.Uid, ReviewKind.Review).Count,
    };

    bool IsOnline(Session from) => practice.TransitLink.Find(from.Uid) == from;

    /// <summary>Tells the user when the recommendation has bought a new pack.</summary>
    async Task<T> TellingOfExchange<T>(Session from, long record, Func<Task<T>> recommend)
    {
        var (uid, counts) = (from.Uid, practice.Recommendations);
        var hadNone = counts.Left(uid, record) == 0;
        var answer = await recommend();
        if (hadNone && counts.Left(uid, record) is > 0 and var left)
            Server.Send(from, MTID_SC_ORLEN_SCORE_EXCHANGE_TIMES_NOTIFY, new OrlenScoreExchangeTimesNotify
            {
                uid = uid,
                qipu_id = record,
                dec_score = AiPrices.Pack,
                inc_times = AiPrices.PackSize,
                cur_score = practice.AiPoints(uid),
                cur_times = left,
                used_times = counts.Used(uid, record),
            });
        return answer;
    }
}
