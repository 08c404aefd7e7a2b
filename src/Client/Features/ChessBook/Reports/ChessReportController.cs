/*
 * Loads one list of reports a page at a time and hands the view all the rows gathered so far.
 * FetchNextPage chooses the way by ReportType: the reviewed lists come over HTTP and are continued
 * from the start_time of the last row, the annotated ones come from the TCP service and are
 * continued by page number. Either cursor moves only once an answer is there, so after a failed
 * request the next call asks for the same page again.
 */
using LegacyQivwq;
using proto;

namespace Mochuan.Client.Features.ChessBook;

/// <summary>Fetches the pages of one list of records that the AI has reviewed or annotated.</summary>
public sealed class ChessReportController(ChessReportView view, ChessReportType ReportType) : Component
{
    const long FirstPage = 9_000_000_000;
    const int PageSize = 100, Finished = 3;
    const int Annotated = 2, Bought = 3;
    const int SearchForMobile = 32, SearchOwn = 4;

    readonly List<ChessReportView.Row> rows = [];
    /// <summary>
    /// Despite its name, this takes the start_time of the last row received, which the next request
    /// sends along.
    /// </summary>
    long lastChessid = FirstPage;
    int Curpage;

    public void FetchNextPage()
    {
        switch (ReportType)
        {
            case ChessReportType.FuPan:
                GetChessBookList(GameUrlConfigManager.Inst.HttpOrlenFupanChess);
                break;
            case ChessReportType.FuPanPro:
                GetChessBookList(GameUrlConfigManager.Inst.HttpOrlenReportChess);
                break;
            case ChessReportType.JingJie:
                RequestYigouJingjieBooklist();
                break;
            case ChessReportType.AllJingJie:
                RequestJingjieBooklist();
                break;
            default:
                // A type without a list still updates the view, with no rows and nothing more to
                // fetch.
                view.RealyUpdateUI(rows, hasMore: false);
                break;
        }
    }

    public void Open(PCChessBook book)
    {
        PCChessBookManager.Inst.clicktype = ClickType.OrLenFuPan;
        RecordOpener.Inst.Open(book, ReportType);
    }

    async void GetChessBookList(string template)
    {
        var token = ServiceSettings.Inst.Signature(Uid, lastChessid);
        var address = string.Format(CultureInfo.InvariantCulture, template, Uid, lastChessid, PageSize, token);
        if (await HttpRequest.Ask(this, HttpRequest.RequestType.PostJson, address).In(view.List) is not { } reply)
            return;
        var (items, before) = (JsonFields.ReadJson(reply).GetJsonList("chess_list"), lastChessid);
        // The two lists differ in shape: the advanced one holds the record as an object beside a
        // report state, the other holds it as JSON text inside a string, which has to be parsed
        // once more.
        var isAdvanced = ReportType == ChessReportType.FuPanPro;
        foreach (var item in items)
        {
            if (PCChessBook.ChangeChees(isAdvanced ? item.GetJsonDictionary("chess") : JsonFields.ReadJson(item.GetJsonString("chess"))) is { } book)
                rows.Add(new(book, IsReportReady: isAdvanced ? item.GetJsonInt("statue") == Finished : null));
            // Moves on for a row that could not be read as well; otherwise a page of such rows
            // would look like the end of the list.
            lastChessid = item.GetJsonLong("start_time");
        }
        // Only an unchanged cursor ends the list. A page of 40 rows still promises more, and the
        // empty page after it settles the matter.
        view.RealyUpdateUI(rows, hasMore: lastChessid != before);
    }

    async void RequestYigouJingjieBooklist()
    {
        var request = new EssenceSearchQipuReq
        {
            uid = Uid,
            keywords = Uid.ToString(CultureInfo.InvariantCulture),
            page = Curpage,
            type = SearchForMobile,
            strategy = new() { searchtype = SearchOwn },
        };
        var question = LegacyTCPService.Inst.Ask<EssenceSearchQipuReq, EssenceSearchQipuResp>(
            this, MsgTypeID.MTID_CS_ESSENCE_SEARCHREQ, MsgTypeID.MTID_SC_ESSENCE_SEARCHRESP, request);
        if (await question.In(view.List) is { } reply)
            TakeAnnotated(reply.item, reply.curPage, reply.totalpage);
    }

    async void RequestJingjieBooklist()
    {
        var question = LegacyTCPService.Inst.Ask<EssenceMenuReq, EssenceMenuResp>(
            this, MsgTypeID.MTID_CS_ESSENCE_MENU, MsgTypeID.MTID_SC_ESSENCE_MENU, new() { uid = Uid, page = Curpage });
        if (await question.In(view.List) is { } reply)
            TakeAnnotated(reply.item, reply.curPage, reply.totalpage);
    }

    void TakeAnnotated(List<EssenceItem> items, int? page, int? totalPages)
    {
        foreach (var item in items)
            if (PCChessBook.ChangeChees(JsonFields.ReadJson(item.content)) is { } book)
                rows.Add(new(book with { jingjie = item.isview == 1 ? Bought : Annotated }));
        // Holds the page to ask for next. With 3 pages told, page 0 gives 1 < 2 and more is
        // offered; page 1 gives 2 < 2 and the list ends. A missing page number counts as 0, and a
        // missing total ends the list, as a comparison with null is false.
        Curpage = (page ?? 0) + 1;
        // The service counts one page more than it has.
        view.RealyUpdateUI(rows, hasMore: items.Count > 0 && Curpage < totalPages - 1);
    }
}
