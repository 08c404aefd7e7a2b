using LegacyQivwq;

namespace Mochuan.Online.Net;

/// <summary>The transit requests that have no commands of their own, and the callers who wait for their replies.</summary>
public sealed class TransitOtherCommands : TransitCommands
{
    readonly AwaitedCalls requestCallbacks = new();

    public TransitOtherCommands(NetConnection connection) : base(connection)
    {
        connection.onClosed += requestCallbacks.OnLinkLost;
        connection.onConnected += requestCallbacks.OnLinkRestored;
    }

    public Question<TReply> Ask<T, TReply>(Component owner, MsgTypeID msgRequestID, MsgTypeID msgResponseID, T logicalPackage, int outOfTime)
        where T : class, IExtensible where TReply : class, IReply => requestCallbacks.Ask<T, TReply>(
            owner, (long)msgResponseID, logicalPackage, outOfTime,
            number => sendLogicalPackage(msgRequestID, logicalPackage, number), RepeatedRequests.NumberFor(msgRequestID));

    /// <summary>False when nobody waits for this reply.</summary>
    public bool OnResponse(MsgTypeID msgResponseID, byte[] body, long number) => requestCallbacks.OnResponse((long)msgResponseID, body, number);

    /// <summary>The session has ended.</summary>
    public void Abandon() => requestCallbacks.Abandon();
}
