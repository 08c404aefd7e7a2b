/*
 * Decides which tabs stand below the replay board and fills the zones behind them. BindReview
 * finds the controls and wires them to the controller; the other methods rely on its fields, so it
 * has to run first. On a redraw the controller calls ShowReviewMode, which settles the offered
 * tabs, and then, if a review is shown and no moves are tried, ShowCurves and ShowRound.
 * OpenReview only picks a zone and asks for a redraw. The open zone and zoneBeforeStudy carry over
 * from one redraw to the next.
 */
using Mochuan.Client.Features.Ai;
using static Mochuan.Client.Features.Records.FunctionZoneCtrlStatus;

namespace Mochuan.Client.Features.Records;

/// <summary>The tabs below the board, and what a review shows in them.</summary>
public sealed partial class GoNotationPage
{
    /// <summary>
    /// The order is a ranking: ShowReviewMode falls back to the last key offered, so Default wins
    /// over JieShuo, and JieShuo over the parts of a report. Two zones may share a button; if both
    /// are offered, a click opens the one listed earlier.
    /// </summary>
    static readonly Dictionary<FunctionZoneCtrlStatus, string> Tabs = new()
    {
        [Winrate] = "TabWinRate",
        [FunctionZoneCtrlStatus.BlunderAnalysis] = "TabBlunderAnalysis",
        [PerformLevel] = "TabPerformLevel",
        [OrLen] = "TabOrLen",
        [QiLi] = "TabQiLi",
        [OpenAiCoachAnalysis] = "TabBlunderAnalysis",
        [GuideOpenAiCoachPerformLevel] = "TabPerformLevel",
        [OpenAiCoachQiLi] = "TabQiLi",
        [JieShuo] = "TabJieShuo",
        [Default] = "TabAi",
    };

    Template zones = null!;
    CureLine cureLine = null!;
    Ui.BlunderAnalysis blunders = null!;
    PerformLevelView performLevelView = null!;
    OrLenPointSelectionView orLenPointSelectionView = null!;

    /// <summary>The zones that have a tab now. A tab leads either to a part of a report or to the offer of it.</summary>
    List<FunctionZoneCtrlStatus> offered = [];

    /// <summary>The tab that was open before the AI card took its place.</summary>
    FunctionZoneCtrlStatus? zoneBeforeStudy;

    public AiStudy Ai { get; private set; } = null!;

    public Template Offers { get; private set; } = null!;

    /// <summary>Offers the tabs that have something to show. The first zone holds the reviews to be had, and the AI card while moves are tried.</summary>
    public void ShowReviewMode(RecordReview review, bool isAiStudy, bool hasJieShuo)
    {
        // Trying moves counts as no review, which leaves at most the Default and JieShuo tabs.
        var mode = isAiStudy ? ReviewMode.None : review.Mode;
        var hasReport = mode >= ReviewMode.Normal && review.Coach?.Report is not null;
        var isLocked = mode >= ReviewMode.Normal && review.Coach is { IsLocked: true };
        // The last arm is reached by BlunderAnalysis alone. There && binds before ||, so from
        // Upper on the tab is offered even without blunder points, while below Upper it needs a
        // report and at least one point.
        offered = Tabs.Keys.Where(zone => zone switch
        {
            Default => isAiStudy || review.HasOffer,
            JieShuo => hasJieShuo,
            Winrate => mode >= ReviewMode.Normal,
            OrLen => mode == ReviewMode.Jingjie,
            QiLi => hasReport,
            OpenAiCoachQiLi => isLocked,
            OpenAiCoachAnalysis or GuideOpenAiCoachPerformLevel => isLocked && mode == ReviewMode.Normal,
            PerformLevel => mode >= ReviewMode.Upper || hasReport,
            _ => mode >= ReviewMode.Upper || hasReport && review.Model.BlunderAnalysisPoints.Count > 0,
        }).ToList();
        // Comes before the fallback below, because the zone brought back may no longer be offered.
        if (!isAiStudy && zoneBeforeStudy is { } before)
            (FunctionZone, zoneBeforeStudy) = (before, null);
        // The right side is evaluated first, so the old zone is saved before it is replaced. With
        // Winrate open when trying begins, Winrate is kept and Default shown; later redraws find
        // Default offered and leave the saved zone alone, until the end of trying restores
        // Winrate.
        if (offered.Count > 0 && !offered.Contains(FunctionZone))
            (zoneBeforeStudy, FunctionZone) = (isAiStudy ? FunctionZone : null, offered[^1]);

        // A single tab needs no row to choose from, except the commentary, which shows its tab
        // even when alone.
        Root.Child<StackPanel>("Tabs").IsVisible = offered.Count > 1 || offered is [JieShuo];
        foreach (var name in Tabs.Values)
            Root.Child<RadioButton>(name).IsVisible = offered.Exists(zone => Tabs[zone] == name);
        zones.Pages("isRecommending").Page = mode == ReviewMode.Normal ? 1 : 0;
        Root.Pages("AiZone").Page = isAiStudy ? 2 : review.HasOffer ? 1 : 0;
        // Hidden on each redraw, since ShowRound, which can show it again, is skipped while moves
        // are tried or no review is there.
        zones.Child<StackPanel>("Recommend").IsVisible = false;
    }

    /// <summary>The coach's reminder takes the place of the rule below the title; an empty one gives it back.</summary>
    public void ShowRenewalTip(string markup)
    {
        var tip = Root.Child<RichText>("renewalAiCoachText");
        (tip.Markup, tip.IsVisible) = (markup, markup.Length > 0);
    }

