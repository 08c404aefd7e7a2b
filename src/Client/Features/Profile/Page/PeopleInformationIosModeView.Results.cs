using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Profile;

/// <summary>The user's results, the way to the next grade, and the places on the leaderboards.</summary>
public sealed partial class PeopleInformationIosModeView
{
    const string Nothing = "--";
    const string Popularity = "人气榜", KnifeGods = "刀神榜", KnifePoints = "飞刀积分榜";
    const int LastShownRank = 10_000, LastHonouredRank = 200;

    /// <summary>With the grades that each of them gains.</summary>
    static readonly (string Name, int Grades)[] Conditions = [("UP2", 2), ("UP1", 1), ("Down1", -1), ("Down2", -2)];

    static string CountOrNothing(int? count) => count > 0 ? $"{count}" : Nothing;

    void ShowResults()
    {
        var results = ProfileResults.Of(user, controller.bIsFlyCut);
        Root.Say("totoalWin", Figure(results.Won));
        Root.Say("totalDefeat", Figure(results.Lost));
        Root.Say("rate", Figure(ProfileResults.Rate(results.Won, results.Lost)));
        Root.Say("recentTotalNum", StrUtil.GetStr("近{0}场", Figure(results.RecentGames)));
        Root.Say("twentyWin", Figure(results.RecentWon));
        Root.Say("twentyDefeat", Figure(results.RecentLost));
        Root.Say("twentyRate", Figure(ProfileResults.Rate(results.RecentWon, results.RecentLost)));
        foreach (var ((name, grades), count) in Conditions.Zip(results.Conditions))
        {
            Root.Say(name + "Count", CountOrNothing(count));
            Root.Say(name + "Text", NextGrade(grades, isReachable: count > 0));
        }
        Root.Child<Grid>("conditions").IsVisible = controller.bIsFlyCut || !ProfileBadges.IsOtherReal(user) || ProfileBadges.IsActive(user);

        var seals = Root.Child<UniformGrid>("victoryList");
        seals.IsVisible = results.Recent.Length > 0;
        seals.Children.Clear();
        seals.Children.AddRange(results.Recent.Select(game =>
            new ResultSeal { Classes = { "small" }, Result = ProfileResults.IsWin(game) ? ResultSeal.Kind.Win : ResultSeal.Kind.Loss }));

        string Figure(object? value) => results.IsBlank ? Nothing : $"{value}";
    }

    /// <summary>Kyu and dan have names of their own; beyond them, and where no way leads on, only the steps are counted.</summary>
    string NextGrade(int gained, bool isReachable) => isReachable && !controller.bIsFlyCut && user.dan + gained is >= 0 and <= UIHelper.HighestAmateurDan and var next
        ? StrUtil.GetStr(gained > 0 ? "局升到{0}" : "局降到{0}", UIHelper.GetGradeString(next))
        : StrUtil.GetStr(gained switch { 2 => "局升2级", 1 => "局升1级", -1 => "局降1级", _ => "局降2级" });

    void ShowRankings()
    {
        var rankings = user.rankDataList.ToList();
        if (rankings.Exists(place => place.rankName == KnifeGods) && rankings.Exists(place => place.rankName == KnifePoints))
            rankings.RemoveAll(place => place.rankName == (controller.bIs7FanQI ? KnifeGods : KnifePoints));
        Root.Child<Border>("middel").IsVisible = rankings.Count > 0;
        Root.Child<ItemsControl>("rankList").RefillRows(rankings, "ui://PeopleInformationIosMode/Ranking", ShowRanking);
    }

    void ShowRanking(Template cell, UserRankInfoData place)
    {
        cell.Say("name", StrUtil.GetStr(place.rankName));
        cell.Say("rank", place.rank is < 0 or > LastShownRank ? StrUtil.GetStr("1W+") : StrUtil.GetStr("第{0}名", place.rank));
        cell.Child<Icon>("trophy").IsVisible = place is { rankName: Popularity or KnifeGods or KnifePoints, rank: > 0 and <= LastHonouredRank };
        cell.Child<Button>("ranking").IsHitTestVisible = cell.Child<Button>("ranking").Focusable = place.rankName is Popularity or KnifeGods;
        cell.OnClick("ranking", () => controller.OpenRanking(place.rankName == Popularity ? RankingPage.Popularity : RankingPage.KnifeGods));
    }

    void ShowGradeRules()
    {
        GlobalView.Inst.StartHttpReport(UActionType11.PERSONINFO_VIEW_Rule);
        // The two rules use the same names the other way round.
        var (normal, fly) = (UIHelper.GetGradeConditon(user.dan, user.occupation), user.fly_cutter_grade_up_down);
        AppUIManager.Inst.OpenFGUIByWindow(controller.bIsFlyCut
            ? new GradeRuleView("飞刀场升降级规则", FlyGrade ?? "", fly.total ?? 0, [fly.up1, fly.up2, fly.down1, fly.down2])
            : new GradeRuleView("普通场升降级规则", user.GRADE_UI_DISPLAY, normal.basic, [normal.up2, normal.up1, normal.down2, normal.down1]));
    }

    static void ShowFlyCutterGrades() =>
        HelpTips.Show(StrUtil.GetStr("飞刀等级只由飞刀场的对局决定，与围棋段位分开计算。"), StrUtil.GetStr("飞刀等级"));

    /// <param name="counts">Wins for one grade and for two, losses for one and for two.</param>
    sealed class GradeRuleView(string title, string grade, int games, int?[] counts) : FGUIWindowBaseView
    {
        static readonly string[] Counts = ["Win1Count", "Win2Count", "Lose1Count", "Lose2Count"];

        protected override string TemplateAddress => "ui://PeopleInformationIosMode/RuleInfo";

        protected override void Bind(Template root)
        {
            root.Say("RuleTitle", StrUtil.GetStr(title));
            root.Say("RuleLevle", StrUtil.GetStr("当前等级{0}", StringHelper.Either(grade, Nothing)));
            root.Say("RuleDes", StrUtil.GetStr("近{0}场比赛结果将决定段位升降，当达到升降级条件后，进行等级结算", CountOrNothing(games)));
            foreach (var (name, count) in Counts.Zip(counts))
                root.Say(name, CountOrNothing(count));
            root.OnClick("RuleClose", Back);
        }
    }
}
