namespace Mochuan.Online.Net;

/// <summary>What a channel needs whatever its protocol: one link at a time, the requests that wait for a reply, and how fast replies come.</summary>
public abstract class Channel
{
    const int DelaySamples = 5;
    const int GoodDelayMSLimit = 150, BadDelayMSLimit = 1000, OfflineDelayMSLimit = 15000;

    readonly List<ProtoOverTimeCheck> SendMsgList = [];
    readonly Queue<double> QgwNetTTL = new();

    protected TCPLink? Link { get; set; }

    protected AwaitedCalls requestCallbacks { get; } = new();

    /// <param name="ttl">Milliseconds that a heartbeat took to be answered.</param>
    public void AddNewHearBeatTTL(double ttl)
    {
        QgwNetTTL.Enqueue(ttl);
        if (QgwNetTTL.Count > DelaySamples)
            QgwNetTTL.Dequeue();
    }

    /// <summary>3 good, 2 fair, 1 bad, 0 offline, by the last heartbeats. Without any the connection counts as good.</summary>
    public int GetNetDelay() => QgwNetTTL.Where(ttl => ttl > 0).DefaultIfEmpty().Average() switch
    {
        <= GoodDelayMSLimit => 3,
        <= BadDelayMSLimit => 2,
        < OfflineDelayMSLimit => 1,
        _ => 0,
    };

    /// <summary>Forgets the requests under way: they get no time-out any more. Awaited ones keep theirs.</summary>
    public void ResetSendMsgList()
    {
        SendMsgList.Clear();
        QgwNetTTL.Clear();
    }

    /// <summary>Closes the link. Pending replies are lost, but for those of repeated requests.</summary>
    protected void CloseLinkConnection()
    {
        Link?.Dispose();
        Link = null;
        ResetSendMsgList();
        requestCallbacks.OnLinkLost();
    }

    /// <summary>Nothing waits for a connection: what is sent without one is lost and gets its time-out.</summary>
    protected void Send(NetMessage frame)
    {
        if (Link is { IsConnected: true })
            Link.SendNetMessage(frame);
    }

    protected void AddMsgToTimer(int svrType, int messageId, double timeOut) =>
        SendMsgList.Add(new ProtoOverTimeCheck(svrType, messageId, World.Current.Time + timeOut));

    /// <summary>A reply answers the oldest request with its server type and message id.</summary>
    protected void RemoveFromMsgList(int svrType, int messageId)
    {
        var oldest = SendMsgList.FindIndex(request => request.svrType == svrType && request.messageId == messageId);
        if (oldest >= 0)
            SendMsgList.RemoveAt(oldest);
    }

    /// <summary>Takes the oldest request whose time is up off the list.</summary>
    protected ProtoOverTimeCheck? TakeOverTime()
    {
        var oldest = SendMsgList.FindIndex(static request => World.Current.Time > request.Deadline);
        if (oldest < 0)
            return null;
        var expired = SendMsgList[oldest];
        SendMsgList.RemoveAt(oldest);
        return expired;
    }

    public static class ErrorCode
    {
        /// <summary>The result of a request that no reply has come to, and none will.</summary>
        public const int OverTime = -10001;
    }

    protected readonly record struct ProtoOverTimeCheck(int svrType, int messageId, double Deadline);
}
