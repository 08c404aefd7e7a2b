using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>The problems of a level that teach one thing, as far as they are loaded.</summary>
public sealed class PracticeLevelKnowledgePoint(F_KnowledgeInfo infos, PracticeLevelInfo level)
{
    public PracticeLevelInfo Level => level;
    public int KnowledgePointId => infos.knowledge_id ?? 0;
    public string KnowledgePointName => StrUtil.GetStrVariable(infos.knowledge_name ?? "");
    public int Count => infos.exercises_count ?? 0;

    public bool is_all_finish => infos.is_all_finish == true || (Count > 0 && ExercisesList.Count(problem => problem.IsSolved) >= Count);

    /// <summary>The problem that was done last.</summary>
    public long last_eid { get; set; } = infos.last_eid ?? 0;

    public List<Exercises> ExercisesList { get; set; } = [];

    /// <summary>The problem that a page is counted from.</summary>
    public long StartOf(ExercisesPage page) => page switch
    {
        ExercisesPage.Before => ExercisesList.FirstOrDefault()?.Eid ?? -1,
        ExercisesPage.After => ExercisesList.LastOrDefault()?.Eid ?? -1,
        _ => last_eid,
    };
}
