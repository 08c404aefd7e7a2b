namespace Mochuan.Practice.Ai;

/// <summary>One of the made-up players that a playing style is likened to.</summary>
/// <param name="Scores">Its ideal, in the order of a user's scores.</param>
sealed record ModelPlayer(int Id, string Name, string Style, string Description, string Medal, double[] Scores)
{
    public static readonly ModelPlayer[] All =
    [
        new(1, "远山", "构思派", "重视布局，先把大场占好，再从容应战。", "medal-sapphire", [98, 94, 86, 86, 80, 90]),
        new(2, "惊涛", "力战派", "喜欢贴身缠斗，在混战中寻找机会。", "medal-ruby", [84, 88, 94, 86, 99, 84]),
        new(3, "细雨", "收官派", "前半盘不急不躁，到官子阶段一目一目追回来。", "medal-emerald", [84, 86, 88, 99, 82, 92]),
        new(4, "明镜", "判断派", "清楚形势的好坏，领先时很少给对手机会。", "medal-diamond", [90, 90, 92, 92, 82, 99]),
        new(5, "长河", "均衡派", "各个阶段都很平稳，没有明显的短板。", "medal-cats-eye", [92, 92, 92, 92, 92, 92]),
    ];

    /// <summary>By the shape of the scores, not by their height: a beginner has a style too.</summary>
    public static ModelPlayer MostLike(double[] scores) =>
        All.MinBy(model => model.Scores.Zip(scores, (ideal, own) => Math.Pow(ideal - model.Scores.Average() - (own - scores.Average()), 2)).Sum())!;

    public string MedalAddress => $"ui://CommonRes/{Medal}";
}
