namespace Mochuan.Practice.Analysis;

/// <summary>The paragraphs that explain the AI's services and points. The first line of each is its heading.</summary>
static class AiRules
{
    public static string[] Points(UserLanguage language) =>
    [
        language.Translate("澄弈积分"),
        language.Translate("完成任务或用墨币兑换可获得积分。任务每天零点重置。"),
        language.Translate("不足{0}手的对局不计入任务。", Tasks.Deeds.LeastMoves),
    ];

    public static string[] Engine(UserLanguage language) =>
        [language.Translate("关于分析"), language.Translate("分析由内置引擎在本机完成。胜率和目差是它的估计。")];

    public static string[] DetailedReviews(UserLanguage language) =>
        [language.Translate("澄弈精解"), language.Translate("每局精解需{0}积分，兑换后可随时查看。", AiPrices.DetailedReview)];

    public static string[] Reviews(UserLanguage language) =>
    [
        language.Translate("澄弈复盘/推荐说明"),
        language.Translate("复盘需{0}积分，给出胜率曲线；高级复盘需{1}积分，逐手评价。", AiPrices.Review, AiPrices.Report),
        language.Translate("每局附带{0}次推荐，用完后每{1}积分再兑换{0}次。", AiPrices.PackSize, AiPrices.Pack),
    ];
}
