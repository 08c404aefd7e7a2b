/*
 * Builds the coach's reports from a played game's record and the engine's curve, which gives
 * Black's win rate and lead after each move. AfterGame and OfRecord get that curve from CurveOf,
 * which waits for a limited time, and Performance turns it into figures for each player. LineOf is
 * the gate to the analysis: without the coach following the game for that user there is no line
 * and so no curve. Convert has the coach follow a game that is already over, and AwaitConversion
 * then answers when the engine is done. CoachServer binds these methods to messages and pages.
 */
using proto.ai_coach_svr;
using PlayingType = proto.game.PlayingType;

namespace Mochuan.Practice.Coach;

/// <summary>The coach's reports on finished games, their list, and the radar over all of them.</summary>
sealed class CoachReports(PracticeContext practice)
{
    /// <summary>
    /// CoachServer registers SharedPage under this path and Share builds the link from it, so both
    /// follow a change here.
    /// </summary>
    public const string SharedPath = "/AiPrivateCoach/report";

    const int NoReport = -16, PageSize = 20;
    const int CoachRecord = 11, CoachRecordAgainstAi = 12;
    const int Green = 1, Thumb = 2, Cheer = 3;
    const int NoMember = 1, EndsSoon = 2;

    CoachStore Coach => practice.Coach;

    /// <summary>
    /// CoachServer hands this to the reviews as their CoachType. 0 means that the coach does not
    /// follow the game for this user.
    /// </summary>
    public int ReplayType(long uid, PlayedGame game) => !Coach.Follows(uid, game.Id) ? 0 : IsAgainstAi(game) ? CoachRecordAgainstAi : CoachRecord;

    /// <summary>
    /// A missing report is no error here: result stays 0 and show_report says 0, where OfRecord
    /// returns an error code.
    /// </summary>
    public async Task<FetchGameCoachReportResponse> AfterGame(Session from, FetchGameCoachReportRequest request)
    {
        var (uid, id) = (from.Uid, request.chess_id ?? 0);
        var reply = new FetchGameCoachReportResponse { result = 0, chess_id = id, show_report = 0 };
        // The offer belongs to games the coach did not follow. CurveOf returns null for those, so
        // it travels in the early reply below, without a report.
        if (!Coach.Follows(uid, id))
            reply.app_sale_info = Offer(uid);
        if (await CurveOf(uid, id) is not { } curve)
            return reply;

        // The curve proves that the game is followed and has a line; the code relies on its record
        // being there too.
        var game = practice.PlayedGames.Find(id)!;
        (reply.show_report, reply.show_score_lead, reply.share_info) = (1, 1, Share(uid));
        (reply.summary, reply.remain_day) = (Summary(uid, game, curve), Coach.DaysLeft(uid));
        // The arms are tried in order, so 0 must come before the range: 0 gives NoMember, 1 to 7
        // give EndsSoon, and 8 gives 0.
        reply.remain_tip_state = reply.remain_day switch { 0 => NoMember, <= CoachServer.DaysOfWarning => EndsSoon, _ => 0 };
        reply.game_users.AddRange(Players(uid, game, curve));
        reply.tags.AddRange([practice.Translate(uid, "棋力"), practice.Translate(uid, "吻合度"), practice.Translate(uid, "失误 ")]);
        // The first standing is the position before any move. Skipping it after Index keeps the
        // numbers right, so the list starts with hand 1. Rates go out in hundredths of a percent
        // and leads in hundredths of a point, both from Black's side: 0.5234 becomes 5234 and 3.5
        // becomes 350.
        reply.hands_analysis.AddRange(curve.Standings.Index().Skip(1).Select(after => new CoachReportHandAnalysis
        {
            hand = after.Index,
            win_rate = (int)Math.Round(after.Item.BlackRate * 10000),
            score_lead = (int)Math.Round(after.Item.BlackLead * 100),
        }));
        return reply;
    }

