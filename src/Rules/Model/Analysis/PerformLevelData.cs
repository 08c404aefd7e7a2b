namespace Mochuan.Rules.Model;

/// <summary>The table of grades of a game, a row for each, with what a move of either player lost on average.</summary>
public sealed record PerformLevelData
{
    public IReadOnlyList<PerformLevelItemData> itemlist { get; init; } = [];

    public string blackDesc { get; init; } = "";
    public string whiteDesc { get; init; } = "";

    public bool isHideAverage { get; init; }

    public bool onlyShowSelf { get; init; }
    public bool selfIsBlack { get; init; } = true;

    public static PerformLevelData Of(OrlenStat black, OrlenStat white) => new()
    {
        itemlist = [.. MoveGrade.All.Select(grade =>
            PerformLevelItemData.GetDataByPerformLevel(grade, black.Count(grade), black.total, white.Count(grade), white.total))],
        blackDesc = AverageLoss(black),
        whiteDesc = AverageLoss(white),
    };

    static string AverageLoss(OrlenStat stat) => StrUtil.GetStr("平均胜率损失：{0}%", Percent.OfFraction(stat.winrate_lose));
}
