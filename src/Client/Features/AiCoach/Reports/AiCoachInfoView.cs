/*
 * Shows the user's style radar and a list of coach reports that grows page by page. On start, the
 * first page and the radar are requested side by side, and the list asks for further pages through
 * MoreWanted. Opening a report first stores the tab, page count and scroll offset in a
 * session-wide bookmark. ReturnFromRecordScene builds a new window from that bookmark, which loads
 * pages until it has as many as before and then restores the offset.
 */
using Mochuan.Client.Features.ChessBook;
using proto.ai_coach_svr;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>The user's playing style as a radar, and the coach's reports.</summary>
public sealed class AiCoachInfoView : FGUIWindowBaseView
{
    const int Sides = 6;

    readonly List<AICoachChessSummaryItem> reports = [];
    Choice showMode = null!;
    /// <summary>
    /// The last page received, 0 before the first. It moves only in ShowPage, so after a request
    /// without an answer the same page is asked for again.
    /// </summary>
    int lastPage;

    protected override string TemplateAddress => "ui://AiCoach/AiCoachInfo";

    /// <summary>Where the user was before a record was opened; null for a fresh start.</summary>
    Place? Restored { get; set; }

    PagedList List => Root.Child<PagedList>("historyList");

    public static void ShowAiCoachInfoView() => AppUIManager.Inst.OpenFGUIByWindow(new AiCoachInfoView());

    public static void ReturnFromRecordScene()
    {
        AppUIManager.Inst.CreatSceneUI(SceneType.MainScene);
        AppUIManager.Inst.OpenFGUIByWindow(new AiCoachInfoView { Restored = Bookmark.Inst.Place });
    }

    /// <summary>How far out a value, a fraction or a percentage, is drawn: 0 lies at 0.6 of the radius.</summary>
    public static double Reach(float? value) => 0.6 + Math.Clamp(value is { } known ? known <= 1.0001 ? known * 100.0 : known : 100, 0, 100) / 250;

    public void ShowRadar(GetAiCoachQiFengRadarChartResponse radar)
    {
        var grade = radar.radar_chart_data?.radar_qi_li_grade;
        // Axes after the sixth are left out. Values of 0.5 and 50 both reach 0.6 + 50 / 250 = 0.8;
        // a missing value counts as 100 and reaches 1.
        Root.Child<Radar>("resultHexagon").Show(
            [.. (radar.radar_chart_data?.dimensions ?? []).Take(Sides).Select(axis => new RadarAxis(axis.name ?? "", axis.grade ?? "", Reach(axis.value)))]);
        Root.Say("ratingText", StrUtil.GetStr(string.IsNullOrEmpty(grade) ? "暂无评分" : "综合评分"));
        Root.Say("rating", StringHelper.Either(grade, "--"));
        Root.Say("chessType", StringHelper.Either(radar.my_qi_feng_desc, StrUtil.GetStr("对局太少，还无法评定")));
        if (!string.IsNullOrEmpty(radar.my_qi_feng_desc) && UserInfoData.Inst.Self is var self)
            Root.Say("userText", $"{self.nickName} {UIHelper.GetGradeString(self.dan)}");
    }

    public void ShowPage(GetAICoachReportListResponse page)
    {
        lastPage = page.cur_page ?? lastPage + 1;
        reports.AddRange(page.report_list);
        // A missing total makes this false, which ends the paging.
        var hasMore = lastPage < page.total_page;
        // With 3 pages stored, pages 1 and 2 each request the next and page 3 ends the restoring.
        // A list that has become shorter ends it at its last page.
        var isRestoring = hasMore && lastPage < Restored?.Pages;
        // While restoring, the list is not told of more rows, because the next page is requested
        // right below.
        List.ShowRows(reports, "ui://AiCoach/HistoryRow", ShowRow, hasMore && !isRestoring);
        if (isRestoring)
            LoadNextPage();
        else if (Restored is { } place)
            (List.Offset, Restored) = (place.Offset, null);
    }

    protected override void Bind(Template root)
    {
        showMode = new Choice(root.Child<UniformGrid>("showMode"), ShowTab) { Page = Restored?.Tab ?? 0 };
        ShowTab();
        // Drawn without axes until the radar's answer arrives.
        root.Child<Radar>("resultHexagon").Show([]);
        root.OnClick("back", Close);
        root.OnClick("wenButton", () => UNIWebView.OpenUrl(GameUrlConfigManager.Inst.CoachRadarRuleUrl, fullScreen: true));
        List.MoreWanted += LoadNextPage;
    }

    protected override async void OnStarted()
    {
        // Not awaited, so the radar does not wait for the list.
        LoadNextPage();
        if (await AiCoachService.GetAiCoachQiFengRadarChartRequest(this) is { Reply: { } radar })
            ShowRadar(radar);
    }

    static ChessBookPlayer Player(AICoachChessSummaryItem report, int color)
    {
        // Without a user of this colour, an empty one gives a player with zeros and blank names.
        var user = report.user_list.Find(each => each.color == color) ?? new();
        return new(user.uid ?? 0, user.grade ?? 0, user.name ?? "", user.name ?? "", 0);
    }

    void ShowTab() => Root.SetGObjectVisble("style", showMode.Page == 0);

    async void LoadNextPage()
    {
        if (await AiCoachService.GetAICoachReportListRequest(this, lastPage + 1).In(List) is { } page)
            ShowPage(page);
    }

    void ShowRow(Template row, AICoachChessSummaryItem report)
    {
        // If the user is not among the players, this is null: the figures show dashes and the
        // result shows as a draw.
        var own = report.user_list.Find(user => user.uid == UserInfoData.Inst.Self.uid);
        row.Say("txtTitle", $"{own?.name} vs {report.user_list.Find(user => user != own)?.name}");
        row.Child<Label>("haoshou").Content = own?.hao_shou_percent is { } good ? StrUtil.GetStr("好手率{0}%", good) : StrUtil.GetStr("好手率--");
        row.Child<Label>("fahui").Content = StrUtil.GetStr("发挥{0}", string.IsNullOrEmpty(own?.fa_hui_grade) ? "--" : own.fa_hui_grade);
        row.Child<Label>("shiwu").Content = StrUtil.GetStr("失误{0}", own?.shi_wu_num?.ToString() ?? "--");
        row.Child<ResultSeal>("resultType").Result = report.win_color is null or 0 || own?.color is null ? ResultSeal.Kind.Draw
            : report.win_color == own.color ? ResultSeal.Kind.Win : ResultSeal.Kind.Loss;
        row.OnClick("report", () =>
        {
            // Taken at the click, before the record opens, while the list still has its offset.
            Bookmark.Inst.Place = new(showMode.Page, lastPage, List.Offset);
            var book = new PCChessBook(report.chess_id ?? 0, Player(report, 1), Player(report, 2)) { _gameType = PCChessBookType.YYS };
            RecordOpener.Inst.Open(book, ChessReportType.AiCoach);
        });
    }

    sealed record Place(int Tab, int Pages, double Offset);

    sealed class Bookmark : SessionSingleton<Bookmark>
    {
        public Place? Place { get; set; }
    }
}
