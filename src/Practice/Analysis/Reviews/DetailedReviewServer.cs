/*
 * Lists the detailed reviews on offer and those a user has bought, and sends the data of one in
 * pieces. AddTo registers the handlers on one instance, so they share the reports and the set of
 * answers under way. Opening a review starts its report through ReportOn. A request for data goes
 * through SendOnce to Send, which waits for that same report, takes the points and then sends the
 * text as numbered messages.
 */
using LegacyQivwq;
using proto;

namespace Mochuan.Practice.Analysis;

/// <summary>The detailed reviews that the service offers. The engine makes each when it is first opened.</summary>
sealed class DetailedReviewServer(PracticeContext practice)
{
    /// <summary>
    /// Send picks one of these when it has nothing to send. Clients get it as errcode, where 0
    /// stands for success.
    /// </summary>
    const int TooFewPoints = -19, NoSuchReview = -16, SystemError = -100;

    /// <summary>Characters in one message.</summary>
    const int PieceLength = 8000;

    /// <summary>All fit on one page. Clients never ask for what they take to be the last.</summary>
    const int Pages = 2;

    /// <summary>A new service makes them again, from the evaluations that are stored.</summary>
    readonly Dictionary<long, Task<Report?>> reports = [];

    /// <summary>Clients ask again until they have all pages, also while these are being made.</summary>
    readonly HashSet<(Session To, long Record)> expected = [];

    ReviewStore Reviews => practice.Reviews;

    MessageServer Server => practice.TransitLink.Messages;

    public static void AddTo(PracticeContext practice)
    {
        var reviews = new DetailedReviewServer(practice);
        var server = reviews.Server;
        server.On<EssenceMenuReq, EssenceMenuResp>(MsgTypeID.MTID_CS_ESSENCE_MENU, MsgTypeID.MTID_SC_ESSENCE_MENU, reviews.Offered);
        server.On<EssenceSearchQipuReq, EssenceSearchQipuResp>(MsgTypeID.MTID_CS_ESSENCE_SEARCHREQ, MsgTypeID.MTID_SC_ESSENCE_SEARCHRESP, reviews.Bought);
        server.On<EssenceCategory_Req, EssenceCategory_Resp>(
            MsgTypeID.MTID_CS_ESSENCE_CATEGORY_REQ, MsgTypeID.MTID_SC_ESSENCE_CATEGORY_RESP, (_, _) => new() { errcode = 0 });
        // Opening takes no points. It starts the report early, so that a later request for data
        // can join work that has already begun.
        server.Hear<EssenceQipu>(MsgTypeID.MTID_CS_ESSENCE_BROWSER_QIPU_NOTIFY, (_, opened) => reviews.ReportOn(opened.qipu).Forget());
        server.Hear<EssenceDataReq>(MsgTypeID.MTID_CS_ESSENCE_DATA, (from, request) => reviews.SendOnce(from, request.qipu).Forget());
        server.Ignore(MsgTypeID.MTID_CS_ESSENCE_MOBILESHARE_REQ);
    }

    EssenceMenuResp Offered(Session from, EssenceMenuReq request)
    {
        var reply = new EssenceMenuResp { errcode = 0, totalpage = Pages, curPage = request.page };
        reply.item.AddRange(Items(from.Uid, request.page, ReviewStore.Offered));
        return reply;
    }

    /// <summary>
    /// A request without a page counts as page 0, the one that holds the rows.
    /// </summary>
    EssenceSearchQipuResp Bought(Session from, EssenceSearchQipuReq request)
    {
        var reply = new EssenceSearchQipuResp { errcode = 0, totalpage = Pages, curPage = request.page ?? 0 };
        reply.item.AddRange(Items(from.Uid, request.page ?? 0, Reviews.Bought(from.Uid, ReviewKind.Detailed).Select(bought => bought.Record)));
        return reply;
    }

    /// <summary>
    /// Gives the rows for page 0 and none for a later page. A record that PlayedGames does not find
    /// is dropped by OfType, so the list can be shorter than the records passed in.
    /// </summary>
    IEnumerable<EssenceItem> Items(long uid, int page, IEnumerable<long> records) =>
        records.Where(_ => page == 0).Select(practice.PlayedGames.Find).OfType<PlayedGame>().Select(game =>
        {
            var row = practice.Records.Summary(game, practice.Accounts[uid].Language);
            row["chessid"] = $"{game.Id}";
            return new EssenceItem { content = row.ToJsonString(), isview = Reviews.Has(uid, game.Id, ReviewKind.Detailed) ? 1 : 0 };
        });

    /// <summary>Null for a record that is not offered, and without an engine.</summary>
    async Task<Report?> ReportOn(long record)
    {
        if (!ReviewStore.Offered.Contains(record) || Reviews.LineOf(record) is not { } game)
            return null;
        // Starts the work when there is no entry, or when the last attempt ended without a report,
        // so an engine failure can be tried again. A task that is still running or that holds a
        // report is kept and shared between callers.
        if (reports.GetValueOrDefault(record) is null or { IsCompletedSuccessfully: true, Result: null })
            reports[record] = Report.Make(practice.Analyst, game);
        return await reports[record];
    }

    async Task SendOnce(Session to, long record)
    {
        // A pair that is already in the set has an answer on its way, so the repeated request ends
        // here and causes no second set of pieces.
        if (!expected.Add((to, record)))
            return;
        try
        {
            await Send(to, record);
        }
        finally
        {
            // Runs after a failure too. A pair left behind would block later requests for this
            // record from the same session.
            expected.Remove((to, record));
        }
    }

    async Task Send(Session to, long record)
    {
        // The points are checked before the engine is put to work and taken by TryBuy after it has
        // answered, so a failed report costs nothing. For a user who has the review already, both
        // calls succeed without taking points.
        var report = Reviews.CanBuy(to.Uid, record, ReviewKind.Detailed) ? await ReportOn(record) : null;
        if (report is null || !Reviews.TryBuy(to.Uid, record, ReviewKind.Detailed))
        {
            // Worked out after the fact. A record outside Offered is named first; a user who could
            // still buy must have lacked the report, hence SystemError; what remains is too few
            // points.
            var why = !ReviewStore.Offered.Contains(record) ? NoSuchReview : Reviews.CanBuy(to.Uid, record, ReviewKind.Detailed) ? SystemError : TooFewPoints;
            Reply(new() { errcode = why, qipu = record });
            return;
        }
        // A text of 20000 characters becomes pieces of 8000, 8000 and 4000, sent with total 3 and
        // curr 0, 1 and 2.
        var pieces = report.ToDetailedReview().Chunk(PieceLength).ToList();
        foreach (var (index, piece) in pieces.Index())
            Reply(new() { errcode = 0, qipu = record, total = pieces.Count, curr = index, essencedata = new(piece) });

        void Reply(EssenceDataResp message) => Server.Send(to, MsgTypeID.MTID_SC_ESSENCE_DATA, message);
    }
}
