/*
 * Answers the AI coach's messages and connects the coach to the shop, the web pages and the games.
 * AddTo does all the binding, with one CoachServer, LiveCoach and CoachReports shared by their
 * handlers. The methods here cover memberships, trials and the comparison with an opponent, while
 * analysis during and after games goes to the other two classes. What a user may see is asked of
 * practice.Coach, and bought goods take effect through the deliverers that AddTo puts into the
 * shop.
 */
using Mochuan.Practice.Shop;
using proto.ai_coach_svr;
using proto.shop;
using static proto.ai_coach_svr.ClientMessageID;

namespace Mochuan.Practice.Coach;

/// <summary>The AI coach's server: membership and trials, and what it knows of an opponent.</summary>
sealed class CoachServer(PracticeContext practice)
{
    /// <summary>
    /// Used both for the notice during a game and for the EndsSoon tip in CoachReports, so the two
    /// warnings begin on the same day.
    /// </summary>
    public const int DaysOfWarning = 7;

    /// <summary>The page that describes the coach.</summary>
    public const string Details = "/AiPrivateCoach/detail";

    const int Ink = 0x1C2429, Renew = 1;
    /// <summary>
    /// The counter that TipShown raises and PresentTip reads; both must use the same name.
    /// </summary>
    const string TipsShown = "coach.tips";
    const int MonthOfCoach = 14001;
    /// <summary>
    /// Lets the game go on for a while before Hint tells a user without access what the coach has
    /// to offer.
    /// </summary>
    const double SecondsToTheHint = 8;

    /// <summary>The memberships that the coach's goods bring.</summary>
    static readonly Dictionary<GoodsInfoType, MemberTier[]> Sold = new()
    {
        [GoodsInfoType.GT_AI_PRIVATE_TUTOR] = [MemberTier.AiCoach],
        [GoodsInfoType.GT_AI_CANGWU] = [MemberTier.Cangwu],
        [GoodsInfoType.GT_AI_TUTOR_AND_CANGWU] = [MemberTier.AiCoach, MemberTier.Cangwu],
    };

    /// <summary>
    /// Takes its numbers from the constants in Performance, so the rules shown to users change
    /// together with them.
    /// </summary>
    static Article RadarRules(UserLanguage language) => new("棋风数据说明", "",
        language.Translate("数据来自最近{0}局中分析过的对局，至少需要{1}局。", Performance.GamesLookedAt, Performance.LeastGames),
        "布局、中盘、官子和力量是好手的比例，判断是与AI吻合的比例，稳定是没有明显损失的比例。",
        language.Translate(
            "{0}%以上为S，{1}%以上为A，{2}%以上为B，{3}%以上为C，其余为D。", Performance.ForS, Performance.ForA, Performance.ForB, Performance.ForC));

    /// <summary>
    /// One instance serves both the deliverers, which start renewals, and Shelf, which asks for
    /// running ones.
    /// </summary>
    readonly Renewals renewals = new(practice);

    CoachStore Coach => practice.Coach;

