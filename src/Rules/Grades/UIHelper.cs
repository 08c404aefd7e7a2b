namespace Mochuan.Rules;

/// <summary>Turns the numbers of the service into what players read: ranks, handicap, komi, kinds of game, results.</summary>
public static partial class UIHelper
{
    /// <summary>Stands in place of the avatar of an account of the children's edition.</summary>
    public const string TindraLogo = "ui://CommonRes/TindraLogo";

    const long FirstAiPlayer = 510000900, FirstTindraUser = 1_000_000_000;
    const int AiPlayers = 100;
    const int NotBegun = 5, RoomWithSignUp = 7;

    static readonly string[] ProfessionalGrades = ["初段", "二段", "三段", "四段", "五段", "六段", "七段", "八段", "九段"];

    public static readonly string[] FlyCutTitles = ["刀手", "刀客", "刀侠", "刀豪", "刀尊", "刀王", "刀皇", "刀帝", "刀圣", "刀仙", "刀神"];

    static readonly string[] RoomStatuses = ["--", "布局", "中盘", "官子", "已结束", "未开始", "复盘"];

    /// <summary>Komi that go with an ordinary even or handicap game.</summary>
    static readonly float[] UsualKomi = [7.5f, 7f, 6.5f, 0f, 1.75f];

    /// <summary>Whose players know each other's native names.</summary>
    static readonly int[] ChineseCountries = [CountryCode.CC_TW, CountryCode.CC_CN, CountryCode.CC_HongKong, CountryCode.CC_Macao];

    public enum GameType
    {
        GT_UNKNOWN,
        GT_PROMOTION,
        GT_FRIENDLY,
        GT_MATCH,
        GT_LIVE,
        GT_EXPLAIN,
        GT_TOURNAMENT,
        GT_AUTOMATCH,
    }

    /// <summary>Grades: -7 to 17 are 25 to 1 kyu, 18 to 35 amateur dan, 100 to 108 professional dan, 200 to 202 beginners.</summary>
    public static string GetGradeString(int grade) => grade switch
    {
        >= -7 and <= 17 => StrUtil.GetStr("{0}级", 18 - grade),
        >= 18 and <= 35 => StrUtil.GetStr("{0}段", grade - 17),
        >= 100 and <= 108 => StrUtil.GetStr(ProfessionalGrades[grade - 100]),
        >= 109 and <= 117 => StrUtil.GetStr("{0}段", ""),
        200 => StrUtil.GetStr("初级"),
        201 => StrUtil.GetStr("中级"),
        202 => StrUtil.GetStr("高级"),
        _ => "--",
    };

    /// <summary>The number of the rank within its band.</summary>
    public static int GetGradeInt(int grade) => grade switch
    {
        >= 0 and <= 17 => 18 - grade,
        >= 18 and <= 35 => grade - 17,
        >= 100 and <= 117 => grade - 99,
        _ => 18,
    };

    public static string GetFlyCutGradeString(int grade) =>
        StrUtil.GetStr(grade >= 1 && grade <= FlyCutTitles.Length ? FlyCutTitles[grade - 1] : "--");

    public static string GetHandicapString(int handicap, float komi)
    {
        if (!UsualKomi.Contains(komi))
        {
            var (giver, given) = (StrUtil.GetStr(komi < 0 ? "白" : "黑"), Math.Abs(komi));
            return CountsStones ? StrUtil.GetStr("{0}贴{1}子", giver, Quarters(given / 2)) : StrUtil.GetStr("{0}贴{1}目", giver, given);
        }
        return GetHandicapString(handicap);
    }

    public static string GetHandicapString(int handicap) => handicap switch
    {
        < 0 => "--",
        0 => StrUtil.GetStr("分先"),
        1 => StrUtil.GetStr("让先"),
        _ => StrUtil.GetStr("让{0}子", handicap),
    };

    /// <summary>Only Chinese readers count an area in stones. For all others a stone is two points.</summary>
    public static bool CountsStones => CountsInStones(StrUtil.GetI18NType());

    /// <summary>
    /// What the AI calls a lead, in the reader's unit. It counts areas, and gives points.
    /// Only here is a lead rounded: first as services send it, so that one position has one lead wherever it comes from.
    /// </summary>
    public static double Lead(double points) => Lead(points, StrUtil.GetI18NType());

    public static double Lead(double points, UILanguage reader)
    {
        var sent = Math.Round((decimal)points, 1);
        return (double)(CountsInStones(reader) ? Math.Round(sent / 2, 1) : sent);
    }

    static bool CountsInStones(UILanguage reader) => Language.Of(reader).IsChinese;

    /// <summary>A margin or a komi of stones in one of two wordings, by how the reader counts.</summary>
    public static string CountedText(string inStones, string inPoints, float stones) =>
        CountsStones ? StrUtil.GetStr(inStones, Quarters(stones)) : StrUtil.GetStr(inPoints, stones * 2);

    /// <param name="hundredths">Stones, in hundredths.</param>
    public static string GetChineseKomi(int hundredths) => GetChineseKomi(hundredths / 100f);

