using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>The run of problems that the user is working through, and the place in it. The lists and the practice screen share it.</summary>
public sealed partial class PracticeTypeController : WatchedSingleton<PracticeTypeController>
{
    /// <summary>The page that was asked for last.</summary>
    Task<int?> loading = Task.FromResult<int?>(null);

    /// <summary>The free answers that are left today.</summary>
    public int ViewCount { get; set; }

    /// <summary>The problems that the user has done today; null before the server has told.</summary>
    public int? answer_count_day { get; private set; }

    /// <summary>How many that may be without a membership.</summary>
    public int answer_limit_day { get; private set; }

    /// <summary>Null in a random run and in a challenge.</summary>
    public PracticeLevelKnowledgePoint? CurrentKnowledgePoint { get; private set; }

    public List<Exercises> Problems { get; private set; } = [];

    public int CurrentIndex { get; set; }

    public void SetPracticeInfo(F_GetLevelInfoListResponse reply)
    {
        (ViewCount, answer_count_day, answer_limit_day) = (reply.view_count ?? 0, reply.answer_count_day, reply.answer_limit_day ?? 0);
        TellChange();
    }

    /// <summary>Begins a knowledge point anew, with no problems loaded.</summary>
    public void SetCurrentKnowledgePoint(PracticeLevelKnowledgePoint point)
    {
        SetRandExercises(point.ExercisesList = []);
        CurrentKnowledgePoint = point;
    }

    /// <summary>Begins a run of problems that the server has picked.</summary>
    public void SetRandExercises(List<Exercises> problems) => (CurrentKnowledgePoint, Problems, CurrentIndex) = (null, problems, 0);

    /// <summary>Adds a page of the knowledge point to the run. The number of its problems; null when that failed.</summary>
    public Task<int?> GetExercisesListRequest(ExercisesPage page) => loading = LoadPage(page, loading);

    /// <summary>Pages go one at a time, since each is counted from what the ones before have brought.</summary>
    async Task<int?> LoadPage(ExercisesPage page, Task<int?> before)
    {
        var run = Problems;
        await before.For(this);
        if (run != Problems || CurrentKnowledgePoint is not { } point)
            return null;
        var answer = await ExercisesCommand.GetExercisesListRequest(this, point.Level.Level, point.KnowledgePointId, page, point.StartOf(page)).Quietly();
        if (run != Problems)
            return null;
        if (answer.Reply is not { } reply)
        {
            ExercisesRefusal.Show(answer.Code, answer.Refusal?.result_desc);
            return null;
        }
        var problems = Exercises.From(reply.exer).FindAll(problem => !run.Exists(known => known.Eid == problem.Eid));
        if (problems.Count == 0)
            return 0;
        point.last_eid = reply.last_eid ?? 0;
        run.InsertRange(page == ExercisesPage.Before ? 0 : run.Count, problems);
        if (page == ExercisesPage.Before)
            CurrentIndex += problems.Count;
        TellChange();
        return problems.Count;
    }

    /// <summary>A batch of random problems; none, and the user is told why, when that fails.</summary>
    public async Task<List<Exercises>> GetRandExercisesListRequest(Component owner)
    {
        var answer = await ExercisesCommand.GetRandExercisesListRequest(owner).Quietly();
        if (answer.Reply is not { } reply)
        {
            ExercisesRefusal.Show(answer.Code, answer.Refusal?.result_desc);
            return [];
        }
        var problems = Exercises.From(reply.exer);
        if (problems.Count == 0)
            Tips.Show(StrUtil.GetStr("暂时没有题目"));
        return problems;
    }

    /// <summary>Tells the server what was done. The lists show what it has stored; whatever it answers, they mark the problem as the last one.</summary>
    public async void FinishExercisesRequest(Exercises problem, Attempt attempt)
    {
        var point = CurrentKnowledgePoint;
        var answer = await ExercisesCommand.GetFinishExercisesRequestRequest(this, problem, attempt).Quietly();
        if (answer.Code == 0)
            problem.Mark(attempt);
        else if (attempt == Attempt.Solved)
            Tips.Show(StrUtil.GetStr("第{0}题的成绩未能保存，请稍后重做", problem.Eid));
        if ((answer.Reply ?? answer.Refusal) is not { } reply)
            return;
        answer_count_day = reply.answer_count_day ?? answer_count_day;
        if (point is not null)
            (point.last_eid, point.Level.last_knowledge_id) = (reply.eid ?? 0, reply.knowlege_point ?? 0);
        TellChange();
    }
}