    public static void AddTo(PracticeContext practice)
    {
        var server = practice.Gateway.Server(Servers.AI_COACH_SVR);
        var (coach, live, reports) = (new CoachServer(practice), new LiveCoach(practice, server), new CoachReports(practice));
        server.On(GET_AI_COACH_VIP_INFO, from => new GetAiCoachVipInfoResponse { result = 0, deadline = practice.Coach.MemberUntil(from.Uid) });
        server.On(OBTAIN_FREE_PRIVILEGE, coach.GrantTrial);
        server.On(GET_PRESENT_TIP, coach.PresentTip);
        server.On(DISPLAY_PRESENT_TIP, coach.TipShown);
        server.On(GET_AI_COACH_INFO, coach.Compare);
        server.OnAsync<FetchAiCoachLiveHandAnalysisRequest, FetchAiCoachLiveHandAnalysisResponse>(FETCH_AI_COACH_LIVE_HAND_ANALYSIS, live.Fetch);
        server.OnAsync<FetchGameCoachReportRequest, FetchGameCoachReportResponse>(FETCH_GAME_COACH_REPORT, reports.AfterGame);
        server.OnAsync<GetAICoachReportRequest, GetAICoachReportResponse>(GET_AI_COACH_REPORT, reports.OfRecord);
        server.On<GetAICoachRecommendRequest, GetAICoachRecommendResponse>(GET_AI_COACH_RECOMMAND, reports.Recommend);
        server.On<ConvertToAiCoachAnalyzeRequest, ConvertToAiCoachAnalyzeResponse>(CONVERT_TO_AI_COACH_ANALYZE, reports.Convert);
        server.OnAsync<ConvertFinishNotify, ConvertFinishNotify>(CONVERT_FINISH_NOTIFY, reports.AwaitConversion);
        server.On<GetAICoachReportListRequest, GetAICoachReportListResponse>(GET_AI_COACH_REPORT_LIST, reports.List);
        server.On(GET_AI_COACH_QI_FENG_RADAR_CHART, reports.Radar);
        // Lets LiveCoach see each game when it opens, without a request from a client.
        practice.Games.Opened += live.Watch;
        // Gives the reviews a way to ask how a game should be marked for a user.
        practice.Reviews.CoachType = reports.ReplayType;
        practice.Web.AddHtml("/AiPrivateCoach/hexagonDataRules", call => RadarRules(call.Language).Write(call.Language));
        practice.Web.AddHtml(CoachReports.SharedPath, reports.SharedPage);
        // The goods are asked for on the shop's server, not on the coach's, though the answer is
        // made here.
        practice.Gateway.Server(Servers.SVR_TYPE_SHOP).On(QSHOP_MSG_ID.MTID_M_GET_AI_COACH_GOODS_CFG, coach.Shelf);
        practice.Web.AddHtml(Details, coach.Describe);
        // Each goods type gets its own deliverer with its tiers, so the combined goods extend both
        // memberships in one purchase.
        foreach (var (type, tiers) in Sold)
            practice.Shop.Deliverers[type] = (uid, goods, count, _) =>
            {
                // Days multiply with the count: 3 of a 30-day good add 90 days to each tier.
                foreach (var tier in tiers)
                    practice.Memberships.Extend(uid, tier, TimeSpan.FromDays(goods.Days * count));
                if (goods.Renewal != 0)
                    coach.renewals.Start(uid, goods);
            };
        // A condition returns the reason for refusal, or null to let the purchase pass. The
        // combined goods are not held back, because they bring the coach membership themselves.
        practice.Shop.Conditions.Add((uid, goods) =>
            goods.Type == GoodsInfoType.GT_AI_CANGWU && !practice.Coach.IsMember(uid) ? "请先开通AI私教" : null);
    }

    public static ColorString Words(string text) => new() { desc = text, color = Ink };

    /// <summary>
    /// Builds the membership window: when each membership ends, the goods in two groups, and the
    /// subscriptions that are running.
    /// </summary>
    M_GetAiCoachGoodsCfgResponse Shelf(Session from)
    {
        var uid = from.Uid;
        var reply = new M_GetAiCoachGoodsCfgResponse
        {
            result = 0,
            ai_coach_time_s = Coach.MemberUntil(uid),
            ai_coach_tree_time_s = practice.Memberships.End(uid, MemberTier.Cangwu),
            desc_url = practice.Web.Address + Details,
            has_tree_good = true,
            use_category = true,
            ai_goods_by_type = { Group("AI私教", GoodsInfoType.GT_AI_PRIVATE_TUTOR), Group("苍梧", GoodsInfoType.GT_AI_CANGWU, GoodsInfoType.GT_AI_TUTOR_AND_CANGWU) },
        };
        // A good is listed as subscribed only if it renews and a renewal is running for its tier.
        // The goods' SubType is read as a MemberTier, so the catalogue's numbers must match that
        // enum.
        reply.subscribed_good.AddRange(
            from goods in practice.Shop.Catalogue.All
            where Sold.ContainsKey(goods.Type) && goods.Renewal != 0 && renewals.Period(uid, (MemberTier)goods.SubType) != 0
            select practice.Shop.Describe(uid, goods));
        return reply;

        AiCoachGoodsGroup Group(string name, params GoodsInfoType[] types)
        {
            var group = new AiCoachGoodsGroup { group_name = practice.Translate(uid, name) };
            // Only types named in a Group call reach the shelf, so a new type in Sold has to be
            // added there as well.
            foreach (var goods in practice.Shop.Catalogue.All.Where(goods => types.Contains(goods.Type)))
            {
                var info = practice.Shop.Describe(uid, goods);
                // Goods of the coach alone get the group's name in front of their own; the others
                // keep the plain name.
                info.detail_name = goods.Type == GoodsInfoType.GT_AI_PRIVATE_TUTOR ? group.group_name + practice.Translate(uid, "·") + info.name : info.name;
                group.goods_info.Add(info);
            }
            return group;
        }
    }

