namespace Mochuan.Rules.Model;

/// <summary>A row of the table of grades: how many of each player's moves have this grade.</summary>
/// <param name="blackLevel">Their share of the player's moves, from 0 to 1.</param>
public sealed partial record PerformLevelItemData(int Grade, int BlackCount, float blackLevel, int WhiteCount, float whiteLevel)
{
    /// <summary>Stands in place of the grade's name where a server names one that is not known here.</summary>
    public string? OtherName { get; init; }

    public string blackRate => Percent.Text(Percent.OfFraction(blackLevel));
    public string whiteRate => Percent.Text(Percent.OfFraction(whiteLevel));

    public string blackTotalHand => StrUtil.GetStr("{0}手", BlackCount);
    public string whiteTotalHand => StrUtil.GetStr("{0}手", WhiteCount);

    /// <summary>With the shares in whole percent.</summary>
    public static PerformLevelItemData GetDataByPerformLevel(int grade, int black, int blackTotal, int white, int whiteTotal) =>
        new(grade, black, Share(black, blackTotal), white, Share(white, whiteTotal));

    static float Share(int count, int total) => total == 0 ? 0 : (int)Math.Round((float)count / total * 100.0) / 100f;
}
