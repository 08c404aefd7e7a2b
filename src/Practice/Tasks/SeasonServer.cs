/*
 * Keeps a score per user and month, turns it into levels and pays their awards. AddTo defines the
 * table, attaches the message handlers and subscribes Earn to deeds, which raises the score.
 * Standings live in the seasons table: All and Current read rows into an immutable Standing, and a
 * change is a modified copy passed to Save. Standing.Waiting works out what can be claimed from
 * score, pass and claimed levels; Claim pays it and moves those levels up. Past seasons keep their
 * rows, so their awards can still be claimed.
 */
using Mochuan.Practice.Shop;
using proto.shop;
using proto.task;
using static proto.task.TASK_MSG_ID;

namespace Mochuan.Practice.Tasks;

/// <summary>A season is a month. Deeds earn its score, and each level has a free award and more for holders of the pass.</summary>
sealed class SeasonServer(PracticeContext practice)
{
    const string Title = "赛季奖励";
    /// <summary>
    /// Free and WithPass number the two tracks in the replies, as vip_level, vip_type and
    /// passport_level.
    /// </summary>
    const int ScoreOfALevel = 100, Free = 0, WithPass = 1;

    static readonly Goods Pass = new(
        30001, GoodsInfoType.GT_SEASON_MATCH, "赛季通行证", "goods-gift", "解锁本赛季全部奖励", Pay: EnumPayType.PAY_TYPE_CASH, Price: 1800);

    /// <summary>
    /// Earn takes the first entry with a matching deed, so a deed should appear here once. Doing
    /// everything in one day gives 240 + 180 + 50 + 50 + 20 = 540 points, a little over five
    /// levels.
    /// </summary>
    static readonly ScoreTask[] ScoreTasks =
    [
        new(TaskID.TASK_SEASON_PROMOTION_DAY, "完成一局对局", Deed.Game, TimesADay: 3, Score: 80),
        new(TaskID.TASK_SEASON_FLY_CUTTER_TOTAL_DAY, "完成一局飞刀对局", Deed.FlyCutterGame, TimesADay: 3, Score: 60),
        new(TaskID.TASK_LDVS_GAME_COUNT, "做对死活题", Deed.Problem, TimesADay: 5, Score: 10),
        new(TaskID.TASK_SEASON_SHI_ZHAN_XUAN_DIAN, "实战选点", Deed.Vote, TimesADay: 5, Score: 10),
        new(TaskID.TASK_DAILY_FIRST_LOGIN, "每日登录", Deed.Visit, TimesADay: 1, Score: 20),
    ];

    static Article Rules(UserLanguage language) => new(Title, "",
        language.Translate("每个月是一个赛季。完成赛季任务得到积分，每{0}分升一级，任务每天更新。", ScoreOfALevel),
        "通行证只在购买的赛季有效。赛季结束后，没有领取的奖励仍然可以领取。");

    sealed record ScoreTask(TaskID Id, string Name, Deed Deed, int TimesADay, int Score);

    /// <param name="FreeClaimed">The level up to which the free awards are claimed.</param>
    sealed record Standing(int Season, int Score = 0, bool HasPass = false, int FreeClaimed = 0, int PassClaimed = 0)
    {
        /// <summary>
        /// Whole hundreds count: a score of 250 is level 2. From 3000 on the level stays at 30,
        /// though the score may still grow.
        /// </summary>
        public int Level => Math.Min(SeasonPrize.Levels, Score / ScoreOfALevel);

        /// <summary>
        /// The tracks are claimed separately. Someone who claimed the free awards up to level 5 and
        /// then buys the pass still has the pass awards of levels 1 to 5 waiting.
        /// </summary>
        public IEnumerable<SeasonPrize> Waiting => Above(FreeClaimed, withPass: false).Concat(HasPass ? Above(PassClaimed, withPass: true) : []);

        /// <summary>
        /// With 2 claimed at level 5 this covers levels 3, 4 and 5. The claimed level must not
        /// exceed Level, or Range throws on a negative count; this holds because scores only rise
        /// and Claim stores Level itself.
        /// </summary>
        IEnumerable<SeasonPrize> Above(int claimed, bool withPass) =>
            Enumerable.Range(claimed + 1, Level - claimed).SelectMany(level => SeasonPrize.Of(level, withPass));
    }

