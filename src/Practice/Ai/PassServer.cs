using game_ai_vs;

namespace Mochuan.Practice.Ai;

/// <summary>The AI pass: runs of questions until three are answered wrongly. The next question is made while the user thinks.</summary>
sealed class PassServer(PracticeContext practice)
{
    const int Hearts = 3, Levels = 50, LevelsPerWallpaper = 5;
    const int NoSuchRun = (int)pos_judge_svr.POS_ERR_CODE.NEC_KATAGO_PARAM_ERROR;
    const string Runs = "pass.runs", Group = "本机排名", Invitation = "两手棋，哪一手更好？来试试AI闯关吧。";

    readonly Dictionary<long, Run> runs = [];
    readonly Dictionary<long, Task<PassQuestion?>> firstQuestions = [];

    sealed class Run(long id, PassQuestion question, Task<PassQuestion?> next)
    {
        public long Id => id;
        public int Index { get; set; }
        public int HeartsLeft { get; set; } = Hearts;
        public PassQuestion Question { get; set; } = question;
        public Task<PassQuestion?> Next { get; set; } = next;

        /// <summary>For a client that answers again because the reply got lost.</summary>
        public AnswerAiVsQuestionResponse? LastReply { get; set; }
    }

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("ai pass", "CREATE TABLE pass_runs (id INTEGER PRIMARY KEY, uid INTEGER, passed INTEGER)");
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

    /// <summary>A run that is paid for, but has no answer yet: its first question may never have reached the user.</summary>
    Run? Unused(long uid) => runs.GetValueOrDefault(uid) is { LastReply: null } run ? run : null;

    CheckAiVsPermissionResponse Permission(Session from)
    {
        var uid = from.Uid;
        var type = practice.AiPoints(uid) < Cost(uid) ? PermissionType.PermissionTypeShowReceivePoints
            : practice.Counters.Total(uid, Runs) == 0 ? PermissionType.PermissionTypeShowRule
            : PermissionType.PermissionTypeShowLoadQuestion;
        if (type != PermissionType.PermissionTypeShowReceivePoints)
            FirstQuestion(uid).Forget();
        return new() { result = 0, permission_type = (int)type, cost_orlen_score = Cost(uid), left_orlen_score = practice.AiPoints(uid) };
    }

    Task<PassQuestion?> FirstQuestion(long uid) => firstQuestions.GetValueOrDefault(uid) ?? (firstQuestions[uid] = PassQuestion.Make(practice, 0));

    async Task<FetchAiVsQuestionListResponse> Begin(Session from, FetchAiVsQuestionListRequest request)
    {
        var (uid, work) = (from.Uid, FirstQuestion(from.Uid));
        if (!await practice.IsInTime(work))
            return new() { result = AiAnswers.TooSlow };
        // Checked after the wait, during which another request may have begun one.
        if (Unused(uid) is { } paid)
            return FirstLevel(paid);
        firstQuestions.Remove(uid);
        if (await work is not { } question)
            return new() { result = AiAnswers.NoEngine };
        if (practice.AiPoints(uid) < Cost(uid))
            return new() { result = AiAnswers.TooFewPoints };
        practice.Database.Transact(() =>
        {
            practice.Wallet.TryTake(uid, Asset.AiPoints, Cost(uid), "AI闯关");
            practice.Counters.Add(uid, Runs);
            var id = practice.Database.Number($"INSERT INTO pass_runs VALUES (NULL, {uid}, 0) RETURNING id");
            runs[uid] = new Run(id, question, PassQuestion.Make(practice, 1));
        });
        return FirstLevel(runs[uid]);
    }

    static FetchAiVsQuestionListResponse FirstLevel(Run run) =>
        new() { result = 0, question_list_id = run.Id, health_point = Hearts, question_list = { run.Question.ToMessage(0) } };

    async Task<AnswerAiVsQuestionResponse> Answer(Session from, AnswerAiVsQuestionRequest request)
    {
        if (runs.GetValueOrDefault(from.Uid) is not { } run || run.Id != request.question_list_id)
            return new() { result = NoSuchRun };
        if (run.LastReply is { } last && last.question_index == request.question_index)
            return last;
        var isRight = request.answer == (int)run.Question.RightAnswer;
        var goesOn = (isRight || run.HeartsLeft > 1) && run.Index + 1 < Levels;
        if (goesOn && !await practice.IsInTime(run.Next))
            return new() { result = AiAnswers.TooSlow };
        // Checked after the wait, during which another answer may have been taken.
        if (run.Index != request.question_index || run.LastReply?.game_over == true)
            return new() { result = NoSuchRun };

        var next = goesOn ? await run.Next : null;
        if (isRight)
            practice.Database.Run($"UPDATE pass_runs SET passed = passed + 1 WHERE id = {run.Id}");
        else
            run.HeartsLeft--;
        run.LastReply = new()
        {
            result = 0,
            question_list_id = run.Id,
            question_index = run.Index++,
            answer_right = isRight,
            health_point = run.HeartsLeft,
            game_over = next is null,
            next_question = next?.ToMessage(run.Index),
        };
        if (next is not null)
            (run.Question, run.Next) = (next, PassQuestion.Make(practice, run.Index + 1));
        return run.LastReply;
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
