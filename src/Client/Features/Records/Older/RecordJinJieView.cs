using Mochuan.Client.Features.Ai;

namespace Mochuan.Client.Features.Records;

/// <summary>The panel "ui://RecordScene/Report": the curves, the mistakes and the grades of a report.</summary>
public sealed class RecordJinJieView
{
    readonly Template panel;
    readonly OrlenReportModel report;
    readonly Choice side;

    /// <param name="redraw">Has the scene draw anew, and then call <see cref="ShowJingjie"/>.</param>
    public RecordJinJieView(Template panel, OrlenReportModel report, StoneColor firstSide, Action<int> goTo, Action redraw)
    {
        (this.panel, this.report) = (panel, report);
        side = new Choice(panel.Child<StackPanel>("WorBBtn"), redraw) { Page = firstSide == StoneColor.SC_WHITE ? 0 : 1 };
        panel.Child<CureLine>("reportCurve").OnSliderEvent += (move, _) => goTo((int)(double)move!);
        Mistakes.OnSliderEvent += goTo;
        Mistakes.RefreshBlunderPoints(report.listMiserab);
        panel.Say("shiwuTextw", report.Mistakes(StoneColor.SC_WHITE));
        panel.Say("shiwuTextb", report.Mistakes(StoneColor.SC_BLACK));
        panel.Say("avwinw", report.AverageLoss(StoneColor.SC_WHITE));
        panel.Say("avwinb", report.AverageLoss(StoneColor.SC_BLACK));
        new PerformLevelView(panel.Child<Template>("PerformLevel")).ShowPerformLevelList(report.GetPerformLevel() with { isHideAverage = true });
    }

    BlunderAnalysis Mistakes => panel.Child<BlunderAnalysis>("mistakes");

    /// <summary>The user's own side; in the game of others the winner's, unless the loser ran out of time or left.</summary>
    /// <param name="result">Of the list's row: -2 time, -3 disconnection.</param>
    public static StoneColor FirstSide(PCChessBookPlayerInfo players, long self, StoneColor winner, int result) =>
        self != 0 && self == players.whiteUid ? StoneColor.SC_WHITE
        : self != 0 && self == players.blackUid || winner is not (StoneColor.SC_BLACK or StoneColor.SC_WHITE) ? StoneColor.SC_BLACK
        : result is -2 or -3 ? ChessUtil.GetOpponentStone(winner)
        : winner;

    /// <summary>Follows the board. The texts and marks are those of the next move.</summary>
    /// <returns>The marks for the board.</returns>
    public List<BoardCell> ShowJingjie(int move, int moves)
    {
        var chosen = side.Page == 0 ? StoneColor.SC_WHITE : StoneColor.SC_BLACK;
        panel.Child<CureLine>("reportCurve").ShowCurves(report, chosen, move, moves, hasDot: _ => false);
        Mistakes.SetCureLineSliderByRound(move);
        panel.Say("sideRate", report.Move(move) is { } last ? OlderAi.RateLabel(chosen) + OlderAi.Figures(last.RateOf(chosen), last.ScoreOf(chosen)) : "");

        var next = report.Move(move + 1);
        var isWhite = next?.root_move.side == StoneColor.SC_WHITE;
        panel.Say("randText", StrUtil.GetStr("第{0}手", next?.root_round ?? move));
        panel.Say("orlenText", next?.Best is not { } best ? ""
            : StrUtil.GetStr(isWhite ? "澄弈 ( J ) : 白 {0}% {1}" : "澄弈 ( J ) : 黑 {0}% {1}", best.WinRate, Lead(best.ScoreLead)));
        panel.Say("shijianTxet", next is null ? ""
            : StrUtil.GetStr(isWhite ? "实战 ( S ) : 白 {0}% {1}" : "实战 ( S ) : 黑 {0}% {1}", next.Rate, Lead(next.root_score ?? 0)));
        panel.Child<Label>("status").ShowGrade(next?.Loss >= -MoveGrade.Surprise ? next.Grade : null);
        return next is null ? [] : OlderAi.Marks(next.Best, next.root_move, next.Grade);
    }

    string Lead(float points) => report.bIsMucha ? StrUtil.GetStr("({0}子)", OlderAi.SetScore(points)) : "";
}
