using game_ai_vs;

namespace Mochuan.Practice.Ai;

/// <summary>The AI pass: runs of questions until three are answered wrongly. The next question is made while the user thinks.</summary>
sealed class PassServer(PracticeContext practice)
{
    const int Hearts = 3, Levels = 50, LevelsPerWallpaper = 5;
    const int NoSuchRun = (int)pos_judge_svr.POS_ERR_CODE.NEC_KATAGO_PARAM_ERROR;
    const string Runs = "pass.runs", Group = "本机排名", Invitation = "两手棋，哪一手更好？来试试AI闯关吧。";

    /// <summary>What each user is asked next, made while they think. After the service's end it is made again.</summary>
    readonly Dictionary<long, (int Level, Task<PassQuestion?> Question)> upcoming = [];

    /// <param name="Question">Null once the run is over.</param>
    sealed record Run(long Id, int Level, int Hearts, AiVsQuestion? Question);

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("ai pass", "CREATE TABLE pass_runs (id INTEGER PRIMARY KEY, uid INTEGER, passed INTEGER)",
            "ALTER TABLE pass_runs ADD level INTEGER; ALTER TABLE pass_runs ADD hearts INTEGER; ALTER TABLE pass_runs ADD question BLOB");
        var pass = new PassServer(practice);
        var server = practice.Gateway.Server(Servers.SVR_TYPE_GameAiVs);
        server.On(ClientMsgID.MIT_CHECK_AI_VS_PERMISSION, pass.Permission);
        server.OnAsync<FetchAiVsQuestionListRequest, FetchAiVsQuestionListResponse>(ClientMsgID.MIT_FETCH_AI_VS_QUESTION_LIST, pass.Begin);
        server.OnAsync<AnswerAiVsQuestionRequest, AnswerAiVsQuestionResponse>(ClientMsgID.MIT_ANSWER_AI_VS_QUESTION, pass.Answer);
        server.On<FetchAiVsResultPageRequest, FetchAiVsResultPageResponse>(ClientMsgID.MIT_FETCH_AI_VS_REUSLT_PAGE, pass.Result);
        server.On<FetchAivsSharePageRequest, FetchAivsSharePageResponse>(ClientMsgID.MIT_FETCH_AI_VS_SHARE_PAGE, pass.SharePage);
        server.On(ClientMsgID.MIT_AI_VS_SHARE_REPORT, _ => new AiVsShareReportResponse { result = 0 });
        practice.Web.AddPicture("/pictures/wallpaper.png", call => Wallpaper.Draw((int)Math.Clamp(call.Number("number"), 0, Levels / LevelsPerWallpaper)));
        practice.Web.AddHtml("/pass/run", pass.SharedRun);
    }

    int Cost(long uid) => practice.Counters.Today(uid, Runs) == 0 || Unused(uid) is not null ? 0 : AiPrices.PassRun;

    /// <summary>The user's latest run.</summary>
    Run? RunOf(long uid) => practice.Database.Query($"SELECT * FROM pass_runs WHERE uid = {uid} ORDER BY id DESC LIMIT 1", row => new Run(
        row.Long("id"), row.Int("level"), row.Int("hearts"), row.Bytes("question") is [_, ..] question ? NetMessage.DecodeProto<AiVsQuestion>(question) : null))
        .FirstOrDefault();

    /// <summary>A run that is paid for, but has no answer yet: the user may have left before the first question came.</summary>
    Run? Unused(long uid) => RunOf(uid) is { Level: 0, Hearts: Hearts, Question: not null } run ? run : null;

    CheckAiVsPermissionResponse Permission(Session from)
    {
        var uid = from.Uid;
        var type = practice.AiPoints(uid) < Cost(uid) ? PermissionType.PermissionTypeShowReceivePoints
            : practice.Counters.Total(uid, Runs) == 0 ? PermissionType.PermissionTypeShowRule
            : PermissionType.PermissionTypeShowLoadQuestion;
        if (type != PermissionType.PermissionTypeShowReceivePoints)
            Prepare(uid, 0).Forget();
        return new() { result = 0, permission_type = (int)type, cost_orlen_score = Cost(uid), left_orlen_score = practice.AiPoints(uid) };
    }

    Task<PassQuestion?> Prepare(long uid, int level)
    {
        if (upcoming.TryGetValue(uid, out var made) && made.Level == level && made.Question is not { IsCompletedSuccessfully: true, Result: null })
            return made.Question;
        upcoming[uid] = (level, PassQuestion.Make(practice, level));
        return upcoming[uid].Question;
    }

    async Task<Func<FetchAiVsQuestionListResponse>> Begin(Session from, FetchAiVsQuestionListRequest request)
    {
        var (uid, work) = (from.Uid, Prepare(from.Uid, 0));
        if (!await practice.IsInTime(work))
            return () => new() { result = AiAnswers.TooSlow };
        var question = await work;
        return () =>
        {
            // Checked after the wait, during which another request may have begun one.
            if (Unused(uid) is { } paid)
                return FirstLevel(paid.Id, paid.Question!);
            if (question is null)
                return new() { result = AiAnswers.NoEngine };
            if (practice.AiPoints(uid) < Cost(uid))
                return new() { result = AiAnswers.TooFewPoints };
            practice.Wallet.TryTake(uid, Asset.AiPoints, Cost(uid), "AI闯关");
            practice.Counters.Add(uid, Runs);
            var first = question.ToMessage(0);
            var id = practice.Database.Number($"""
                INSERT INTO pass_runs (uid, passed, level, hearts, question) VALUES ({uid}, 0, 0, {Hearts}, {NetMessage.EncodeProto(first)}) RETURNING id
                """);
            Prepare(uid, 1).Forget();
            return FirstLevel(id, first);
        };
    }

    static FetchAiVsQuestionListResponse FirstLevel(long run, AiVsQuestion question) =>
        new() { result = 0, question_list_id = run, health_point = Hearts, question_list = { question } };

    async Task<Func<AnswerAiVsQuestionResponse>> Answer(Session from, AnswerAiVsQuestionRequest request)
    {
        var uid = from.Uid;
        if (RunOf(uid) is not { Question: { } question } run || run.Id != request.question_list_id || run.Level != request.question_index)
            return () => new() { result = NoSuchRun };
        var isRight = request.answer == (int)PassQuestion.RightAnswerOf(question);
        var hearts = isRight ? run.Hearts : run.Hearts - 1;
        var work = hearts > 0 && run.Level + 1 < Levels ? Prepare(uid, run.Level + 1) : Task.FromResult<PassQuestion?>(null);
        if (!await practice.IsInTime(work))
            return () => new() { result = AiAnswers.TooSlow };
        var next = (await work)?.ToMessage(run.Level + 1);
        return () =>
        {
            // Checked after the wait, during which another answer may have been taken.
            if (RunOf(uid) is not { } now || (now.Id, now.Level) != (run.Id, run.Level))
                return new() { result = NoSuchRun };
            practice.Database.Run($"""
                UPDATE pass_runs SET passed = passed + {isRight}, level = {run.Level + 1}, hearts = {hearts},
                question = {(next is null ? null : NetMessage.EncodeProto(next))} WHERE id = {run.Id}
                """);
            if (next is not null)
                Prepare(uid, run.Level + 2).Forget();
            return new()
            {
                result = 0,
                question_list_id = run.Id,
                question_index = run.Level,
                answer_right = isRight,
                health_point = hearts,
                game_over = next is null,
                next_question = next,
            };
        };
    }

    FetchAiVsResultPageResponse Result(Session from, FetchAiVsResultPageRequest request)
    {
        var (passed, rank, beaten) = Score(from.Uid, request.question_list_id ?? 0);
        return new()
        {
            result = 0,
            passed_level = passed,
            show_group_rank = true,
            group_name = Group,
            group_rank = rank,
            show_defeat = true,
            defeat_percent = beaten,
            wallpaper_url = Wallpapers(passed).Last(),
        };
    }

    FetchAivsSharePageResponse SharePage(Session from, FetchAivsSharePageRequest request)
    {
        var (passed, rank, beaten) = Score(from.Uid, request.question_list_id ?? 0);
        var page = new FetchAivsSharePageResponse
        {
            result = 0,
            share_url = $"{practice.Web.Address}/pass/run?id={request.question_list_id}&language={practice.Accounts[from.Uid].Language.Code}",
            share_text = Invitation,
            passed_level = passed,
            group_name = Group,
            group_rank = rank,
            defeat_percent = beaten,
        };
        page.wallpaper_urls.AddRange(Wallpapers(passed));
        return page;
    }

    /// <summary>A run against the best run of each other user. Beaten is a share of those, in percent.</summary>
    (int Passed, int Rank, int Beaten) Score(long uid, long run)
    {
        var passed = (int)practice.Database.Number($"SELECT passed FROM pass_runs WHERE id = {run} AND uid = {uid}");
        var others = practice.Database.Query($"SELECT max(passed) AS best FROM pass_runs WHERE uid != {uid} GROUP BY uid", row => row.Int("best"));
        return (passed, 1 + others.Count(best => best > passed), 100 * others.Count(best => best < passed) / Math.Max(1, others.Count));
    }

    IEnumerable<string> Wallpapers(int passed) =>
        Enumerable.Range(0, passed / LevelsPerWallpaper + 1).Select(number => $"{practice.Web.Address}/pictures/wallpaper.png?number={number}");

    /// <summary>Where a shared card leads.</summary>
    string? SharedRun(WebCall call) => practice.Database
        .Query($"SELECT * FROM pass_runs WHERE id = {call.Number("id")}", row => (Uid: row.Long("uid"), Passed: row.Int("passed")))
        .Select(run => new Article(call.Language.NameOf(practice.Accounts[run.Uid])!, $"{call.Language.Translate("通过关数")}: {run.Passed}", Invitation))
        .FirstOrDefault()?.Write(call.Language);
}
