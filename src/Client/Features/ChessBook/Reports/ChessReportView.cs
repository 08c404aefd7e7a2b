/*
 * Shows one list of reports in a window and leaves the fetching to a ChessReportController. Bind
 * chooses the title and the text for an empty list, connects the two and starts the first request.
 * The controller works back on this view through List and RealyUpdateUI, so List has to be set
 * before anything is fetched.
 */
namespace Mochuan.Client.Features.ChessBook;

/// <summary>One list of records that the AI has reviewed or annotated.</summary>
public sealed class ChessReportView(ChessReportType ReportType) : FGUIWindowBaseView
{
    ChessReportController controller = null!;

    public PagedList List { get; private set; } = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://ChessList/ChessReportView";

    /// <summary>
    /// Expects the whole list so far and not just the newest page; the controller passes its
    /// growing list each time.
    /// </summary>
    public void RealyUpdateUI(IEnumerable<Row> rows, bool hasMore) => List.ShowRows(rows, ChessBookRow.Address, RenderListItem, hasMore);

    protected override void Bind(Template root)
    {
        var (title, empty) = ReportType switch
        {
            ChessReportType.FuPan => (StrUtil.GetStr("澄弈复盘棋谱"), StrUtil.GetStr("暂无已复盘棋谱")),
            ChessReportType.FuPanPro => (StrUtil.GetStr("澄弈复盘棋谱 | 高级"), StrUtil.GetStr("暂无已复盘棋谱")),
            ChessReportType.JingJie or ChessReportType.AllJingJie => (StrUtil.GetStr("澄弈精解棋谱"), StrUtil.GetStr("暂无精解棋谱")),
            _ => ("", ""),
        };
        root.Say("title", title);
        root.OnClick("back", Back);
        controller = Object.Add(new ChessReportController(this, ReportType));
        List = root.Child<PagedList>("reportlist");
        List.EmptyText = empty;
        List.MoreWanted += controller.FetchNextPage;
        // Stays last, since the request uses List while it waits, and an answer without rows needs
        // the empty text in place.
        controller.FetchNextPage();
    }

    void RenderListItem(Template row, Row item)
    {
        ChessBookRow.Show(row, item.Book, item.Book.PlayType(), player => player.Uid == UserInfoData.Inst.Self.uid, () => controller.Open(item.Book));
        // Comparing with true and false keeps three cases apart: true shows the first label, false
        // the second, and null neither.
        row.Child<Label>("reportReady").IsVisible = item.IsReportReady == true;
        row.Child<Label>("reportRunning").IsVisible = item.IsReportReady == false;
    }

    /// <param name="IsReportReady">Null in the lists that have no reports.</param>
    public sealed record Row(PCChessBook Book, bool? IsReportReady = null);
}
