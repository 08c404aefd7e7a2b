using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Records;

/// <summary>What the AI panels of the older record scene have in common: the form of a line, its words and its marks.</summary>
public static class OlderAi
{
    /// <summary>The style of the mark on a point that the AI proposes and that was also played.</summary>
    const int Agreed = 3;

    static StoneColor Viewer => GoNotationController.GetWinRateSide;

    /// <summary>The line of a recommendation's answer; null where it has none.</summary>
    public static KatagoData? ReadLine(string? result, int boardSize, int mostMoves = int.MaxValue)
    {
        var json = JsonFields.ReadJson(result);
        var moves = json.GetJsonList("refpiclist").Take(mostMoves).Select(move => ReadMove(move, "c"));
        return json.GetJsonResult() == 0 ? LineOf(moves, boardSize, json.GetJsonFloat("winratelist"), json.GetJsonFloat("scorelist")) : null;
    }

    public static SetPiece ReadMove(JsonElement move, string colorKey) =>
        new(move.GetJsonInt("x"), move.GetJsonInt("y"), move.GetJsonInt(colorKey) == (int)StoneColor.SC_BLACK ? StoneColor.SC_BLACK : StoneColor.SC_WHITE);

    public static KatagoData? LineOf(IEnumerable<SetPiece> moves, int boardSize, float percent, float lead) =>
        KatagoData.OnBoard(moves, boardSize) is [var first, ..] line ? new() { Point = first, Pieces = new(line), WinRate = percent, ScoreLead = lead } : null;

    public static string RateLabel(StoneColor side) => side == StoneColor.SC_WHITE ? StrUtil.GetStr("白方胜率:") : StrUtil.GetStr("黑方胜率:");

    /// <summary>A lead with its sign; from the edge of the curves on only its direction.</summary>
    public static string SetScore(float lead) => lead switch
    {
        >= OrlenCurves.MostLead => string.Create(CultureInfo.InvariantCulture, $"+{UIHelper.Lead(OrlenCurves.MostLead)}↑"),
        <= -OrlenCurves.MostLead => string.Create(CultureInfo.InvariantCulture, $"-{UIHelper.Lead(OrlenCurves.MostLead)}↓"),
        _ => UIHelper.Lead(lead).ToString("+0.##;-0.##;0", CultureInfo.InvariantCulture),
    };

    /// <summary>Such as "53.2%(+0.8子)".</summary>
    public static string Figures(float percent, float? lead) =>
        percent.ToString("0.0", CultureInfo.InvariantCulture) + "%" + (lead is { } points ? StrUtil.GetStr("({0}子)", SetScore(points)) : "");

    /// <summary>What a line leaves to the user, or to black in the game of others.</summary>
    public static string ViewerFigures(KatagoData line, bool withLead)
    {
        var isOwn = line.Point.side == Viewer;
        return Figures(isOwn ? line.WinRate : 100 - line.WinRate, !withLead || !line.HasScoreLead ? null : isOwn ? line.ScoreLead : 0 - line.ScoreLead);
    }

    public static string Describe(KatagoData line, bool withLead) => StrUtil.GetStr("澄弈推荐 {0}{1}", RateLabel(Viewer), ViewerFigures(line, withLead));

    public static string Counts() => StrUtil.GetStr("澄弈推荐({0})", $"{OrlenData.Inst.RecUseNum}/{OrlenData.Inst.RecTotalNum}");

    /// <summary>J carries the AI's line and S the played move; on one point they are one mark.</summary>
    public static List<BoardCell> Marks(KatagoData? line, SetPiece? played = null, int grade = MoveGrade.Ungraded)
    {
        if (line is not null && (line.Point.x, line.Point.y) == (played?.x, played?.y))
            return [CandidateMarks.Mark(line.Point, Agreed, line)];
        var marks = CandidateMarks.Of(line is null ? [] : [line], several: false);
        if (played is not null && KatagoData.OnBoard([played], BoardSize.BS_19).Count > 0)
            marks.Add(CandidateMarks.Mark(played, Math.Max(grade, MoveGrade.Excellent), played, "S"));
        return marks;
    }

    /// <summary>Draws one side's curves, with dots on some of their moves.</summary>
    public static void ShowCurves(this CureLine chart, OrlenCurves curves, StoneColor side, int move, int moves, Func<int, bool> hasDot)
    {
        chart.InitialCureLimit(100, moves);
        chart.InitCureLineSliderMaxValue(moves);
        chart.SetCureLineSliderValue(move);
        chart.DrawRedLineRenderLine(WithDots(curves.GetCureLineWinrateBySide(side)));
        chart.DrawBlueLineRenderLine(WithDots(curves.GetCureLineKomiBySide(side)));

        IEnumerable<CurePoint> WithDots(IEnumerable<CurePoint> curve) => curve.Select(point => point with { showpoint = point.w == move || hasDot(point.w) });
    }

    public static void OfferPoints() => NewAlert.Confirm(StrUtil.GetStr("澄弈积分不足，是否去获得？"), Entrances.Open.AiTasks);

    /// <summary>Keeps a "ui://Katago/Points" up to date; its buttons lead to the older explanation and question.</summary>
    public static void BindPoints(Component owner, Template points)
    {
        AiPrompts.BindPoints(owner, points);
        points.OnClick("scorerule", () => ExplainTipData.ShowTip(OrlenData.Inst.orlenExplain, StrUtil.GetStr("澄弈复盘/推荐说明")));
        points.OnClick("rechargeButton", () => AiPrompts.GoOrLenTask(0));
    }
}