    public async Task<GetAICoachReportResponse> OfRecord(Session from, GetAICoachReportRequest request)
    {
        var (uid, id) = (from.Uid, request.chess_id ?? 0);
        // Tells apart two reasons for having no curve: TooSlow while the engine is still at work,
        // so that asking again can succeed, and NoReport when its work has ended or the game is
        // not followed.
        if (await CurveOf(uid, id) is not { } curve)
            return new() { result = UnderWay(uid, id) is { IsCompleted: false } ? AiAnswers.TooSlow : NoReport, chess_id = id };

        var game = practice.PlayedGames.Find(id)!;
        // Both sides are needed for the table of grades below, even when only one side's faults
        // are told.
        var (black, white) = (Performance.Of(curve, StoneColor.SC_BLACK).Moves, Performance.Of(curve, StoneColor.SC_WHITE).Moves);
        var reply = new GetAICoachReportResponse
        {
            result = 0,
            chess_id = id,
            summary = Summary(uid, game, curve),
            only_show_self = IsAgainstAi(game),
            rec_lefttimes = practice.Recommendations.Left(uid, id),
            rec_usetimes = practice.Recommendations.Used(uid, id),
        };
        reply.qili.AddRange(Players(uid, game, curve));
        // The same curve as in AfterGame, but as plain fractions and points instead of scaled
        // integers.
        reply.winrate_list.AddRange(curve.Standings.Index().Skip(1).Select(after =>
            new WinRateCurveData { hand = after.Index, winrate = (float)after.Item.BlackRate, score = (float)after.Item.BlackLead }));
        // Against the AI only the user's own faults become key points. Otherwise both sides' do,
        // all of Black's before White's, so the list is not in order of play.
        var told = !IsAgainstAi(game) ? black.Concat(white) : game.White == uid ? white : black;
        reply.key_point_list.AddRange(told.Where(move => move.IsFault).Select(move => new AICoachReportKeyPointClient { hand = move.Number }));
        // Each grade gets a row, also when nobody played such a move. Math.Max avoids dividing by
        // zero for a side without moves, and its float keeps the fraction: 3 of 40 moves give
        // 0.075.
        foreach (var grade in MoveGrade.All)
        {
            var (ofBlack, ofWhite) = (black.Count(move => move.Grade == grade), white.Count(move => move.Grade == grade));
            reply.fahui_list.Add(new()
            {
                fa_hui_tag = $"{grade}",
                black_hand = ofBlack,
                black_rate = ofBlack / Math.Max(1f, black.Count),
                white_hand = ofWhite,
                white_rate = ofWhite / Math.Max(1f, white.Count),
            });
        }
        // Candidates takes the position before the move, so the recommendation for hand 57 is read
        // from position 56.
        foreach (var (hand, kind) in practice.Reviews.Recommended(uid, id))
            reply.recommend_list.Add(new() { hand = hand, orlen_result = curve.Candidates(hand - 1).ToMessage(kind) });
        return reply;
    }

    /// <summary>The recommendations and their price are those of the usual review.</summary>
    public GetAICoachRecommendResponse Recommend(Session from, GetAICoachRecommendRequest request)
    {
        // The review server does all the work, and its result code is passed on unchanged, so a
        // refusal there is a refusal here. Only the field names differ.
        var bought = new ReviewServer(practice).Recommend(from, new() { qipu_id = request.chess_id, hand = request.hand, rec_type = request.rec_type });
        return new()
        {
            result = bought.result,
            result_str = bought.result_str,
            chess_id = request.chess_id,
            hand = bought.hand,
            recmmand = bought.recommendt,
            replay_remaining_times = bought.rec_lefttimes,
            replay_used_times = bought.rec_usetimes,
            score_count = bought.score_count,
        };
    }

    /// <summary>
    /// Has the coach follow a finished game, which is what opens its report to the user.
    /// </summary>
    public ConvertToAiCoachAnalyzeResponse Convert(Session from, ConvertToAiCoachAnalyzeRequest request)
    {
        var id = request.chess_id ?? 0;
        // The user must have played one side, and the reviews must have the game's line, since
        // without it there is nothing for the engine to judge.
        var isOwn = practice.PlayedGames.Find(id) is { } game && (game.Black == from.Uid || game.White == from.Uid) && practice.Reviews.LineOf(id) is not null;
        // TryFollow stands last so that nothing is followed unless the other conditions hold.
        // Membership is asked for separately, so a trial alone is not enough here.
        return new() { result = isOwn && Coach.IsMember(from.Uid) && Coach.TryFollow(from.Uid, id, againstAi: false) ? 0 : NoReport };
    }

    /// <summary>
    /// The delayed reply is itself the notice, so the request is echoed once the engine's task
    /// ends. Unlike CurveOf this sets no time limit, and it does not look at the curve. A game that
    /// is not followed is answered at once.
    /// </summary>
    public async Task<ConvertFinishNotify> AwaitConversion(Session from, ConvertFinishNotify request)
    {
        if (UnderWay(from.Uid, request.chess_id ?? 0) is { } work)
            await work;
        return request;
    }

