using proto.exercises;
using static proto.exercises.ChallengeExercisesFinishStatus;
using static proto.exercises.ChallengeLevelStatus;
using static proto.exercises.QivwqExerciseErr;
using static proto.exercises.QivwqExercisesMessageID;

namespace Mochuan.Practice.Problems;

/// <summary>The timed challenges: one for each level of the library, each opened by passing the one before.</summary>
sealed class ChallengeServer(PracticeContext practice)
{
    const int ProblemsOfARun = 5, RightToPass = 4, SecondsAProblem = 45, ChallengesForAnAdvert = 2;

    static readonly string[] Names = ["一星", "二星", "三星", "四星", "五星"];

    readonly Allowance allowance = Allowance.Challenges(practice);

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("challenges",
            "CREATE TABLE challenges (uid INTEGER, time_s INTEGER, level INTEGER, eids TEXT, status INTEGER NOT NULL, PRIMARY KEY (uid, time_s))");
        var challenges = new ChallengeServer(practice);
        var server = practice.Gateway.Server(Servers.EXERCISE_SVR);
        server.On<FetchChallengeLevelListRequest, FetchChallengeLevelListResponse>(QIVWQ_FETCH_CHALLENGE_LEVEL_LIST, (from, _) => challenges.Levels(from.Uid));
        server.On<ChallengeRequest, ChallengeResponse>(QIVWQ_CHALLENGE, (from, request) => challenges.Start(from.Uid, request.level ?? 0));
        server.On<ReportChallengeResultRequest, ReportChallengeResultResponse>(QIVWQ_REPORT_CHALLENGE_RESULT, challenges.Report);
        server.Ignore(QIVWQ_SHARE_CHALLENGE);
        practice.Web.AddHtml("/challenge/home", challenges.SharedRun);
        practice.Adverts.Reward(proto.adwatch.SceneType.ST_AD_WATCH_EXERCISES_CHALLENGE, uid =>
        {
            challenges.allowance.Grant(uid, ChallengesForAnAdvert);
            return practice.Translate(uid, "获得{0}次闯关机会", ChallengesForAnAdvert);
        });
    }

    FetchChallengeLevelListResponse Levels(long uid)
    {
        var reply = new FetchChallengeLevelListResponse
        {
            result = 0,
            answer_timeout_s = SecondsAProblem,
            challenge_count_limit = allowance.PerDay,
            adwatch_challenge_count = ChallengesForAnAdvert,
        };
        foreach (var (index, name) in Names.Index())
            reply.level.Add(new() { level = index + 1, level_desc = name, status = (int)Status(uid, index + 1) });
        return reply;
    }

    ChallengeResponse Start(long uid, int level)
    {
        if (level < 1 || level > Names.Length || Status(uid, level) == CLS_LOCK)
            return new() { result = (int)FEE_CHALLENGE_LEVEL_LOCK, result_desc = practice.Translate(uid, "请先通过上一关") };
        if (!allowance.TryUse(uid))
            return new() { result = (int)FEE_CHALLENGE_COUNT_LIMIT, result_desc = practice.Translate(uid, "今天的闯关次数已经用完。") };
        var problems = ProblemLibrary.Of(level).OrderBy(_ => practice.Chance.Next()).Take(ProblemsOfARun).ToList();
        // The stamp names the run, so two in one second must differ.
        var stamp = Math.Max(practice.Now.ToUnixTimeSeconds(), practice.Database.Number($"SELECT max(time_s) FROM challenges WHERE uid = {uid}") + 1);
        practice.Database.Run($"INSERT INTO challenges VALUES ({uid}, {stamp}, {level}, {Key(problems.Select(problem => problem.Id))}, {CLS_NOT_DOING})");
        var passMark = practice.Translate(uid, "共{0}题，答对{1}题即可过关", ProblemsOfARun, RightToPass);
        var reply = new ChallengeResponse { result = 0, result_desc = passMark, time_s = stamp };
        reply.exercises.AddRange(problems.Select(problem => new ChallengeExercise { exer = Syllabus.Describe(problem) }));
        return reply;
    }

    /// <summary>The first report of a run decides it; one that is sent again gets the same verdict.</summary>
    ReportChallengeResultResponse Report(Session from, ReportChallengeResultRequest request)
    {
        var (stamp, eids) = (request.time_s ?? 0, Key(request.finish_result.Select(problem => problem.eid ?? 0)));
        var right = request.finish_result.Count(problem => problem.status == (int)CEFS_RIGHT);
        var verdict = right >= RightToPass ? CLS_IS_FINISH : CLS_NOT_NOT_FINISH;
        var isFirst = practice.Database.Run(
            $"UPDATE challenges SET status = {verdict} WHERE uid = {from.Uid} AND time_s = {stamp} AND eids = {eids} AND status = {CLS_NOT_DOING}") > 0;
        foreach (var answer in isFirst ? Answered(request.finish_result) : [])
            QuestionBankServer.Record(practice, from.Uid, ProblemLibrary.Find(answer.eid)!, isRight: answer.status == (int)CEFS_RIGHT);
        var status = (int)practice.Database.Number($"SELECT status FROM challenges WHERE uid = {from.Uid} AND time_s = {stamp} AND eids = {eids}");
        return status == (int)CLS_NOT_DOING
            ? new() { result = (int)FEE_CHALLENGE_TOKEN_ERROR }
            : new() { result = 0, challenge_result = status, challenge_left_count = allowance.Left(from.Uid) };
    }

    /// <summary>What was still open when the player left comes last, as wrong after one second.</summary>
    static IEnumerable<ChallengeFinishReulst> Answered(List<ChallengeFinishReulst> problems) => problems
        .Take(problems.FindLastIndex(problem => problem.status == (int)CEFS_RIGHT || problem.consume_time_s is not <= 1) + 1)
        .Where(problem => problem.status is (int)CEFS_RIGHT or (int)CEFS_ERROR or (int)CEFS_TIMEOUT);

    /// <summary>The page behind a shared link; null for a run that never was.</summary>
    string? SharedRun(WebCall call) => practice.Database
        .Query($"SELECT * FROM challenges WHERE uid = {call.Number("share_id")} AND time_s = {call.Number("share_time")}", row => new Article(
            "死活题闯关", "", Names[row.Int("level") - 1], row.Int("status") == (int)CLS_IS_FINISH ? "闯关成功" : "闯关失败", ExercisePages.Invitation))
        .FirstOrDefault()?.Write(call.Language);

    ChallengeLevelStatus Status(long uid, int level) => level > 1 && Best(uid, level - 1) != CLS_IS_FINISH ? CLS_LOCK : Best(uid, level);

    ChallengeLevelStatus Best(long uid, int level) =>
        (ChallengeLevelStatus)practice.Database.Number($"SELECT max(status) FROM challenges WHERE uid = {uid} AND level = {level}");

    static string Key(IEnumerable<int> eids) => string.Join(' ', eids);
}
