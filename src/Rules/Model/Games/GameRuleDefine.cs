namespace Mochuan.Rules.Model;

/// <summary>What things count in hundredths of a point at the end of a game.</summary>
/// <param name="takenWeight">A captured or dead stone.</param>
/// <param name="stoneWeight">A living stone.</param>
/// <param name="areaWeight">A point of territory, and the one below a dead stone.</param>
/// <param name="defaultKomi">White's in an even game that names none.</param>
/// <param name="returnHalfHandicap">White gets half a point back for each handicap stone.</param>
public sealed record GameRuleDefine(int takenWeight, int stoneWeight, int areaWeight, int defaultKomi, bool returnHalfHandicap)
{
    /// <summary>Counts area.</summary>
    public static readonly GameRuleDefine ChineseRule = new(0, 100, 100, 375, true);

    /// <summary>Counts territory and prisoners.</summary>
    public static readonly GameRuleDefine KoreanRule = new(100, 0, 100, 650, false);

    public static GameRuleDefine GetRule(bool chineseRule) => chineseRule ? ChineseRule : KoreanRule;
}
