using pos_judge_svr;
using proto;
using static LegacyQivwq.MsgTypeID;
using static proto.CURVESTATUS;

namespace Mochuan.Practice.Analysis;

/// <summary>The review in the older record scene's messages. It is the same review, at the same prices, as that of the replay page.</summary>
/// <remarks>A curve that takes long is answered with 'being fetched' first, then with the result, and again once that has become truer.</remarks>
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
        server.Hear<CurveReq>(MTID_CS_WINRATE, (from, request) => older.SendCurve(from, request).Forget());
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

    /// <summary>Sends each answer the moment it is made. As a reply, the first curve would leave some frames later, perhaps behind the truer one.</summary>
    async Task SendCurve(Session to, CurveReq request)
    {
        var review = await Review();
        if (review.result == (int)Curve_FETCHING)
        {
            Send(review);
            await practice.Analyst.CurveOf(practice.Reviews.LineOf(request.qipu_id)!);
            // Nobody pays for an answer that cannot reach them.
            if (!IsOnline(to))
                return;
            review = await Review();
        }
        Send(review);
        if (review is not { result: 0, result_str: not null })
            return;
        // The newer page asks again for the truer curve; this one is told.
        await practice.Analyst.SettledCurveOf(practice.Reviews.LineOf(request.qipu_id)!);
        if (IsOnline(to) && await Review() is { result: 0 } settled)
            Send(settled);

        Task<NewOrlenReplayResponse> Review() => reviews.Review(to, new() { qipu_id = request.qipu_id });

        void Send(NewOrlenReplayResponse found)
        {
            var reply = new CurveResp
            {
                errcode = OlderCode(found.result),
                uid = to.Uid,
                qipu_id = request.qipu_id,
                rec_lefttimes = found.rec_lefttimes,
                rec_usetimes = found.rec_usetimes,
            };
            reply.winrate.AddRange(found.winrate.Select(Percent.OfFraction));
            reply.score_ary.AddRange(found.score_ary);
            Server.Send(to, MTID_SC_WINRATE, reply);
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
