using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>One problem of the exercise server, and what the user has done with it.</summary>
public sealed class Exercises(F_Exercises exer)
{
    public long Eid => exer.eid ?? 0;
    public int Level => exer.level ?? 0;
    public int KnowledgePoint => exer.knowledge_point ?? 0;
    public string LevelDesc => StrUtil.GetStrVariable(exer.level_desc ?? "");
    public string KnowledgeDesc => StrUtil.GetStrVariable(exer.knowledge_desc ?? "");

    /// <summary>The position and its answers, as SGF.</summary>
    public string ChessBook => exer.chessbook ?? "";

    /// <summary>The lock goes as soon as the user becomes a member.</summary>
    public bool Islock => exer.@lock == 1 && !User.isAnyVip;

    public F_FINISH_STATE finish { get; set; }

    public bool IsSolved => finish is F_FINISH_STATE.FFS_CORRECT or F_FINISH_STATE.FFS_MODIFY_CORRECT;

    /// <summary>Its answer has been shown, and costs nothing from now on.</summary>
    public bool IsAnswer { get; set; }

    /// <summary>A problem that was solved once stays solved.</summary>
    public void Mark(Attempt attempt)
    {
        if (attempt == Attempt.Solved)
            finish = F_FINISH_STATE.FFS_CORRECT;
        else if (attempt == Attempt.Wrong && !IsSolved)
            finish = F_FINISH_STATE.FFS_WRONG;
    }

    public static List<Exercises> From(IEnumerable<F_UserExercise> records) =>
        [.. records.Where(record => record.exer is not null).Select(record => new Exercises(record.exer) { finish = (F_FINISH_STATE)(record.finish ?? 0) })];
}