    /// <summary>In the place of its offer a review opens with its curves, or with the part of it that was locked. Any other tab stays open.</summary>
    /// <param name="later">Moves are being tried: the review shows when that ends.</param>
    public void OpenReview(bool later)
    {
        // While the AI card is up, the tab to convert is the one saved beneath it, not the card's
        // own zone.
        var zone = (zoneBeforeStudy ?? FunctionZone) switch
        {
            Default => Winrate,
            OpenAiCoachQiLi => QiLi,
            OpenAiCoachAnalysis => FunctionZoneCtrlStatus.BlunderAnalysis,
            GuideOpenAiCoachPerformLevel => PerformLevel,
            var read => read,
        };
        // The card keeps its place; ShowReviewMode moves to the saved zone once trying ends.
        if (later)
            zoneBeforeStudy = zone;
        else
            FunctionZone = zone;
        Controller.RefreshBoard();
    }

    public void ShowCurves(RecordReview review, StoneColor side, int move, int moves)
    {
        var (model, isBlack) = (review.Model, side == StoneColor.SC_BLACK);
        var withLead = RoundDescription.ShowsKomiCureLine(model);
        cureLine.InitialCureLimit(100, moves);
        cureLine.InitCureLineSliderMaxValue(moves);
        cureLine.SetCureLineSliderValue(move);
        cureLine.SetCureLineDesc(
            isBlack ? StrUtil.GetStr("黑胜率(%)") : StrUtil.GetStr("白胜率(%)"),
            !withLead ? "" : isBlack ? StrUtil.GetStr("黑领先(子)") : StrUtil.GetStr("白领先(子)"));
        cureLine.DrawRedLineRenderLine(WithDots(model.GetCureLineWinrateBySide(side)));
        // Without a lead to show, an empty curve is drawn, so that none remains from an earlier
        // draw.
        cureLine.DrawBlueLineRenderLine(withLead ? WithDots(model.GetCureLineKomiBySide(side)) : []);
        blunders.RefreshBlunderPoints(model.BlunderAnalysisPoints);
        blunders.SetCureLineSliderByRound(move);
        performLevelView.ShowPerformLevelList(model.PerformLevelData);
        if (FunctionZone == QiLi && review.Coach?.Report is { } report)
            AiCoach.AiCoachQiLiView.LoadInfo(zones.Child<Template>("AiCoachQiLi"), report.qili, report.summary);

        // Dots stand on the move shown, and on those whose recommendation has been bought.
        IEnumerable<CurePoint> WithDots(IEnumerable<CurePoint> curve) => curve.Select(point => point with
        {
            showpoint = point.w == move || review.Mode == ReviewMode.Normal && model.GaojiWinrate.GetWinRateByRound(point.w) is not null,
        });
    }

    public void ShowRound(RoundDescription round, List<BoardCell> marks, bool canRecommend)
    {
        zones.Say("winrate_round", round.Title);
        zones.Say("OrLenDesc", round.Proposed);
        zones.Say("actualCombatDesc", round.Actual);
        zones.Child<Label>("actualCombat_evaluate").ShowGrade(round.Grade);
        // The code of a round counts only where there is data; otherwise page 0 is shown.
        zones.Pages("Marks").Page = round.Data is null ? 0 : round.Code;
        zones.Child<StackPanel>("Recommend").IsVisible = canRecommend;
        board.ShowBoardFloatLayer(marks, BoardSize.BS_19, bindEvent: true);
        if (FunctionZone == OrLen)
            orLenPointSelectionView.ShowList(round, marks);
    }

    void BindReview(Template root)
    {
        (zones, Offers) = (root.Child<Template>("ReviewZones"), root.Child<Template>("Offers"));
        // The controller passes Offers and Ai.View to each new RecordReview, so both have to be
        // set before the first review begins.
        Ai = Object.Add(new AiStudy(root.Child<Template>("kataGoCom"), board, Controller.Try, () => GoNotationController.GetOriginRoom, Controller.RefreshBoard));
        Ai.View.AddPointTypeButton(zones.Child<Template>("PointTypeButton"));
        AiPrompts.BindPoints(this, Offers.Child<Template>("Points"));
        OrlenData.Inst.Watch(this, () => zones.Child<Button>("RZTJButton").Content = CandidateText.Recommend(OrlenFupanView.ExchangePrice));
        zones.OnClick("RZTJButton", Controller.OnClickRecommend);
        // Distinct keeps a shared button from getting two handlers. The zone is looked up at the
        // click, because the offered list changes with the review.
        foreach (var name in Tabs.Values.Distinct())
            root.OnClick(name, () => FunctionZone = offered.Find(zone => Tabs[zone] == name));
        root.Child<RichText>("renewalAiCoachText").LinkTapped += _ => Entrances.Open.CoachMembership();
        // Reads Review at the click, as the controller replaces it with each record; without a
        // coach nothing happens.
        zones.OnClick("UnlockCoach", () => Controller.Review.Coach?.OnClickOpenAiCoach());

        cureLine = zones.Child<CureLine>("CureLine");
        cureLine.InitComponent(zones.Child<Template>("CureLegend"));
        // The value arrives as a boxed double and has to be unboxed as one; casting it straight to
        // int would throw. The second cast drops any fraction.
        cureLine.OnSliderEvent += (move, _) => Controller.OnNormalSliderValueChanged((int)(double)move!);
        blunders = zones.Child<Ui.BlunderAnalysis>("BlunderAnalysis");
        blunders.OnSliderEvent += Controller.Try.GoTo;
        performLevelView = new PerformLevelView(zones.Child<Template>("PerformLevel"));
        orLenPointSelectionView = new OrLenPointSelectionView(zones.Child<Template>("OrLenPointSelection"), Controller.OnClickOrlenPoint, Controller.RefreshBoard);
    }
}
