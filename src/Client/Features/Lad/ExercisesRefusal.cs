using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>Tells the user why the exercise server gave nothing.</summary>
static class ExercisesRefusal
{
    /// <summary>For problems: the limits lead to the membership.</summary>
    /// <param name="reply">Null when no answer came.</param>
    public static void Show(object? reply, int? result, string? description)
    {
        if (result == (int)QivwqExerciseErr.FEE_FINISH_EXERCISES_COUNT_LIMIT)
            AppUIManager.Inst.OpenFGUIByWindow(new LadShowVip(description ?? ""));
        else if (result == (int)QivwqExerciseErr.FEE_EXERCISES_LOCK_LIMIT)
            AppUIManager.Inst.OpenFGUIByWindow(new LadShowLockVip());
        else
            Toast(reply, null, StrUtil.GetStr("获取题目信息错误：{0}", result));
    }

    /// <summary>The server's own words where it has any.</summary>
    public static void Toast(object? reply, string? description, string otherwise) => Tips.Show(
        reply is null ? Tips.NoAnswer : string.IsNullOrEmpty(description) ? otherwise : StrUtil.GetStrVariable(description));
}