    /// <summary>
    /// The day number of the month's first day is the season's key in the table. It changes with
    /// the month, so a new season starts without any reset.
    /// </summary>
    int Season => practice.World.Today.FirstOfMonth().DayNumber;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("seasons", """
            CREATE TABLE seasons (
                uid INTEGER, season INTEGER, score INTEGER, has_pass INTEGER, free_claimed INTEGER, pass_claimed INTEGER, PRIMARY KEY (uid, season))
            """);
        var seasons = new SeasonServer(practice);
        var server = practice.Gateway.Server(Servers.SVR_TYPE_TASK);
        server.On(MTID_FETCH_SEASON_SCORE_TASK_INFO, from => seasons.Tasks(from.Uid));
        server.On(MTID_FETCH_SEASON_TASK_INFO, from => seasons.Track(from.Uid));
        server.On(MTID_FETCH_SEASON_TASK_CUR_STATUS_INFO, from => new FetchSeasonTaskCurStatusInfoResponse
        {
            result = 0,
            cur_season_award_count = seasons.Current(from.Uid).Waiting.Count(),
            pre_seasons_award_desc = seasons.EarlierAwards(from.Uid),
        });
        server.On(MTID_GET_CUR_SEASON_AWARD, from =>
        {
            var reply = new GetCurSeasonAwardResponse { result = 0 };
            reply.award_list.AddRange(seasons.Claim(from.Uid, [seasons.Current(from.Uid)]));
            return reply;
        });
        // The present season is paid too, since All does not leave it out.
        server.On(MTID_GET_ALL_SEASON_AWARD, from =>
        {
            var reply = new GetAllSeasonAwardResponse { result = 0 };
            reply.award_list.AddRange(seasons.Claim(from.Uid, seasons.All(from.Uid)));
            return reply;
        });
        practice.Web.AddHtml("/mochuanAppWeb/seasonpassRule", call => Rules(call.Language).Write(call.Language));
        practice.Deeds.Done += seasons.Earn;
        seasons.SellPass();
    }

    /// <summary>
    /// A new instance will do for the question, as it holds nothing but the context and its
    /// constructor attaches no handlers.
    /// </summary>
    public static bool HasPass(PracticeContext practice, long uid) => new SeasonServer(practice).Current(uid).HasPass;

    void SellPass()
    {
        var shop = practice.Shop;
        shop.Catalogue.Add(Pass);
        // The pass goes to the season running at delivery. The copy keeps score and claimed
        // levels, so nothing earned before is lost.
        shop.Deliverers[Pass.Type] = (uid, _, _, _) => Save(uid, Current(uid) with { HasPass = true });
        // Refuses a second pass in the same season; in the next month Current starts without one.
        shop.Conditions.Add((uid, goods) => goods.Id == Pass.Id && Current(uid).HasPass ? "已开通通行证" : null);
        practice.Gateway.Server(Servers.SVR_TYPE_SHOP).On(
            QSHOP_MSG_ID.MTID_M_GET_SEASON_GOODS_CFG, from => new M_GetSeasonGoodsCfgResponse { result = 0, goods = shop.Describe(from.Uid, Pass) });
    }

    List<Standing> All(long uid) => practice.Database.Query($"SELECT * FROM seasons WHERE uid = {uid}",
        row => new Standing(row.Int("season"), row.Int("score"), row.Bool("has_pass"), row.Int("free_claimed"), row.Int("pass_claimed")));

    /// <summary>
    /// Without a row the user gets an empty standing, which is not written until something calls
    /// Save.
    /// </summary>
    Standing Current(long uid) => All(uid).Find(standing => standing.Season == Season) ?? new(Season);

    /// <summary>
    /// Replaces the whole row of this user and season, so build the argument from a standing just
    /// read. The values go in by position and must follow the column order of the table.
    /// </summary>
    void Save(long uid, Standing now) => practice.Database.Run(
        $"INSERT OR REPLACE INTO seasons VALUES ({uid}, {now.Season}, {now.Score}, {now.HasPass}, {now.FreeClaimed}, {now.PassClaimed})");

    void Earn(long uid, Deed deed)
    {
        // Ignores deeds without a task and those beyond the daily limit. A count equal to the
        // limit still scores: with three a day, counts 1 to 3 earn and 4 does not.
        if (Array.Find(ScoreTasks, task => task.Deed == deed) is not { } task || practice.Deeds.Today(uid, deed) > task.TimesADay)
            return;
        var standing = Current(uid);
        Save(uid, standing with { Score = standing.Score + task.Score });
    }

    /// <summary>
    /// An empty text means that no earlier season has anything waiting.
    /// </summary>
    string EarlierAwards(long uid) =>
        All(uid).Exists(standing => standing.Season != Season && standing.Waiting.Any()) ? practice.Translate(uid, "领取往季奖励") : "";

    FetchSeasonScoreTaskInfoResponse Tasks(long uid)
    {
        // Comes before the standing is read, so that score earned by the visit is already in this
        // reply.
        practice.Deeds.Visit(uid);
        var standing = Current(uid);
        // A score of 250 is sent as level 2 with 50 of 100. At the top level the bar is sent as
        // full, since no next level exists to count towards.
        var reply = new FetchSeasonScoreTaskInfoResponse
        {
            result = 0,
            cur_level = standing.Level,
            cur_score = standing.Level == SeasonPrize.Levels ? ScoreOfALevel : standing.Score % ScoreOfALevel,
            cur_sub_cfg_score = ScoreOfALevel,
            passport_level = standing.HasPass ? WithPass : Free,
            passport_desc = practice.Translate(uid, "查看奖励"),
        };
        foreach (var task in ScoreTasks)
        {
            // Capped, because deeds beyond the limit are still counted; the equality test for the
            // finished status relies on it.
            var done = Math.Min(task.TimesADay, practice.Deeds.Today(uid, task.Deed));
            reply.task_info.Add(new()
            {
                tid = (long)task.Id,
                type = (long)TaskType.TASK_TYPE_DAY,
                task_name = practice.Translate(uid, task.Name),
                cur_sub_id = done,
                total_sub_id = task.TimesADay,
                task_status = done == task.TimesADay ? EnumTaskStatus.TASK_STATUS_FINISHED : EnumTaskStatus.TASK_STATUS_UNDONE,
                score_count = task.Score,
            });
        }
        return reply;
    }

    FetchSeasonTaskInfoResponse Track(long uid)
    {
        var (standing, today) = (Current(uid), practice.World.Today);
        // The next multiple of ten above the level: 9 gives 10, and 10 gives 20. At level 30 it
        // would give 40, which does not exist, so the reply sends null instead.
        var nextBig = (standing.Level / SeasonPrize.LevelsToABigAward + 1) * SeasonPrize.LevelsToABigAward;
        // The days left include today: 31 on the first of January and 1 on its last day.
        var reply = new FetchSeasonTaskInfoResponse
        {
            result = 0,
            next_big_award = standing.Level < SeasonPrize.Levels ? Level(uid, nextBig) : null,
            pre_seasons_award_desc = EarlierAwards(uid),
            cur_season_award_count = standing.Waiting.Count(),
            cur_season_end_days = today.FirstOfMonth().AddMonths(1).DayNumber - today.DayNumber,
            season_badge_url = "ui://Task/season-badge",
            season_goods_desc = practice.Translate(uid, Pass.Desc),
            can_get_award_sub_id = { new() { vip_level = Free, min_sub_id = standing.FreeClaimed + 1 } },
        };
        // The pass track is listed for holders alone. With everything claimed, min_sub_id points
        // one past the reached level.
        if (standing.HasPass)
            reply.can_get_award_sub_id.Add(new() { vip_level = WithPass, min_sub_id = standing.PassClaimed + 1 });
        reply.sub_task.AddRange(Enumerable.Range(1, SeasonPrize.Levels).Select(level => Level(uid, level)));
        return reply;
    }

    SubTaskCfg Level(long uid, int level)
    {
        var entry = new SubTaskCfg { sub_task_id = level, task_award = { new() { vip_type = Free }, new() { vip_type = WithPass } } };
        // Both tracks are filled whether or not the user has the pass, so the awards it would
        // bring can be shown.
        foreach (var tier in entry.task_award)
            tier.award.AddRange(SeasonPrize.Of(level, tier.vip_type == WithPass).Select(prize => Describe(uid, prize)));
        return entry;
    }

    /// <summary>Pays what waits in these seasons, and lists it with like awards added up.</summary>
    List<AwardCfg> Claim(long uid, List<Standing> seasons)
    {
        // Adds up like awards across levels and seasons: free levels 1 to 3 give 600 + 800 = 1400
        // coins in one entry and 20 points in another.
        var prizes = seasons.SelectMany(standing => standing.Waiting).GroupBy(prize => prize.Asset)
            .Select(like => like.First() with { Count = like.Sum(prize => prize.Count) }).ToList();
        // Marks the levels as claimed, so a repeated claim finds nothing waiting. Without the pass
        // its level is stored as 0, which keeps those awards open for a later purchase.
        foreach (var standing in seasons)
            Save(uid, standing with { FreeClaimed = standing.Level, PassClaimed = standing.HasPass ? standing.Level : 0 });
        prizes.ForEach(prize => practice.Wallet.Give(uid, prize.Asset, prize.Count, Title));
        return prizes.ConvertAll(prize => Describe(uid, prize));
    }

    AwardCfg Describe(long uid, SeasonPrize prize) =>
        new() { type = (int)prize.Type, sub_type = prize.SubType, count = prize.Count, desc = practice.Translate(uid, prize.Name) };
}
