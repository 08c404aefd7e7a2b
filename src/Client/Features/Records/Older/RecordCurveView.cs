/*
 * Draws the curve, the figures and the recommendation for the position shown, reading the state of
 * each move from RecordCurve and keeping none of its own. ShowCurveDes is to be called on each
 * redraw and returns the board marks; clicks go back to the curve, and the slider to goTo.
 */
namespace Mochuan.Client.Features.Records;

/// <summary>The panel "ui://RecordScene/Curve": a record's curve from the user's side, and the recommendation for the move shown.</summary>
public sealed class RecordCurveView
{
    readonly Template panel;
    readonly RecordCurve curve;

    public RecordCurveView(Template panel, RecordCurve curve, Action<int> goTo)
    {
        (this.panel, this.curve) = (panel, curve);
        // The slider's value is first cast to double and then cut to a whole move number.
        panel.Child<CureLine>("curve").OnSliderEvent += (move, _) => goTo((int)(double)move!);
    }

    /// <returns>The marks for the board.</returns>
    public List<BoardCell> ShowCurveDes(OrlenCurves curves, SetPieceBranch moves, int move)
    {
        var (side, state) = (GoNotationController.GetWinRateSide, curve.StateAfter(move));
        panel.Child<CureLine>("curve").ShowCurves(curves, side, move, moves.size, hasDot: other => curve.StateAfter(other)?.Line is not null);
        panel.Say("destxt", FiguresAfter(move) is not { } now ? ""
            : $"{StrUtil.GetStr("第{0}手", move)}  {OlderAi.RateLabel(side)}{StrUtil.GetStr("当前")}{now}");
        // A found line is tested before the queue flag; what remains has been asked for but not
        // answered. The figures played are those after move + 1, because the recommendation
        // competes with the next move of the game.
        panel.Say("rectxt", state switch
        {
            null => "",
            { Line: { } line } => (FiguresAfter(move + 1) is { } played ? $"{StrUtil.GetStr("实战(S)")}{played}, " : "")
                + StrUtil.GetStr("澄弈推荐(J)") + OlderAi.ViewerFigures(line, curve.IsScore2),
            { IsQueued: true } => StrUtil.GetStr("当前排位") + StrUtil.GetStr("{0}号", curve.GetQueenPos(move)),
            _ => StrUtil.GetStr("请求中..."),
        });
        // Hidden as soon as a state exists, and back when a failure or timeout removes it.
        var ask = panel.Child<Button>("Rec");
        (ask.Content, ask.IsVisible) = (OlderAi.Counts(), move > 0 && state is null);
        panel.OnClick("Rec", () => curve.ClickRec(move));
        // The moves are indexed from 0, so moves[move] is the next one played.
        return state?.Line is { } found ? OlderAi.Marks(found, moves[move]) : [];

        string? FiguresAfter(int round) => curves.GetCureLineWinrateByRound(side, round) is { } rate
            ? OlderAi.Figures(rate.value, curves.GetCureLineKomiByRound(side, round)?.value)
            : null;
    }
}
