using proto.game_ldvs_record;
using static proto.game_ldvs_record.LDVSGameMessageID;

namespace Mochuan.Practice.Problems;

/// <summary>The problems that each user has answered, alone, in challenges or in battles: done, wrong and favourite.</summary>
sealed class QuestionBankServer(PracticeContext practice)
{
    public const string Wins = "battles.won";

    const int PageSize = 20, NotInBank = 1;

    readonly OpenAnswers answers = new(practice);

    Database Database => practice.Database;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("question_bank", """
            CREATE TABLE question_bank (
                uid INTEGER, eid INTEGER, done INTEGER, wrong INTEGER, favourite INTEGER DEFAULT 0, viewed INTEGER DEFAULT 0,
                PRIMARY KEY (uid, eid))
            """);
        var bank = new QuestionBankServer(practice);
        var server = practice.Gateway.Server(Servers.SVR_TYPE_GAME_LDVS_RECORD);
        server.On(LDVS_GET_RECORD, bank.Summary);
        server.On<GetExerciseByTypeRequest, GetExerciseByTypeResponse>(LDVS_GET_EXERCISE_BY_TYPE, bank.Page);
        server.On<FavoriteExerciseRequest, FavoriteExerciseResponse>(LDVS_FAVORITE, bank.Mark);
        server.On<AnswerRequest, AnswerResponse>(LDVS_ANSWER, bank.Answer);
        server.On(LDVS_GET_REMAIN_VIEW_ANSWER_COUNT, bank.CountViews);
        server.On<ViewAnswerRequest, ViewAnswerResponse>(LDVS_VIEW_ANSWER, bank.View);
    }

    /// <summary>Every answer to a problem of the library comes here, wherever it was given. A right one also counts for the tasks.</summary>
    public static void Record(PracticeContext practice, long uid, Problem problem, bool isRight)
    {
        practice.Database.Run($"""
            INSERT INTO question_bank (uid, eid, done, wrong) VALUES ({uid}, {problem.Id}, {practice.Now.ToUnixTimeSeconds()}, {!isRight})
            ON CONFLICT (uid, eid) DO UPDATE SET done = excluded.done, wrong = excluded.wrong
            """);
        if (isRight)
            CountForTasks(practice, uid, problem);
    }

    /// <summary>One that is solved again and again counts once a day, wherever that is.</summary>
    public static void CountForTasks(PracticeContext practice, long uid, Problem problem)
    {
        if (practice.Counters.TryUse(uid, $"problems.solved {problem.Id}", 1))
            practice.Deeds.Add(uid, Tasks.Deed.Problem);
    }

    GetRecordInfoResponse Summary(Session from) => new()
    {
        result = 0,
        win_count = practice.Counters.Total(from.Uid, Wins),
        did_exercise_count = (int)Database.Number($"SELECT count(*) FROM question_bank WHERE uid = {from.Uid}"),
    };

    GetExerciseByTypeResponse Page(Session from, GetExerciseByTypeRequest request)
    {
        var page = Math.Max(request.page ?? 1, 1);
        bool wrong = request.type == (int)ExerciseListType.TYPE_WRONG_EXERCISE, favourite = request.type == (int)ExerciseListType.TYPE_FAVORITE_EXERCISE;
        var rows = Database.Query(
            $"""
            SELECT * FROM question_bank WHERE uid = {from.Uid} AND (wrong OR NOT {wrong}) AND (favourite > 0 OR NOT {favourite})
            ORDER BY iif({favourite}, favourite, done) DESC, rowid DESC LIMIT {PageSize} OFFSET {(page - 1L) * PageSize}
            """,
            row => (Problem: ProblemLibrary.Find(row.Long("eid")), Done: row.Long("done"), Favourite: row.Long("favourite")));
        var reply = new GetExerciseByTypeResponse { result = 0, page = page, type = request.type };
        foreach (var (problem, done, marked) in rows)
            if (problem is not null)
                reply.question.Add(new()
                {
                    eid = problem.Id,
                    chessbook = problem.Sgf,
                    level_desc = Syllabus.Levels[problem.Level - 1].Name,
                    knowledge_desc = Syllabus.Topics[problem.Topic].Name,
                    is_favorite = marked > 0,
                    last_did_time = done,
                    favorite_time = marked,
                });
        reply.count = reply.question.Count;
        return reply;
    }

    FavoriteExerciseResponse Mark(Session from, FavoriteExerciseRequest request)
    {
        var time = request.favorite == (int)FavoriteType.FAVORITE ? practice.Now.ToUnixTimeSeconds() : 0;
        Database.Run($"UPDATE question_bank SET favourite = {time} WHERE uid = {from.Uid} AND eid = {request.eid ?? 0}");
        return new() { result = Holds(from, request.eid) ? 0 : NotInBank, favorite = request.favorite, eid = request.eid };
    }

    AnswerResponse Answer(Session from, AnswerRequest request)
    {
        if (request.is_correct == true)
            Database.Run($"UPDATE question_bank SET wrong = 0 WHERE uid = {from.Uid} AND eid = {request.eid ?? 0}");
        return new() { result = Holds(from, request.eid) ? 0 : NotInBank };
    }

    GetRemainViewAnswerCountResponse CountViews(Session from)
    {
        var allowance = answers.Allowance;
        var reply = new GetRemainViewAnswerCountResponse { result = 0, use_count = allowance.Used(from.Uid), remain_count = allowance.Left(from.Uid) };
        reply.viewed_eid.AddRange(answers.Of(from.Uid));
        return reply;
    }

    /// <summary>What remains includes this view: clients take 0 for a refusal.</summary>
    ViewAnswerResponse View(Session from, ViewAnswerRequest request)
    {
        if (!Holds(from, request.eid))
            return new() { result = NotInBank };
        var isOpen = answers.TryOpen(from.Uid, request.eid);
        return new() { result = 0, use_count = answers.Allowance.Used(from.Uid), remain_count = isOpen ? Math.Max(0, answers.Allowance.Left(from.Uid)) + 1 : 0 };
    }

    bool Holds(Session from, int? eid) => Database.Number($"SELECT count(*) FROM question_bank WHERE uid = {from.Uid} AND eid = {eid ?? 0}") > 0;
}
