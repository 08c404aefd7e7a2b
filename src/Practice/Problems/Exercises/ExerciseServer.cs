using proto.exercises;
using static proto.exercises.QivwqExerciseErr;
using static proto.exercises.QivwqExercisesMessageID;
using Attempt = Mochuan.Rules.Model.Attempt;
using ExercisesPage = Mochuan.Rules.Model.ExercisesPage;

namespace Mochuan.Practice.Problems;

/// <summary>Hands out the library's problems by level and topic, and remembers what each user has done.</summary>
sealed class ExerciseServer(PracticeContext practice)
{
    const int LargestPage = 50, RandomBatch = 10;

    /// <summary>Of the highest level, this many of each topic are open to everybody.</summary>
    const int OpenOfHighestLevel = 3;

    readonly Allowance problems = Allowance.Problems(practice), answers = Allowance.Answers(practice);

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("exercises",
            "CREATE TABLE exercises (turn INTEGER PRIMARY KEY AUTOINCREMENT, uid INTEGER, eid INTEGER, finish INTEGER NOT NULL, UNIQUE (uid, eid))");
        var exercises = new ExerciseServer(practice);
        var server = practice.Gateway.Server(Servers.EXERCISE_SVR);
        server.On<F_GetLevelInfoListRequest, F_GetLevelInfoListResponse>(QIVWQ_GET_LEVEL_INFO_LIST, (from, _) => exercises.Levels(from.Uid));
        server.On<F_GetKnowledgePointListRequest, F_GetKnowledgePointListResponse>(QIVWQ_GET_KNOWLEDGE_POINT_LIST, exercises.Topics);
        server.On<F_GetExercisesListRequest, F_GetExercisesListResponse>(QIVWQ_GET_EXERCISES_LIST, exercises.Page);
        server.On<F_RandExercisesListRequest, F_RandExercisesListResponse>(QIVWQ_RAND_EXERCISES_LIST, (from, _) => exercises.Draw(from.Uid));
        server.On<F_CheckExercisesRequest, F_CheckExercisesResponse>(QIVWQ_CHECK_EXERCISES, exercises.Check);
        server.On<F_FinishExercisesRequest, F_FinishExercisesResponse>(QIVWQ_FINISH_EXERCISES, exercises.Finish);
    }

    F_GetLevelInfoListResponse Levels(long uid)
    {
        var reply = new F_GetLevelInfoListResponse
        {
            result = 0,
            answer_count_day = problems.Used(uid),
            answer_limit_day = problems.PerDay,
            view_count = Math.Max(answers.Left(uid), 0),
        };
        foreach (var (index, (name, description)) in Syllabus.Levels.Index())
            reply.list.Add(new() { level = index + 1, name = name, desc = description, count = ProblemLibrary.Of(index + 1).Count });
        return reply;
    }

    F_GetKnowledgePointListResponse Topics(Session from, F_GetKnowledgePointListRequest request)
    {
        var done = Done(from.Uid);
        var level = ProblemLibrary.Of(request.level);
        var reply = new F_GetKnowledgePointListResponse { result = 0, level = request.level, last_knowledge_id = (int?)LastOf(level, done)?.Topic ?? 0 };
        reply.list.AddRange(level.GroupBy(problem => problem.Topic).Select(topic => new F_KnowledgeInfo
        {
            knowledge_id = (int)topic.Key,
            knowledge_name = Syllabus.Topics[topic.Key].Name,
            exercises_count = topic.Count(),
            last_eid = LastOf(topic, done)?.Id ?? 0,
            is_all_finish = topic.All(problem => done.GetValueOrDefault(problem.Id).Finish == F_FINISH_STATE.FFS_CORRECT),
        }));
        return reply;
    }

    F_GetExercisesListResponse Page(Session from, F_GetExercisesListRequest request)
    {
        var done = Done(from.Uid);
        var topic = ProblemLibrary.Of(request.level, (Topic)(request.knowledge_point ?? 0));
        var (start, count) = (request.start_eid ?? 0, Math.Clamp(request.count ?? LargestPage, 1, LargestPage));
        var page = (ExercisesPage?)request.page switch
        {
            ExercisesPage.Before => topic.Where(problem => problem.Id < start).TakeLast(count),
            ExercisesPage.After => topic.Where(problem => problem.Id > start).Take(count),
            _ => topic.Where(problem => problem.Id >= start).Take(count),
        };
        var reply = new F_GetExercisesListResponse
        {
            result = 0,
            page = request.page,
            level = request.level,
            knowledge_point = request.knowledge_point,
            last_eid = LastOf(topic, done)?.Id ?? 0,
        };
        reply.exer.AddRange(page.Select(problem => Describe(from.Uid, problem, done)));
        return reply;
    }

    /// <summary>Problems that are not solved yet come first.</summary>
    F_RandExercisesListResponse Draw(long uid)
    {
        if (problems.Left(uid) == 0)
            return new() { result = (int)FEE_FINISH_EXERCISES_COUNT_LIMIT, result_desc = DayIsFull(uid) };
        var done = Done(uid);
        var reply = new F_RandExercisesListResponse { result = 0 };
        reply.exer.AddRange(ProblemLibrary.All.Where(problem => !IsLocked(uid, problem))
            .OrderBy(problem => (done.GetValueOrDefault(problem.Id).Finish == F_FINISH_STATE.FFS_CORRECT, practice.Chance.Next()))
            .Take(RandomBatch).Select(problem => Describe(uid, problem, done)));
        return reply;
    }

    F_CheckExercisesResponse Check(Session from, F_CheckExercisesRequest request) => ProblemLibrary.Find(request.eid) switch
    {
        null => new() { scene = request.scene, result = (int)FEE_EXERCISES_NOT_EXIST },
        var problem when IsLocked(from.Uid, problem) => new() { scene = request.scene, result = (int)FEE_EXERCISES_LOCK_LIMIT },
        _ when problems.Left(from.Uid) == 0 =>
            new() { scene = request.scene, result = (int)FEE_FINISH_EXERCISES_COUNT_LIMIT, result_desc = DayIsFull(from.Uid) },
        _ => new() { scene = request.scene, result = 0 },
    };

    string DayIsFull(long uid) => practice.Translate(uid, "今天的免费练习已经做完，明天再来，或开通VIP继续。");

    /// <summary>A problem that was solved once stays solved. However often it is tried, it is one of the day's problems.</summary>
    F_FinishExercisesResponse Finish(Session from, F_FinishExercisesRequest request)
    {
        if (ProblemLibrary.Find(request.eid) is not { } problem)
            return new() { result = (int)FEE_EXERCISES_NOT_EXIST, eid = request.eid, knowlege_point = request.knowlege_point };
        var attempt = (Attempt?)request.is_right;
        var finish = Done(from.Uid).GetValueOrDefault(problem.Id).Finish;
        if (attempt is Attempt.Solved or Attempt.Wrong)
        {
            if (practice.Counters.TryUse(from.Uid, $"exercises.problem.{problem.Id}", 1))
                problems.Use(from.Uid);
            QuestionBankServer.Record(practice, from.Uid, problem, isRight: attempt == Attempt.Solved);
            finish = attempt == Attempt.Solved || finish == F_FINISH_STATE.FFS_CORRECT ? F_FINISH_STATE.FFS_CORRECT : F_FINISH_STATE.FFS_WRONG;
        }
        practice.Database.Run($"INSERT OR REPLACE INTO exercises VALUES (NULL, {from.Uid}, {problem.Id}, {finish})");
        return new() { result = 0, eid = problem.Id, level = problem.Level, knowlege_point = (int)problem.Topic, answer_count_day = problems.Used(from.Uid) };
    }

    bool IsLocked(long uid, Problem problem) => problem.Level == Syllabus.Levels.Length && problem.Number > OpenOfHighestLevel && !problems.IsMember(uid);

    F_UserExercise Describe(long uid, Problem problem, Dictionary<int, Progress> done) =>
        new() { exer = Syllabus.Describe(problem, IsLocked(uid, problem)), finish = (int)done.GetValueOrDefault(problem.Id).Finish };

    Dictionary<int, Progress> Done(long uid) => practice.Database
        .Query($"SELECT * FROM exercises WHERE uid = {uid}", row => (row.Int("eid"), new Progress((F_FINISH_STATE)row.Int("finish"), row.Long("turn"))))
        .ToDictionary();

    static Problem? LastOf(IEnumerable<Problem> problems, Dictionary<int, Progress> done) =>
        problems.Where(problem => done.ContainsKey(problem.Id)).MaxBy(problem => done[problem.Id].Turn);

    /// <param name="Turn">Higher for what was done later.</param>
    readonly record struct Progress(F_FINISH_STATE Finish, long Turn);
}