    public GetAICoachReportListResponse List(Session from, GetAICoachReportListRequest request)
    {
        // A missing page number, zero or a negative one means the first page.
        var (games, page) = (Coach.Games(from.Uid), Math.Max(1, request.page ?? 1));
        // Rounds up: 41 games make 3 pages, 40 make 2, and none make 0.
        var reply = new GetAICoachReportListResponse { result = 0, cur_page = page, total_page = (games.Count + PageSize - 1) / PageSize };
        // A page past the end has no chunk and gives an empty list.
        foreach (var game in games.Chunk(PageSize).ElementAtOrDefault(page - 1) ?? [])
            reply.report_list.Add(new() { chess_id = game.Id, win_color = game.Winner, user_list = { Row(from.Uid, game, game.Black), Row(from.Uid, game, game.White) } });
        return reply;
    }

    /// <summary>
    /// Without enough to judge by, Lately gives null and the reply is a success without a chart.
    /// </summary>
    public GetAiCoachQiFengRadarChartResponse Radar(Session from)
    {
        if (Performance.Lately(practice, from.Uid) is not { } lately)
            return new() { result = 0 };
        // Names and shares are paired by position, so SkillNames and Skills must keep the same
        // order.
        var skills = Performance.SkillNames.Zip(lately.Skills, (name, share) => (Name: practice.Translate(from.Uid, name), Share: share)).ToList();
        var chart = new RadarChartData { radar_qi_li_grade = Performance.Mark(lately.GoodShare) };
        // Shares are percentages and the chart wants fractions. A skill without a share is drawn
        // as 0, while Mark receives the null itself and can tell it from a real 0.
        chart.dimensions.AddRange(skills.Select(skill =>
            new RadarDimension { name = skill.Name, value = (skill.Share ?? 0) / 100f, grade = Performance.Mark(skill.Share) }));
        var best = practice.Translate(from.Uid, lately.BestSkill);
        return new() { result = 0, radar_chart_data = chart, my_qi_feng_desc = practice.Translate(from.Uid, "长于{0}", best) };
    }

    /// <summary>The page behind a shared report.</summary>
    public string SharedPage(WebCall call)
    {
        // The colour in the address says whose report it is; anything but White counts as Black.
        var game = practice.PlayedGames.Find(call.Number("chess_id"));
        var uid = (call.Number("color") == (int)StoneColor.SC_WHITE ? game?.White : game?.Black) ?? 0;
        // The null test comes first because the others need the game. A game that is unknown, not
        // followed or without known figures gets the same page, which does not say which it was.
        if (game is null || !Coach.Follows(uid, game.Id) || Performance.Known(practice, game, uid) is not { } played)
            return new Article("找不到这盘棋", "").Write(call.Language);
        var figures = practice.Translate(uid, "好手率{0}%，与AI吻合{1}%，失误{2}手", played.GoodShare ?? 0, played.FitShare ?? 0, played.Faults);
        return new Article("私教报告", "", figures).Write(call.Language);
    }

    static bool IsAgainstAi(PlayedGame game) => game.PlayingType == (int)PlayingType.E_PlayingType_AI;

    /// <summary>
    /// The link holds no parameters of its own, while SharedPage reads chess_id and color from the
    /// call.
    /// </summary>
    CoachReportShareInfo Share(long uid) => new()
    {
        is_share = 1,
        share_url = practice.Web.Address + SharedPath,
        share_title = practice.Translate(uid, "私教报告"),
        share_desc = practice.Translate(uid, "AI私教"),
    };

    /// <summary>The truest that can be had in time. Null for a game that the coach did not follow for this user, and when the engine fails or takes too long.</summary>
    async Task<Curve?> CurveOf(long uid, long id)
    {
        if (LineOf(uid, id) is not { } line)
            return null;
        // When time runs out, the fallback is whatever curve the analyst already has for the line,
        // possibly a rougher one or none.
        var settled = practice.Analyst.SettledCurveOf(line);
        return await practice.IsInTime(settled) ? await settled : practice.Analyst.KnownCurve(line);
    }

    /// <summary>However often it is asked for, the engine judges a game once.</summary>
    Task<Curve?>? UnderWay(long uid, long id) => LineOf(uid, id) is { } line ? practice.Analyst.CurveOf(line) : null;

