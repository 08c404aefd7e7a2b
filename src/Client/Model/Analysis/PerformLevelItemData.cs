namespace Mochuan.Client.Model;

/// <summary>A row of the table of grades: how many of each player's moves have this grade.</summary>
public sealed record PerformLevelItemData(int Grade, int BlackCount, int BlackTotal, int WhiteCount, int WhiteTotal)
{
    /// <summary>The share of the moves, from 0 to 1.</summary>
    public float blackLevel => Share(BlackCount, BlackTotal) / 100f;
    public float whiteLevel => Share(WhiteCount, WhiteTotal) / 100f;

    public string blackRate => Percent.Text(Share(BlackCount, BlackTotal));
    public string whiteRate => Percent.Text(Share(WhiteCount, WhiteTotal));

    public string blackTotalHand => StrUtil.GetStr("{0}手", BlackCount);
    public string whiteTotalHand => StrUtil.GetStr("{0}手", WhiteCount);

    static int Share(int count, int total) => total == 0 ? 0 : (int)Math.Round((float)count / total * 100.0);
}
