/*
 * Chooses and fills what stands below the board, for the record itself and for tried moves. BindAi
 * wires the buttons and creates the recommendation, the curve and the report offer, whose Changed
 * events or callbacks lead to Redraw. ShowTabs settles which tab is valid, while ShowRecordAi and
 * ShowTryAi fill the panels and return marks for the board. Once OpenReport has run, the report
 * takes precedence over the curve. Games without a review leave Curve, curveView and reportOffer
 * null, so their users check for that.
 */
using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.ChessBook;

namespace Mochuan.Client.Features.Records;

/// <summary>What lies below the board: the comments, and the AI's curve, report and recommendations.</summary>
public sealed partial class Record_GameView
{
    /// <summary>The buttons of the tabs.</summary>
    static readonly Dictionary<Zone, string> Tabs = new()
    {
        [Zone.Offers] = "TaborlenButton",
        [Zone.Curve] = "TabCurve",
        [Zone.ReportCurves] = "TabReport",
        [Zone.Mistakes] = "TabMistakes",
        [Zone.Grades] = "TabGrades",
        [Zone.Comments] = "TabComments",
    };

    RecordCurveView? curveView;
    ReportOffer? reportOffer;
    RecordJinJieView? report;
    KatagoNGUIView? analysis;
    TryRecommendation recommendation = null!;
    /// <summary>
    /// The tab last wished for; ShowTabs replaces it when it is not on offer.
    /// </summary>
    Zone tab = Zone.Offers;
    bool showOrlen = true;

    /// <summary>The pages of the switch "Zone".</summary>
    public enum Zone
    {
        /// <summary>
        /// ShowTabs casts these values to page numbers, so their order must match the pages of the
        /// switch, from Comments as 0 to TryingBesideReport as 7.
        /// </summary>
        Comments,
        Offers,
        Curve,
        ReportCurves,
        Mistakes,
        Grades,
        Trying,
        TryingBesideReport,
    }

    /// <summary>Null for broadcast and commented games, which the AI does not review.</summary>
    public RecordCurve? Curve { get; private set; }

    /// <summary>
    /// A finished report goes before a paid curve when both exist.
    /// </summary>
    Record_Share.OrlenShareType GetOrlenShareType => reportOffer is { IsFinished: true } ? Record_Share.OrlenShareType.Report
        : Curve is { isEixtCurve: true } ? Record_Share.OrlenShareType.FuPan
        : Record_Share.OrlenShareType.Default;

    bool HasAiTab => Curve is not null && showOrlen;

    /// <summary>
    /// True whenever there is no AI tab, which guarantees ShowTabs at least one tab to fall back
    /// on.
    /// </summary>
    bool HasComments => !HasAiTab || report is not null || AppData.Inst.chessRoomType != 0 || CommentedLists.Contains(PCChessBookManager.Inst.clicktype);

    /// <summary>Tried positions get recommendations in even games on 19 lines between people, once the curve is there.</summary>
    bool RecommendsTries => Curve?.Curves is not null && ShowTypeManager.Inst.isShowOrlen && !topBar.HasAiPlayer
        && Room.gameInfo.rule is { handicap: < 2, boardSize: BoardSize.BS_19 }
        && (PCChessBookType)AppData.Inst.chessGameType is not (PCChessBookType.DS or PCChessBookType.BS);

    /// <summary>The report takes the place of the offers and the curve, and brings its own AI panel for tried moves.</summary>
    public void OpenReport(string text)
    {
        // A second report is ignored, as the views and handlers below are meant to be set up once.
        if (report is not null)
            return;
        var (data, game) = (AppData.Inst, Room.gameInfo);
        var side = RecordJinJieView.FirstSide(data.pcChessbookPlayerInfo, UserInfoData.Inst.Self.uid, game.winner, data.Chess_Recoder_Result);
        report = new(Root.Child<Template>("jingjie"), new OrlenReportModel(text, game.rule.boardSize), side, Try.Mode.GoTo, Redraw);
        analysis = Object.Add(new KatagoNGUIView(Root.Child<Template>("jingjieorlen")));
        analysis.Controller.OrlenScene = pos_judge_svr.SceneType.ST_REPLAY_GAOJI;
        // Evaluated at each request, so the analysis gets the position of that moment.
        analysis.Controller.OnReqKatagoParam = () => recommendation.Position;
        analysis.Controller.OnSelectPoint += Try.CreatOrlenBranch;
        analysis.Controller.OnResponseKatago += (asked, candidates) =>
        {
            // An answer may come after the user has moved on. It is used only while trying, with
            // at least one candidate, and if the pieces asked about are still those on the board.
            if (Try.isTry && candidates is [var best, ..] && asked.pieces == recommendation.Position.pieces)
                Try.ShowTryOrlenPiece(best);
        };
        ShowTab(Zone.ReportCurves);
    }