    /// <summary>
    /// CurveOf and UnderWay both start here, so this one test keeps the analysis from users for
    /// whom the coach does not follow the game.
    /// </summary>
    GameLine? LineOf(long uid, long id) => Coach.Follows(uid, id) ? practice.Reviews.LineOf(id) : null;

    /// <summary>Once a day, and only for one who has used up a trial.</summary>
    AppReportSaleInfo? Offer(long uid)
    {
        // TryUse must stay last: it spends the day's single offer, which would otherwise be lost
        // on somebody who gets none.
        return !Coach.IsMember(uid) && (IsUsedUp(againstAi: true) || IsUsedUp(againstAi: false)) && practice.Counters.TryUse(uid, "coach.offers", 1)
            ? new() { title = practice.Translate(uid, "体验券已用完"), app_sale_desc = { CoachServer.Words(practice.Translate(uid, "开通AI私教，每局都有报告")) } }
            : null;

        // No passes left is not enough, since that alone would not tell a spent trial from one
        // never taken.
        bool IsUsedUp(bool againstAi) => Coach.HadTrial(uid, againstAi) && Coach.PassesLeft(uid, againstAi) == 0;
    }

    /// <summary>
    /// Takes only figures that are already known, so the list never waits for the engine. For a
    /// game without them the percentage and faults stay null.
    /// </summary>
    AICoachChessSummaryUser Row(long reader, PlayedGame game, long uid)
    {
        var played = Performance.Known(practice, game, uid);
        return new()
        {
            uid = uid,
            color = (int)Performance.SideOf(game, uid),
            grade = uid == game.Black ? game.BlackGrade : game.WhiteGrade,
            name = practice.Accounts[reader].Language.NameOf(practice.Accounts.ByUid(uid)),
            hao_shou_percent = played?.GoodShare,
            fa_hui_grade = Performance.Mark(played?.GoodShare),
            shi_wu_num = played?.Faults,
        };
    }

    /// <summary>
    /// Black comes first, whoever reads. Figures are worked out from the given curve, so they agree
    /// with the rest of the same report. Descriptions are in the reader's language, and a missing
    /// fit share shows as two dashes.
    /// </summary>
    IEnumerable<CoachReportGameUser> Players(long reader, PlayedGame game, Curve curve) =>
        from uid in new[] { game.Black, game.White }
        let played = Performance.Of(curve, Performance.SideOf(game, uid))
        select new CoachReportGameUser
        {
            uid = uid,
            color = (int)Performance.SideOf(game, uid),
            grade = uid == game.Black ? game.BlackGrade : game.WhiteGrade,
            nickname = practice.Accounts.ByUid(uid)?.Nickname,
            globalname = practice.Accounts.ByUid(uid)?.GlobalName,
            country = practice.Accounts.ByUid(uid)?.Country,
            qi_li_grade = Performance.Mark(played.GoodShare),
            qi_li_desc = practice.Translate(reader, "每手损失{0}子", practice.Accounts[reader].Language.Lead(played.MeanPointsLost)),
            ai_fit_rate_str = played.FitShare is { } fit ? $"{fit}%" : "--",
            ai_fit_hand_num_str = practice.Translate(reader, "{0}手", played.Moves.Count(move => move.FitsTheAi)),
            fault_hand_num_str = practice.Translate(reader, "{0}手", played.Faults),
        };

    /// <summary>
    /// Looks for the turning point among this user's own faults only and names the one that cost
    /// the most win rate: a loss of 0.183 is told as 18%. The thumb is for a win; any other
    /// outcome, a draw included, gets the cheer.
    /// </summary>
    CoachReportSummary Summary(long uid, PlayedGame game, Curve curve)
    {
        var faults = curve.MovesOf(Performance.SideOf(game, uid)).Where(move => move.IsFault);
        return new()
        {
            summary_desc = faults.MaxBy(move => move.RateLost) is { } turn
                ? practice.Translate(uid, "关键在第{0}手，胜率下降了{1}%", turn.Number, (int)Math.Round(turn.RateLost * 100))
                : practice.Translate(uid, "这盘棋没有大的失误"),
            // The other types warn of the opponent, and the engine is too weak to suspect anybody.
            summary_type = Green,
            summary_tag = game.WinnerUid == uid ? Thumb : Cheer,
            winner = game.Winner,
            point = game.Points,
            reason = game.Reason,
            gametype = (int)Records.RecordSummaries.Kind(game),
            handicap = game.Handicap,
            komi = game.Komi,
        };
    }
}
