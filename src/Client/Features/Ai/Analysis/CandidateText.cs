namespace Mochuan.Client.Features.Ai;

/// <summary>A candidate's figures in words.</summary>
public static class CandidateText
{
    public static string GetColorDesc(StoneColor side) => side == StoneColor.SC_BLACK ? StrUtil.GetStr("黑") : StrUtil.GetStr("白");

    /// <summary>Heads what is said of the move played in a position. The page names the position's own number: a second one would contradict it.</summary>
    /// <param name="round">The number of the last move of the position.</param>
    /// <param name="played">Null while nobody has moved there.</param>
    public static string Judged(int round, SetPiece? played) => played is null ? StrUtil.GetStr("第{0} 手", round) : StrUtil.GetStr("下一手");

    public static string GetWinRate(float rate) => rate is > 0 and < 100 && float.IsInteger(rate)
        ? rate.ToString("0.0", CultureInfo.InvariantCulture)
        : Math.Round((double)rate, 1).ToString(CultureInfo.InvariantCulture);

    public static string GetScoreLead(float lead) => lead switch
    {
        KatagoData.NoScore => "",
        >= OrlenCurves.MostLead => string.Create(CultureInfo.InvariantCulture, $"+{UIHelper.Lead(OrlenCurves.MostLead):0.0}↑"),
        <= -OrlenCurves.MostLead => string.Create(CultureInfo.InvariantCulture, $"-{UIHelper.Lead(OrlenCurves.MostLead):0.0}↓"),
        _ => UIHelper.Lead(lead).ToString("+0.#;-0.#;0", CultureInfo.InvariantCulture),
    };

    /// <summary>Curves name no lead beyond their edge: that one stands for any greater one.</summary>
    public static string GetActualCombatKomiStr(double lead) => (Percent.Round(lead), UIHelper.Lead(lead)) switch
    {
        (OrlenCurves.MostLead, var most) => StrUtil.GetStr("+{0}子↑", most),
        (-OrlenCurves.MostLead, var most) => StrUtil.GetStr("{0}子↓", most),
        (_, > 0 and var ahead) => StrUtil.GetStr("+{0}子", ahead),
        // Adding 0 turns the negative zero into the plain one.
        var (_, behind) => StrUtil.GetStr(UIHelper.CountsStones ? "{0}子" : "{0}目", behind + 0),
    };

    public static string GetTitle(KatagoData data)
    {
        var (side, rate) = (GetColorDesc(data.Point.side), GetWinRate(data.WinRate) + "%");
        return data.ScoreLead switch
        {
            KatagoData.NoScore => StrUtil.GetStr("澄弈推荐>>{0}{1}", side, rate),
            >= OrlenCurves.MostLead => StrUtil.GetStr("澄弈推荐>>{0}{1}(领先{2}子以上)", side, rate, UIHelper.Lead(OrlenCurves.MostLead)),
            <= -OrlenCurves.MostLead => StrUtil.GetStr("澄弈推荐>>{0}{1}(落后{2}子以上)", side, rate, UIHelper.Lead(OrlenCurves.MostLead)),
            var lead => StrUtil.GetStr("澄弈推荐>>{0}{1}({2}子)", side, rate, GetScoreLead(lead)),
        };
    }

    /// <summary>The caption of a button that asks for a recommendation: how many are used, or what the next ones cost.</summary>
    public static string Recommend(int price) => OrlenData.Inst is { RecRemainNum: 0, RecTotalNum: > 0 }
        ? StrUtil.GetStr("澄弈推荐 {0}积分", price)
        : StrUtil.GetStr("澄弈推荐 {0}/{1}", OrlenData.Inst.RecUseNum, OrlenData.Inst.RecTotalNum);
}