    /// <summary>Shows or hides the AI's tab.</summary>
    public void ShowOrlenFupan(bool isShown)
    {
        showOrlen = isShown;
        Curve?.Refresh();
        Redraw();
    }

    void BindAi(Template root)
    {
        foreach (var (zone, button) in Tabs)
            root.OnClick(button, () => ShowTab(zone));
        // Created before the early return below, because ShowTryAi reads it in every kind of game.
        recommendation = Object.Add(new TryRecommendation(chessID, Try));
        recommendation.Changed += Redraw;
        root.OnClick("TryRecButton", recommendation.RecOrlenWhenTry);
        OrlenData.Inst.GetOrlenConfig();
        OrlenData.Inst.Watch(this, Redraw);
        if ((PCChessBookType)AppData.Inst.chessGameType is PCChessBookType.ZB or PCChessBookType.JJ)
            return;

        var offers = root.Child<Template>("ApplyBtn");
        Curve = Object.Add(new RecordCurve(chessID));
        Curve.Changed += Redraw;
        curveView = new RecordCurveView(root.Child<Template>("CurvePanel"), Curve, Try.Mode.GoTo);
        reportOffer = Object.Add(new ReportOffer(chessID, offers, OpenReport));
        offers.Pages("ChessSupportType").Page = 1;
        offers.OnClick("RZFPNromal", Curve.ClickApply);
        OlderAi.BindPoints(this, offers.Child<Template>("Points"));
    }

    public void ShowTab(Zone zone)
    {
        tab = zone;
        Redraw();
    }

    void ShowTabs()
    {
        List<Zone> offered = report is not null ? [Zone.ReportCurves, Zone.Mistakes, Zone.Grades]
            : !HasAiTab ? []
            : [Curve!.Curves is null ? Zone.Offers : Zone.Curve];
        if (HasComments)
            offered.Add(Zone.Comments);
        // When the curve arrives, Offers drops out of the list and the choice moves to offered[0],
        // which is then Curve.
        if (!offered.Contains(tab))
            tab = offered[0];
        // A single tab needs no buttons, and trying hides them all; the progress label takes their
        // place.
        var hasTabs = offered.Count > 1 && !Try.isTry;
        foreach (var (zone, name) in Tabs)
        {
            var button = Root.Child<RadioButton>(name);
            (button.IsVisible, button.IsChecked) = (hasTabs && offered.Contains(zone), zone == tab);
        }
        Root.Child<TextBlock>("progressLabel").IsVisible = !hasTabs;
        // The chosen tab is kept while trying, so it shows again afterwards.
        Root.Pages("Zone").Page = (int)(!Try.isTry ? tab : report is null ? Zone.Trying : Zone.TryingBesideReport);
    }

    /// <returns>The marks for the board.</returns>
    List<BoardCell> ShowRecordAi(int move, int moves)
    {
        // Hiding the AI tab silences the curve but not an opened report.
        if (Curve is null || (!showOrlen && report is null))
            return [];
        Root.Child<Template>("ApplyBtn").Say("RZFPNromalDesc", OrlenFupanView.ReviewText(Curve.bIsShenQin, Curve.isEixtCurve));
        // ShowJingjie is skipped only without a report, and then the curve is drawn if it has
        // come. curveView is created together with Curve, hence not null here.
        return report?.ShowJingjie(move, moves)
            ?? (Curve.Curves is { } curves ? curveView!.ShowCurveDes(curves, Room.GetChessData().setPiece.mainBranch, move) : []);
    }

    List<BoardCell> ShowTryAi()
    {
        // An offered line counts only at the position it starts from, whereas a line being played
        // through stays described at every step.
        var line = Try.Status == RecordFSMStatus.TryState ? Try.Offered : Try.orlenBranch;
        // Index 0 is selected while the line is being played; at its starting position nothing is.
        analysis?.ShowKatago(line is null ? null : [line], selectIndex: Try.Offered is null ? 0 : null);
        Root.Say("tryRate", line is null ? StrUtil.GetStr("试下的棋子不记入棋谱") : OlderAi.Describe(line, Curve is { IsScore2: true }));
        var ask = Root.Child<Button>("TryRecButton");
        (ask.IsVisible, ask.IsEnabled) = (RecommendsTries, !recommendation.IsWaiting);
        ask.Content = recommendation.IsWaiting ? StrUtil.GetStr("请求中...") : OlderAi.Counts();
        return OlderAi.Marks(Try.Offered);
    }
}
