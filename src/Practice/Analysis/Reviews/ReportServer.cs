/*
 * Takes orders for reports, makes them in the background, and serves the finished pages and the
 * lists of what a user has bought. Order calls Begin, which stores the order and runs Make; work
 * that outlasts the reply is announced by TellWhenDone. What is stored in the end is the purchase,
 * not the report, so Page builds it anew from the curve that the analyst knows. AddTo must define
 * the table of orders before it reads back those left from an earlier run.
 */
using pos_judge_svr;

namespace Mochuan.Practice.Analysis;

/// <summary>Reports on records, made in the background and paid for when they are ready; and the lists of a user's reviews and reports.</summary>
sealed class ReportServer(PracticeContext practice)
{
    const int NoReport = (int)POS_ERR_CODE.NEC_ORLEN_REPORT_CHESS_ERROR, WrongToken = (int)POS_ERR_CODE.NEC_KATAGO_PARAM_ERROR;
    const int LongestPage = 100;

    /// <summary>Each ends with 0, or with the code of its failure. Orders are stored, and the next service goes on with them.</summary>
    readonly Dictionary<(long Uid, long Record), Task<int>> underWay = [];

    ReviewStore Reviews => practice.Reviews;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("report orders", "CREATE TABLE report_orders (uid INTEGER, record INTEGER, PRIMARY KEY (uid, record))");
        var reports = new ReportServer(practice);
        var server = practice.Gateway.Server(Servers.POS_JUDGE_SVR);
        server.On<OrlenReportStatusRequest, OrlenReportStatusResponse>(POS_MSG_ID.MTID_ORLEN_REPORT_STATUS, (from, request) =>
            new() { result = 0, chessid = request.chessid, status = (int)reports.Status(from.Uid, request.chessid ?? 0), waiting_time_m = 0 });
        server.OnAsync<OrlenReportRequest, OrlenReportResponse>(POS_MSG_ID.MTID_ORLEN_REPORT, reports.Order);
        // Each page names the request value that goes into its digest. When the digest does not
        // match, Signed answers with WrongToken and the page does not run.
        practice.Web.Add("/judge/HttpOrlenReportResult", Signed("chessid", reports.Page));
        practice.Web.Add("/judge/HttpOrlenReplayChess", Signed("last_chessid_index", call => reports.List(call, ReviewKind.Review)));
        practice.Web.Add("/judge/HttpOrlenReportChess", Signed("last_chessid_index", call => reports.List(call, ReviewKind.Report)));
        // Orders still in the table were not finished when the service last stopped. Begin leaves
        // their rows as they are and starts the work again; the outcome comes as a toast, since no
        // request is waiting for it.
        foreach (var (uid, record) in practice.Database.Query($"SELECT * FROM report_orders", row => (row.Long("uid"), row.Long("record"))))
            reports.TellWhenDone(uid, reports.Begin(uid, record)).Forget();
    }

    /// <summary>These pages carry no login, only a digest of the user, one value of the request and the shared key.</summary>
    static Func<WebCall, JsonNode> Signed(string value, Func<WebCall, JsonNode> page) => call =>
        call.Text("token") == ServiceSettings.Inst.Signature(call.Text("uid"), call.Text(value))
            ? page(call)
            : new JsonObject { ["result"] = WrongToken };

    /// <summary>
    /// The purchase is looked at first, so a finished report is still found after a restart, when
    /// underWay is empty. A task that ended with a failure code counts as not found, which lets
    /// Order start it again.
    /// </summary>
    OrlenReportStatus Status(long uid, long record) =>
        Reviews.Has(uid, record, ReviewKind.Report) ? OrlenReportStatus.JRS_FINISH
        : underWay.GetValueOrDefault((uid, record)) is { IsCompleted: false } ? OrlenReportStatus.JRS_REPLAYING
        : OrlenReportStatus.JRS_NOT_FIND;

    async Task<OrlenReportResponse> Order(Session from, OrlenReportRequest request)
    {
        var (uid, record) = (from.Uid, request.chessid ?? 0);
        // A report that is bought or in progress skips this block, so a repeated order starts no
        // second task and just gets the present status.
        if (Status(uid, record) == OrlenReportStatus.JRS_NOT_FIND)
        {
            var work = Begin(uid, record);
            // Work that outlasts the wait is left running and gets a toast at its end. Work that
            // ends in time is answered here: a failure code returns at once, and 0 falls through
            // to the reply below.
            if (!await practice.IsInTime(work))
                TellWhenDone(uid, work).Forget();
            else if (await work is not 0 and var failure)
                return new() { result = failure, result_str = practice.Explain(uid, failure), chessid = record };
        }
        // The status is read again for this reply, so it is JRS_FINISH when the work ended in time
        // and JRS_REPLAYING while it goes on.
        return new()
        {
            result = 0,
            result_str = practice.Translate(uid, "正在分析中"),
            chessid = record,
            status = (int)Status(uid, record),
            waiting_time_m = 0,
            score_count = practice.AiPoints(uid),
        };
    }

    Task<int> Begin(long uid, long record)
    {
        // Stored before the work starts, so that a stop in between leaves a row for AddTo to find.
        // IGNORE accepts the row that is already there when an order is resumed.
        practice.Database.Run($"INSERT OR IGNORE INTO report_orders VALUES ({uid}, {record})");
        return underWay[(uid, record)] = Finish();

        async Task<int> Finish()
        {
            var result = await Make(uid, record);
            // The row goes both after success and after a failure code, so an order that was
            // refused is not taken up again at the next start.
            practice.Database.Run($"DELETE FROM report_orders WHERE uid = {uid} AND record = {record}");
            return result;
        }
    }

    /// <summary>
    /// The order of the cases matters. CanBuy spares the engine when the points are too few, and
    /// TryBuy comes after the engine, so its failure costs nothing. Points can be spent elsewhere
    /// during the wait, which is why TooFewPoints may still come at the end.
    /// </summary>
    async Task<int> Make(long uid, long record) =>
        Reviews.LineOf(record) is not { } game ? AiAnswers.BadPosition
        : !Reviews.CanBuy(uid, record, ReviewKind.Report) ? AiAnswers.TooFewPoints
        : await Report.Make(practice.Analyst, game) is null ? AiAnswers.NoEngine
        : Reviews.TryBuy(uid, record, ReviewKind.Report) ? 0
        : AiAnswers.TooFewPoints;

    async Task TellWhenDone(long uid, Task<int> work)
    {
        var failure = await work;
        practice.Gateway.Find(uid)?.Toast(failure == 0 ? "高级复盘已完成" : practice.Explain(uid, failure));
    }

    /// <summary>
    /// Does not start the engine: without the purchase, a usable record or a curve that is already
    /// known, the answer is NoReport.
    /// </summary>
    JsonNode Page(WebCall call) =>
        Reviews.Has(call.Number("uid"), call.Number("chessid"), ReviewKind.Report)
        && Reviews.LineOf(call.Number("chessid")) is { } game && practice.Analyst.KnownCurve(game) is { } curve
            ? new Report(curve).ToPage()
            : new JsonObject { ["result"] = NoReport };

    /// <summary>A record of the list of reviews is a text that holds JSON; one of the list of reports is an object.</summary>
    JsonNode List(WebCall call, ReviewKind kind)
    {
        // The value of last_chessid_index is compared with the time of purchase, so a client goes
        // on by sending the start_time of its last row. A count of 0 becomes 1, and one of 500
        // becomes 100.
        var page = Reviews.Bought(call.Number("uid"), kind, call.Number("last_chessid_index"), (int)Math.Clamp(call.Number("count"), 1, LongestPage));
        var items =
            from bought in page
            let row = practice.Records.Summary(practice.PlayedGames.Find(bought.Record)!, practice.Accounts[call.Number("uid")].Language)
            select (JsonNode)new JsonObject
            {
                ["chess"] = kind == ReviewKind.Report ? row : row.ToJsonString(),
                ["start_time"] = bought.Time,
                ["statue"] = (int)OrlenReportStatus.JRS_FINISH,
            };
        return new JsonObject { ["result"] = 0, ["chess_list"] = new JsonArray([.. items]) };
    }
}
