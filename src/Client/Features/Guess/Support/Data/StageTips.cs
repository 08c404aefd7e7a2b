namespace Mochuan.Client.Features.Guess;

/// <summary>What the stages of the supported game are called.</summary>
public static partial class StageTips
{
    /// <summary>When a stage opens; empty when the game has no such stage.</summary>
    public static string GetStageTip(int stage) => GuessData.Inst.SectionOf(stage) is { } section
        ? StrUtil.GetStr("({0}-{1}手)开启此区间", section.start_hand ?? 0, section.end_hand ?? 0)
        : "";

    /// <summary>The label of a stage's tab; empty when the game has no such stage.</summary>
    public static string TabLabel(int stage) => GuessData.Inst.SectionOf(stage) is { } section ? Label(stage, section) : "";

    static string Label(int stage, proto.game.SupportSection section) =>
        StrUtil.GetStr("区间{0}({1}手)", stage + 1, $"{section.start_hand ?? 0}-{section.end_hand ?? 0}");
}
