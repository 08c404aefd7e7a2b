/*
 * Answers what clients ask about reviewing a record: which type of replay it has, what the user
 * has bought, the curve itself, and candidates for a single move. Review has to come before
 * Recommend, which turns a request away until the user has a right to the curve and the analyst
 * knows it. HasCurve tests that right for both. What was paid for is kept in ReviewStore and
 * Recommendations, not here, so a repeated request finds it again.
 */
using LegacyQivwq;
using pos_judge_svr;
using proto;
using static proto.CURVESTATUS;

namespace Mochuan.Practice.Analysis;

/// <summary>The review of a record: its curve, and recommendations for single moves. Points are taken only with the answer.</summary>
sealed class ReviewServer(PracticeContext practice)
{
    const int NeedsCurve = (int)REC_FIRSTCURVE, NoSuchRecord = (int)QIPU_NOTFIND, BeingFetched = (int)Curve_FETCHING;
    /// <summary>
    /// The replay types that ReplayType reports. A type above 0 set by the coach takes the place of
    /// the last two.
    /// </summary>
    const int Plain = 0, Reviewable = 1, Reported = 2;
    const int RowsOfList = 20;

    ReviewStore Reviews => practice.Reviews;

    public static void AddTo(PracticeContext practice)
    {
        var reviews = new ReviewServer(practice);
        var server = practice.Gateway.Server(Servers.POS_JUDGE_SVR);
        server.On<NewOrlenChessReplayStatusRequest, NewOrlenChessReplayStatusResponse>(POS_MSG_ID.MTID_NEW_ORLEN_CHESS_REPLAY_STATUS, reviews.ReplayType);
        server.OnAsync<NewOrlenReplayRequest, NewOrlenReplayResponse>(POS_MSG_ID.MTID_NEW_ORLEN_REPLAY, reviews.Review);
        server.On<NewOrlenReplayListRequest, NewOrlenReplayListResponse>(POS_MSG_ID.MTID_NEW_ORLEN_REPLAY_LIST, reviews.List);
        server.On<NewOrlenRecommandRequest, NewOrlenRecommandResponse>(POS_MSG_ID.MTID_NEW_ORLEN_RECOMMAND, reviews.Recommend);
        practice.TransitLink.Messages.On<OrlenSummaryReq, OrlenSummaryResp>(
            MsgTypeID.MTID_CS_QUERYORLENSUMMARY, MsgTypeID.MTID_SC_QUERYORLENSUMMARY, reviews.Summary);
    }

    NewOrlenChessReplayStatusResponse ReplayType(Session from, NewOrlenChessReplayStatusRequest request)
    {
        var record = request.qipu_id ?? 0;
        // The first case that fits wins, so a record that LineOf rejects is Plain whatever the
        // coach says. Find cannot give null in the second case, because LineOf has just found the
        // same record. Reviewable is also the answer when the review is already bought.
        var type = Reviews.LineOf(record) is null ? Plain
            : Reviews.CoachType(from.Uid, practice.PlayedGames.Find(record)!) is > 0 and var byCoach ? byCoach
            : Reviews.Has(from.Uid, record, ReviewKind.Report) ? Reported
            : Reviewable;
        return new() { result = 0, qipu_id = record, replay_type = type };
    }

    NewOrlenReplayListResponse List(Session from, NewOrlenReplayListRequest request)
    {
        var (all, page) = (Reviews.Bought(from.Uid, ReviewKind.Review), Math.Max(0, request.page ?? 0));
        // The number of pages is rounded up: 40 reviews give 2, 41 give 3, and none gives 0.
        var reply = new NewOrlenReplayListResponse { result = 0, totalpage = (all.Count + RowsOfList - 1) / RowsOfList, curPage = page, qipu_type = request.qipu_type };
        // Pages count from 0. One past the end yields null and so an empty list; a negative one
        // has been raised to 0 above.
        reply.item.AddRange(all.Chunk(RowsOfList).ElementAtOrDefault(page)?.Select(review =>
            new pos_judge_svr.ChessBookItem { qipu_id = review.Record, gettime = review.Time }) ?? []);
        return reply;
    }

    OrlenSummaryResp Summary(Session from, OrlenSummaryReq request)
    {
        // Here existCurve tells whether the user has a right to the curve, not whether the analyst
        // has one ready.
        var reply = new OrlenSummaryResp { errcode = 0, qipu_id = request.qipu_id, existCurve = HasCurve(from.Uid, request.qipu_id) ? 1 : 0 };
        reply.hand.AddRange(Reviews.Recommended(from.Uid, request.qipu_id).Keys);
        return reply;
    }

