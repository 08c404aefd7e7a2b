namespace Mochuan.Rules.Model;

/// <summary>Rows counted from moves.</summary>
public sealed partial record PerformLevelItemData
{
    public static PerformLevelItemData GetDataByPerformLevel(int grade, List<ThisRoundEvaluate> black, List<ThisRoundEvaluate> white) => GetDataByPerformLevel(
        grade, black.Count(move => move.thisRoundEvalue == grade), black.Count, white.Count(move => move.thisRoundEvalue == grade), white.Count);
}
