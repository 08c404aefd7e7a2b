namespace Mochuan.Rules;

/// <summary>The fields of fly-cutter games, as the services number them.</summary>
public static class FlyCutterFieldIds
{
    public const int Free = 110, Junior = 111, Middle = 112, High = 113, Ranked = 119, Double = 121, Friend = 124;

    /// <summary>The fields of matches of several games, which not everybody may enter.</summary>
    public const int BestOfThreeMatching = 115, BestOfSeven = 116, BestOfThree = 118;
}