    /// <summary>The page behind the membership window, which also sells a month.</summary>
    string Describe(WebCall call) => new Article("AI私教", "",
        "对局中，私教告诉你双方的形势，比较你和对手的棋风；局后写出每一盘的报告。",
        call.Language.Translate("苍梧和私教一起使用：形势已成时，每月可以请对手提前结束{0}次。", WinClaims.CangwuLimit))
    {
        Offer = PageOffers.Of(practice, call, MonthOfCoach, "privateCoach"),
    }.Write(call.Language);

    /// <summary>The request does not say which trial is meant: during a game it is that game's.</summary>
    ObtainFreePrivilegeResponse GrantTrial(Session from)
    {
        // The ordinary trial is granted only during a game against others. In every other case it
        // is the trial against the AI.
        var againstAi = !practice.Games.PlaysAgainstOthers(from.Uid);
        Coach.GrantTrial(from.Uid, againstAi);
        // Read after the grant, so the count is what the user really has now.
        return new() { result = 0, remain_count = Coach.PassesLeft(from.Uid, againstAi) };
    }

    GetPresentTipResponse PresentTip(Session from)
    {
        var left = Coach.PassesLeft(from.Uid, againstAi: false);
        // The tip needs all three: a pass left for games against others, no membership, and no
        // earlier showing counted by TipShown.
        return new() { result = 0, remain_count = left, is_display_tip = left > 0 && !Coach.IsMember(from.Uid) && practice.Counters.Total(from.Uid, TipsShown) == 0 };
    }

    DisplayPresentTipResponse TipShown(Session from)
    {
        // From the first count on, PresentTip no longer asks for the tip to be displayed.
        practice.Counters.Add(from.Uid, TipsShown);
        return new() { result = 0 };
    }

    /// <summary>
    /// Decides whether there is anything to show, and leaves filling in the comparison to the other
    /// Compare. A user without access still gets the opponent's description.
    /// </summary>
    GetAiCoachInfoResponse Compare(Session from)
    {
        var uid = from.Uid;
        // Hidden unless the user is in a running game against a person that LiveCoach can follow,
        // and enough moves have been played. With a step of 10 the opponent stays hidden at 9
        // moves and appears at 10.
        if (practice.Games.Find(uid) is not { IsRunning: true, IsAgainstAi: false, Champion: null } room || !LiveCoach.CanFollow(room.Match)
            || room.Match.Moves.Count < room.Match.Rule.hide_opponent_info_step)
            return new() { result = 0, hide = true };

        var opponent = room.Seats.First(seat => seat.Uid != uid).Account;
        var reply = new GetAiCoachInfoResponse
        {
            result = 0,
            hide = false,
            room_key = room.Key,
            can_view = Coach.TryFollow(uid, room.Id, againstAi: false),
            can_get_free = !Coach.HadTrial(uid, againstAi: false),
            display_pop = true,
            ai_coach_info = new() { opponent_user_info = Describe(opponent), no_privilege_desc = { Words(practice.Translate(uid, "帮你看清对手和形势")) } },
        };
        // can_view holds the answer of TryFollow, so the comparison is only worked out for a game
        // the coach follows. Everybody else is scheduled for the hint.
        if (reply.can_view == true)
            Compare(reply.ai_coach_info, uid, opponent.Uid);
        else
            practice.After(SecondsToTheHint, () => Hint(room, uid, opponent.Uid));
        // On 1 to 7 days left the reply carries a reminder; with 0 days there is no membership to
        // renew and none is sent.
        if (Coach.DaysLeft(uid) is > 0 and <= DaysOfWarning and var days)
            reply.member_notify = new() { type = Renew, notify_info = $"{practice.Translate(uid, "AI私教")} {practice.Translate(uid, "剩余{0}天", days)}" };
        return reply;
    }

