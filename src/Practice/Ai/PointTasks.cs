using LegacyQivwq;
using Mochuan.Practice.Tasks;
using proto;

namespace Mochuan.Practice.Ai;

/// <summary>The daily tasks that earn AI points.</summary>
sealed class PointTasks(PracticeContext practice)
{
    /// <summary>Tasks and the exchange stop at so many points.</summary>
    public const int MostPoints = 9999;

    const int AtTheLimit = (int)TaskErrorCode.USER_SCORE_MAX;
    const int ToDo = 0, ToClaim = 1, Claimed = 2;

    /// <summary>Where a shared invitation leads.</summary>
    static readonly Article Invitation = new("澄弈", "",
        "从棋谱中选一局，请澄弈分析",
        "分析由内置引擎在本机完成。胜率和目差是它的估计。");

    static readonly PointTask[] Tasks =
    [
        new(OrlenTaskType.Home, "每日登录", TimesADay: 1, Points: 10, MemberPoints: 20, PlatinumPoints: 30),
        new(OrlenTaskType.Play, "完成一局对局", TimesADay: 3, Points: 20),
        new(OrlenTaskType.FlyCutter, "完成一局飞刀对局", TimesADay: 2, Points: 20),
        new(OrlenTaskType.Video, "观看一段视频", TimesADay: 3, Points: 15),
        new(OrlenTaskType.Share, "分享给好友", TimesADay: 1, Points: 10),
    ];

    /// <param name="MemberPoints">For gold and study members; 0 where members get no more than others.</param>
    sealed record PointTask(OrlenTaskType Type, string Title, int TimesADay, int Points, int MemberPoints = 0, int PlatinumPoints = 0);

    public static void AddTo(PracticeContext practice)
    {
        var points = new PointTasks(practice);
        var server = practice.TransitLink.Messages;
        server.On<JiFenQueryReq, JiFenQueryResp>(MsgTypeID.MTID_CS_JIFEN_QUERY, MsgTypeID.MTID_SC_JIFEN_QUERY, (from, _) => points.Overview(from.Uid));
        server.On<JiFenQueryReq, JiFenQueryResp>(MsgTypeID.MTID_CS_FETCHSALLSCORE_REQ, MsgTypeID.MTID_CS_FETCHSALLSCORE_RESP, points.ClaimAll);
        server.On<FetchScoreReq, FetchScoreResp>(MsgTypeID.MTID_CS_FETCHSCORE, MsgTypeID.MTID_SC_FETCHSCORE, points.ClaimOne);
        server.On<TaskConfigReq, TaskConfigResp>(MsgTypeID.MTID_CS_TASKCONFIG, MsgTypeID.MTID_SC_TASKCONFIG, points.Rules);
        server.On<GoShareReq, GoShareResp>(MsgTypeID.MTID_CS_GOSHAREREQ, MsgTypeID.MTID_SC_GOSHAREREQ, (from, _) =>
        {
            points.Count(from.Uid, OrlenTaskType.Share);
            return new() { errcode = 0 };
        });
        practice.Web.AddHtml("/mochuaninvite/openapp.html", call => Invitation.Write(call.Language));
        practice.Deeds.Done += points.Count;
        practice.Adverts.Reward(proto.adwatch.SceneType.ST_AD_WATCH_ORLEN_TASK, uid =>
        {
            points.Count(uid, OrlenTaskType.Video);
            return practice.Translate(uid, "已完成，请领取积分");
        });
    }

    void Count(long uid, Deed deed)
    {
        if (deed is Deed.Game or Deed.FlyCutterGame)
            Count(uid, deed == Deed.Game ? OrlenTaskType.Play : OrlenTaskType.FlyCutter);
    }

    void Count(long uid, OrlenTaskType type) => practice.Counters.Add(uid, $"points.done.{type:D}");

    /// <summary>Whoever asks has signed in.</summary>
    int Done(long uid, PointTask task) =>
        task.Type == OrlenTaskType.Home ? 1 : Math.Min(task.TimesADay, practice.Counters.Today(uid, $"points.done.{task.Type:D}"));

    int Waiting(long uid, PointTask task) => Done(uid, task) - practice.Counters.Today(uid, ClaimCounter(task));

    static string ClaimCounter(PointTask task) => $"points.claimed.{task.Type:D}";

    int Reward(long uid, PointTask task) => Math.Max(task.Points, practice.Memberships.Rank(uid) switch
    {
        MemberTier.Platinum => task.PlatinumPoints,
        MemberTier.None => 0,
        _ => task.MemberPoints,
    });

    JiFenQueryResp Overview(long uid)
    {
        var reply = new JiFenQueryResp { errcode = 0, uid = uid, curscore = practice.AiPoints(uid), isinit = 1 };
        reply.items.AddRange(Tasks.Select(task => new ItemStatus
        {
            type = (int)task.Type,
            title = task.Title,
            desc = task.Title,
            status = Waiting(uid, task) > 0 ? ToClaim : Done(uid, task) < task.TimesADay ? ToDo : Claimed,
            finishtimes = Done(uid, task),
            totaltimes = task.TimesADay,
            canfetchtimes = Waiting(uid, task),
            addedscore = Reward(uid, task),
            normal_addedscore = task.Points,
            gold_addedscore = task.MemberPoints,
            chess_vip_addedscore = task.MemberPoints,
            white_gold_addedscore = task.PlatinumPoints,
        }));
        return reply;
    }

    FetchScoreResp ClaimOne(Session from, FetchScoreReq request)
    {
        if (practice.AiPoints(from.Uid) >= MostPoints)
            return new() { errcode = AtTheLimit };
        var gained = Array.Find(Tasks, task => (int)task.Type == request.type) is { } found ? Claim(from.Uid, found) : 0;
        return new() { errcode = 0, item = new() { type = request.type, addedscore = gained } };
    }

    JiFenQueryResp ClaimAll(Session from, JiFenQueryReq request)
    {
        if (practice.AiPoints(from.Uid) >= MostPoints)
            return new() { errcode = AtTheLimit };
        foreach (var task in Tasks)
            Claim(from.Uid, task);
        return Overview(from.Uid);
    }

    /// <summary>Pays all rewards of a task that wait, and gives their sum.</summary>
    int Claim(long uid, PointTask task)
    {
        var times = Waiting(uid, task);
        practice.Counters.Add(uid, ClaimCounter(task), times);
        practice.Wallet.Give(uid, Asset.AiPoints, times * Reward(uid, task), task.Title);
        return times * Reward(uid, task);
    }

    TaskConfigResp Rules(Session from, TaskConfigReq request)
    {
        var (reply, language) = (new TaskConfigResp { errcode = 0 }, practice.Accounts[from.Uid].Language);
        reply.jifen.AddRange(AiRules.Points(language));
        reply.zige.AddRange(AiRules.Engine(language));
        reply.essence.AddRange(AiRules.DetailedReviews(language));
        reply.replay.AddRange(AiRules.Reviews(language));
        return reply;
    }
}