    public async Task<NewOrlenReplayResponse> Review(Session from, NewOrlenReplayRequest request)
    {
        var (uid, record) = (from.Uid, request.qipu_id ?? 0);
        if (Reviews.LineOf(record) is not { } game)
            return Refuse(NoSuchRecord);
        if (practice.Games.PlaysAgainstOthers(uid))
            return Refuse(AiAnswers.BadPosition);
        // Asked before the engine is started, so that a user who cannot pay causes no work. The
        // points themselves are taken further down.
        if (!HasCurve(uid, record) && !Reviews.CanBuy(uid, record, ReviewKind.Review))
            return Refuse(AiAnswers.TooFewPoints);

        // In the background, so that it keeps nobody waiting who has asked about a single position.
        var work = practice.Analyst.CurveOf(game);
        // Nothing has been taken at this point, so a client that is told BeingFetched can ask
        // again without having paid for the wait.
        if (!await practice.IsInTime(work))
            return Refuse(BeingFetched);
        if (await work is null)
            return Refuse(AiAnswers.NoEngine);
        // The right is tested again because a report or the coach may have given it during the
        // wait. TryBuy checks the points anew and fails if they have been spent meanwhile.
        if (!HasCurve(uid, record) && !Reviews.TryBuy(uid, record, ReviewKind.Review))
            return Refuse(AiAnswers.TooFewPoints);

        // Asks for the settled curve but does not wait for it. The reply is filled from what is
        // known now, and the state of this task decides whether result_str says that the analysis
        // goes on.
        var settled = practice.Analyst.SettledCurveOf(game);
        settled.Forget();
        // Others may have had it looked at longer since the work ended.
        var curve = practice.Analyst.KnownCurve(game)!;
        var reply = new NewOrlenReplayResponse
        {
            result = 0,
            // With these words, a truer curve can be had later.
            result_str = settled.IsCompleted ? null : practice.Translate(uid, "正在分析中"),
            qipu_id = record,
            rec_lefttimes = practice.Recommendations.Left(uid, record),
            rec_usetimes = practice.Recommendations.Used(uid, record),
            score_count = practice.AiPoints(uid),
        };
        // The first standing is the position before any move, so it is skipped and each move is
        // paired with the standing after it. Rate and lead are those of the side that made the
        // move, so the point of view changes with the mover.
        foreach (var (move, after) in game.Moves.Zip(curve.Standings.Skip(1)))
        {
            reply.winrate.Add((float)after.Rate(move.Side));
            reply.score_ary.Add((float)after.Lead(move.Side));
        }
        // Hands count from 1 and positions from 0, so hand 5 takes its candidates from the
        // position after 4 moves.
        foreach (var (hand, kind) in Reviews.Recommended(uid, record))
            reply.recommend_list.Add(new() { hand = hand, orlen_result = curve.Candidates(hand - 1).ToMessage(kind) });
        return reply;

        NewOrlenReplayResponse Refuse(int code) => new() { result = code, qipu_id = record };
    }

    /// <summary>A move that the user has asked about before costs nothing.</summary>
    public NewOrlenRecommandResponse Recommend(Session from, NewOrlenRecommandRequest request)
    {
        var (uid, record, hand) = (from.Uid, request.qipu_id ?? 0, request.hand ?? 0);
        // One hand more than there are moves is allowed, for the position at the end: a game of
        // 120 moves accepts hands 1 to 121.
        if (Reviews.LineOf(record) is not { } game || hand < 1 || hand > game.Moves.Count + 1 || practice.Games.PlaysAgainstOthers(uid))
            return Refuse(AiAnswers.BadPosition);
        // The candidates come from the known curve, so without it the client is told to fetch the
        // curve first. No engine work is started from here.
        if (!HasCurve(uid, record) || practice.Analyst.KnownCurve(game) is not { } curve)
            return new() { result = NeedsCurve, result_str = practice.Translate(uid, "需要先拉取胜率曲线") };
        if (!IsPaid() && !practice.Recommendations.CanUse(uid, record))
            return Refuse(AiAnswers.TooFewPoints);

        var candidates = curve.Candidates(hand - 1);
        // The use and the note of the move belong in one transaction, so that a use is not spent
        // on a move that is then forgotten. A move that is already paid for skips TryUse and just
        // has its kind replaced. Without candidates nothing is used or stored.
        practice.Database.Transact(() =>
        {
            if (candidates.Count > 0 && (IsPaid() || practice.Recommendations.TryUse(uid, record)))
                Reviews.AddRecommended(uid, record, hand, request.rec_type ?? 0);
        });
        // Candidates for a move that is still unpaid mean that TryUse refused. An empty list is no
        // error: it is answered with result 0, and no use is taken.
        return candidates.Count > 0 && !IsPaid() ? Refuse(AiAnswers.TooFewPoints) : new()
        {
            result = 0,
            qipu_id = record,
            hand = hand,
            recommendt = new() { hand = hand, orlen_result = candidates.ToMessage(request.rec_type) },
            rec_lefttimes = practice.Recommendations.Left(uid, record),
            rec_usetimes = practice.Recommendations.Used(uid, record),
            score_count = practice.AiPoints(uid),
        };

        // Reads the store at each call, so the test after the transaction sees the move that was
        // added in it.
        bool IsPaid() => Reviews.Recommended(uid, record).ContainsKey(hand);

        NewOrlenRecommandResponse Refuse(int code) => new() { result = code, result_str = practice.Explain(uid, code), qipu_id = record, hand = hand };
    }

    /// <summary>A report includes the review, and so does the coach's.</summary>
    bool HasCurve(long uid, long record) =>
        Reviews.Has(uid, record, ReviewKind.Review) || Reviews.Has(uid, record, ReviewKind.Report) || practice.Coach.Follows(uid, record);
}
