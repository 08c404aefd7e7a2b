namespace Mochuan.Client.Features.Records;

/// <summary>What the replay page says about a game, ready to be shown.</summary>
/// <param name="Name">The game's own name, or else the title.</param>
/// <param name="Winner">With <paramref name="Points"/>, the two lines of the result.</param>
public sealed record RecordHeader(string Title, string Name, string Rule, string Handicap, string Komi, string Winner, string Points)
{
    public const int HandRecorded = 8;

    // The reasons that a record names itself.
    const int ByDisconnection = 7, ByCaptures = 13;

    static readonly Dictionary<int, string> Kinds = new()
    {
        [1] = "升降级",
        [2] = "友谊赛",
        [4] = "直播",
        [5] = "讲解",
        [6] = "大赛",
        [7] = "比赛",
        [HandRecorded] = "记谱",
    };

    public static bool IsJieshuo(int gameType) => gameType is 4 or 5 or 6;

    /// <param name="result">Of the list's row: -1 resignation, -2 time, -3 disconnection.</param>
    public static RecordHeader Of(Game game, int gameType, int result)
    {
        var rule = game.rule;
        var isCaptureGame = rule.additionRuleType == AdditionalRuleType.EN_ADDI_CHIZI;
        var handicap = isCaptureGame ? "" : UIHelper.GetHandicapString(rule.handicap, rule.KomiInPoints);
        var ruleName = StrUtil.GetStr((isCaptureGame, rule.boardSize) switch
        {
            (true, BoardSize.BS_13) => "吃5子胜",
            (true, BoardSize.BS_9) => "吃3子胜",
            // The blank tells the rule from the country in the translation table.
            _ => rule.IsChinaRule ? "中国 " : "日韩",
        }).TrimEnd();
        var kind = Kinds.TryGetValue(gameType, out var name) ? StrUtil.GetStr(name) : "";
        var title = (kind, handicap) switch
        {
            ("", "") => ruleName,
            ("", _) or (_, "") => kind + handicap,
            _ => StrUtil.GetStr("{0} {1}", kind, handicap),
        };
        var (winner, points) = Result(game, result);
        return new(
            title,
            StringHelper.Either(game.gameName, title),
            ruleName,
            handicap,
            isCaptureGame || rule.KomiInCount == 0 ? "" : UIHelper.GetGivenKomi(rule),
            winner,
            points);
    }

    /// <summary>The header by the coach's report; what that leaves out comes from the record.</summary>
    public static RecordHeader FormatAiCoachReportResult(Game game, int gameType, proto.ai_coach_svr.CoachReportSummary summary)
    {
        var reported = game.Clone();
        reported.SetResult((StoneColor)(summary.winner ?? 0), summary.point ?? 0, summary.reason ?? 0);
        (reported.rule.handicap, reported.rule.komi) = (summary.handicap ?? game.rule.handicap, summary.komi ?? game.rule.komi);
        return Of(reported, summary.gametype ?? gameType, summary.point ?? 0);
    }

    static (string Winner, string Points) Result(Game game, int result)
    {
        if (game.winner is not (StoneColor.SC_BLACK or StoneColor.SC_WHITE))
            return (StrUtil.GetStr("不分"), StrUtil.GetStr("胜负"));
        var points = game.winReason switch { ByCaptures => Game.Captured, ByDisconnection => Game.Disconnected, _ => result };
        return (
            StrUtil.GetStr(game.winner == StoneColor.SC_BLACK ? "黑胜" : "白胜"),
            UIHelper.WonBy(points) ?? UIHelper.WonBy(game.wonPoints) ?? UIHelper.Margin(game.wonPoints, game.rule.IsChinaRule));
    }
}
