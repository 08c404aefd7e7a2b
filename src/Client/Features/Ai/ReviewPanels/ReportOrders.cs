using pos_judge_svr;
using static pos_judge_svr.OrlenReportStatus;

namespace Mochuan.Client.Features.Ai;

/// <summary>How far the user's reports are. No server says when one is ready, so it is asked until then, wherever the user is meanwhile.</summary>
public sealed class ReportOrders : WatchedSingleton<ReportOrders>
{
    readonly Dictionary<long, Order> orders = [];

    /// <summary>The records that will be asked after again.</summary>
    readonly HashSet<long> waiting = [];

    /// <param name="Minutes">Still to wait; 0 where the server names none.</param>
    public readonly record struct Order(OrlenReportStatus Status, int Minutes)
    {
        public bool IsUnderWay => Status is JRS_QUEUING or JRS_REPLAYING;
    }

    public Order this[long record] => orders.GetValueOrDefault(record);

    public async void Ask(long record)
    {
        var answer = await KatagoCommand.RequestOrlenReportStatus(this, record).Quietly();
        if (answer.Reply is { } reply && KatagoCommand.IsAbout(record, reply.chessid))
            Set(record, reply.status, reply.waiting_time_m);
        // An order whose answer is lost may be under way all the same.
        else if (answer.IsSilent || this[record].IsUnderWay)
            AskLater(record);
    }

    public void Set(long record, int? status, int? minutes)
    {
        var (before, now) = (this[record], new Order((OrlenReportStatus)(status ?? 0), minutes ?? 0));
        orders[record] = now;
        // A report is paid for when it is ready.
        if (before.Status != now.Status && !now.IsUnderWay)
            OrlenData.Inst.ReqOrLenScore();
        if (now.IsUnderWay)
            AskLater(record);
        TellChange();
    }

    void AskLater(long record)
    {
        if (waiting.Add(record))
            Delay(Math.Max(OrlenData.Inst.recommend_freq, 1), () =>
            {
                waiting.Remove(record);
                Ask(record);
            });
    }
}