    /// <summary>One who may not see the coach learns a little of what he would see.</summary>
    void Hint(GameRoom room, long uid, long opponent)
    {
        // Checked again because seconds have passed: the game may be over, or the user may have
        // got the coach meanwhile. With too few results of the opponent nothing is pushed.
        if (room.IsRunning && !Coach.Follows(uid, room.Id) && LatestResults.Of(practice, opponent) is { Count: >= Performance.LeastGames } results)
            practice.Gateway.Server(Servers.AI_COACH_SVR).Push(uid, NOTIFY_DISPLAY_DESC, new NotifyDisplayDesc
            {
                room_key = room.Key,
                desc = practice.Translate(uid, "对手近{0}局胜{1}局，私教还知道更多", results.Count, results.Count(hasWon => hasWon)),
                url = practice.Web.Address + Details,
            });
    }

    void Compare(AICoachInfo info, long uid, long opponent)
    {
        // Counted by winner, so a game between the two that nobody won adds to neither number.
        var mutual = practice.PlayedGames.Between(uid, opponent);
        (info.mutual_win, info.mutual_lose) = (mutual.Count(game => game.WinnerUid == uid), mutual.Count(game => game.WinnerUid == opponent));
        // Both shares are smoothed first. With 7 wins in 10 games against 4 in 10, WinShare gives
        // 100 * 8 / 12 = 66 and 100 * 5 / 12 = 41, and Balance makes 6600 / 107 = 61. If either
        // player has too few results, the rate is null and shows as dashes.
        info.win_rate = Balance(WinShare(uid), WinShare(opponent));
        info.win_rate_desc = info.win_rate is { } rate ? $"{rate}%" : "--";
        info.desc.Add(Words(practice.Translate(uid, info.win_rate is null ? "对局太少，还无法比较" : "根据双方最近的战绩估计")));
        var habits = new OpponentHabits(practice, uid, opponent);
        info.tag_info_list.AddRange(habits.Tags());
        info.shape = habits.Opening();
        // Needs figures for both players, otherwise a text says how many games it takes. Skills
        // are paired by position and numbered from 1, so their order must match SkillType up to
        // PANDUAN. A pair that cannot be compared goes out as 0.
        if (Performance.Lately(practice, uid) is { } own && Performance.Lately(practice, opponent) is { } other)
            info.skill_compare.AddRange(own.Skills.Zip(other.Skills, Balance).Take((int)SkillType.PANDUAN)
                .Select((share, index) => new SkillCompare { type = index + 1, value = share ?? 0 }));
        else
            info.skill_compare_desc = practice.Translate(uid, "双方各有{0}局分析过的对局后才能比较", Performance.LeastGames);

        // A null on either side makes the sum null, and null > 0 is false, so the result is null.
        // The same test catches two zeros before the division. Shares of 30 and 45 give 3000 / 75
        // = 40.
        static int? Balance(int? own, int? other) => own + other > 0 ? 100 * own / (own + other) : null;
    }

    /// <summary>With one more win and one more loss: no run of either makes the next game certain.</summary>
    int? WinShare(long uid) => LatestResults.Of(practice, uid) is { Count: >= Performance.LeastGames } results
        ? 100 * (results.Count(hasWon => hasWon) + 1) / (results.Count + 2)
        : null;

    /// <summary>
    /// The recent results go out as a string with 1 for a win and 0 for anything else, in the order
    /// LatestResults gives them; without results it is empty.
    /// </summary>
    proto.ai_coach_svr.UserInfo Describe(Account account) => new()
    {
        uid = account.Uid,
        user_name = account.Nickname,
        english_name = account.GlobalName,
        country = account.Country,
        grade = account.Grade,
        gender = Account.Gender,
        avatar_id = account.Avatar,
        avatar_url = practice.AvatarOf(account),
        member_type = (int)practice.Memberships.MemberType(account.Uid),
        total_win = account.Won,
        total_lose = account.Lost,
        last_perf = string.Concat(LatestResults.Of(practice, account.Uid).Select(hasWon => hasWon ? '1' : '0')),
    };
}