    /// <summary>Whole and quarter stones, or points.</summary>
    public static string GetChineseKomi(float stones)
    {
        if (!CountsStones)
            return StrUtil.GetStr("{0}目", stones * 2);
        var whole = (int)stones;
        var (alone, behindWhole) = MathF.Round(stones - whole, 2) switch
        {
            > 0f and <= 0.3f => ("1/4子", "{0}又1/4子"),
            > 0.3f and < 0.7f => ("1/2子", "{0}又1/2子"),
            >= 0.7f and < 1f => ("3/4子", "{0}又3/4子"),
            _ => ("{0}子", "{0}子"),
        };
        return StrUtil.GetStr(whole == 0 ? alone : behindWhole, whole);
    }

    /// <summary>The same number for a text that ends with the word for stones, as only Chinese ones do.</summary>
    public static string Quarters(float stones) => GetChineseKomi(stones).TrimEnd('子');

    // In the translation table a blank at the end tells the rule from the country, and the komi from a margin.

    /// <summary>The rule, for the head of a running game.</summary>
    public static string GetRuleOfHead(GameRule rule) => StrUtil.GetStr(rule.IsChiZiRule ? "吃子" : rule.IsChinaRule ? "中国 " : "日韩");

    /// <summary>Where nothing stands before it; in a head a dot may part it from the rule.</summary>
    public static string NoKomi => StrUtil.GetStr("不贴目").TrimStart('·', ' ');

    /// <summary>The komi beside it. A capture game has none.</summary>
    public static string GetKomiOfHead(GameRule rule) => rule switch
    {
        { IsChiZiRule: true } => "",
        { KomiInCount: 0 } => StrUtil.GetStr("不贴目"),
        { KomiInCount: < 0 } => GetGivenKomi(rule),
        { IsChinaRule: true } when CountsStones => StrUtil.GetStr("黑{0}", GetChineseKomi(rule.KomiInCount)),
        _ => StrUtil.GetStr("{0}目 ", rule.KomiInCount / 100f * (rule.IsChinaRule ? 2 : 1)),
    };

    /// <summary>The same beside a label that says komi already, as the texts of most languages do.</summary>
    public static string GetKomiOfLabel(GameRule rule) => CountsStones || rule.IsChiZiRule || rule.KomiInCount <= 0
        ? GetKomiOfHead(rule).TrimStart('·', ' ')
        : Margin(rule.KomiInCount, rule.IsChinaRule);

    /// <summary>Who gives the other how much.</summary>
    public static string GetGivenKomi(GameRule rule)
    {
        var (isWhites, komi) = (rule.KomiInCount < 0, Math.Abs(rule.KomiInCount) / 100f);
        return rule.IsChinaRule && CountsStones
            ? StrUtil.GetStr(isWhites ? "白贴{0}子" : "黑贴{0}子", Quarters(komi))
            : StrUtil.GetStr(isWhites ? "白贴{0}目" : "黑贴{0}目", rule.IsChinaRule ? komi * 2 : komi);
    }

    /// <summary>The state of a broadcast game.</summary>
    public static string GetRoomStatus(int status, int roomType) =>
        StrUtil.GetStr(status == NotBegun && roomType == RoomWithSignUp ? "报名中" : RoomStatuses.ElementAtOrDefault(status) ?? "--");

    /// <summary>Who has won a game, without how.</summary>
    public static string GetresultDesc(int color) => StrUtil.GetStr(ResultText(color)).Trim();

    /// <summary>The same, not yet translated.</summary>
    /// <param name="color">1 black, 2 white, 4 for a game without a result; anything else is a draw.</param>
    public static string ResultText(int color) => color switch { 1 => "黑胜", 2 => "白胜", (int)StoneColor.SC_INVALID => "已结束", _ => "和棋" };

    /// <summary>How a game was won that ended before its points were counted, such as by resignation; null when points decided it.</summary>
    public static string? WonBy(int points) => points switch
    {
        Game.Resigned => StrUtil.GetStr("中盘胜"),
        Game.TimedOut => StrUtil.GetStr("超时胜"),
        Game.Disconnected => StrUtil.GetStr("掉线胜"),
        Game.Captured => StrUtil.GetStr("吃子胜"),
        _ => null,
    };

    /// <summary>By how much a game was won; empty for one recorded by hand, which has a winner but no count.</summary>
    /// <param name="hundredths">Of a stone where area is counted, else of a point.</param>
    public static string Margin(int hundredths, bool countsArea) => hundredths == 0 ? ""
        : countsArea ? GetChineseKomi(hundredths)
        : StrUtil.GetStr("{0}目", hundredths / 100f);

    public static string GetGameType(GameType kind) => kind switch
    {
        GameType.GT_PROMOTION => StrUtil.GetStr("升降级"),
        GameType.GT_FRIENDLY => StrUtil.GetStr("友谊赛"),
        GameType.GT_LIVE => StrUtil.GetStr("直播"),
        GameType.GT_TOURNAMENT => StrUtil.GetStr("大赛"),
        _ => "",
    };

    /// <summary>Whether a player reads the other one's native nickname rather than the English name.</summary>
    public static bool UseNickName(int ownCountry, int playerCountry) =>
        ownCountry == playerCountry || (ChineseCountries.Contains(ownCountry) && ChineseCountries.Contains(playerCountry));

    public static bool IsAiPlayer(long uid) => uid is >= FirstAiPlayer and < FirstAiPlayer + AiPlayers;

    /// <summary>An account of the children's edition: neither its avatar nor its profile is shown.</summary>
    public static bool IsTindraUser(long? uid) => uid >= FirstTindraUser;
}
