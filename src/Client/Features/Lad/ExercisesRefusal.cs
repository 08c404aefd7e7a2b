using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>Tells the user why the exercise server gave nothing.</summary>
static class ExercisesRefusal
{
    /// <summary>For problems: the limits lead to the membership.</summary>
    /// <param name="code">Null when no answer came.</param>
    public static void Show(int? code, string? description)
    {
        if (code == (int)QivwqExerciseErr.FEE_FINISH_EXERCISES_COUNT_LIMIT)
            AppUIManager.Inst.OpenFGUIByWindow(new LadShowVip(description ?? ""));
        else if (code == (int)QivwqExerciseErr.FEE_EXERCISES_LOCK_LIMIT)
            AppUIManager.Inst.OpenFGUIByWindow(new LadShowLockVip());
        else if (World.Current.IsAsked)
            Toast(code, null, StrUtil.GetStr("获取题目信息错误：{0}", code));
    }

    /// <summary>The server's own words where it has any.</summary>
    public static void Toast(int? code, string? description, string otherwise) => Tips.Show(
        code is null ? Tips.NoAnswer : string.IsNullOrEmpty(description) ? otherwise : StrUtil.GetStrVariable(description));
}
