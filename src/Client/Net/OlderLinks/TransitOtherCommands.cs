using LegacyQivwq;
using ProtoBuf;

namespace Mochuan.Client.Net;

/// <summary>The transit requests that have no commands of their own, and the callers who wait for their replies.</summary>
public sealed class TransitOtherCommands : TransitCommands
{
    readonly AwaitedCalls requestCallbacks = new();

    public TransitOtherCommands(NetConnection connection) : base(connection) => connection.onClosed += requestCallbacks.Abandon;

    public Awaited<TReply?> Ask<T, TReply>(Component owner, MsgTypeID msgRequestID, MsgTypeID msgResponseID, T logicalPackage)
        where T : class, IExtensible where TReply : class, IExtensible =>
        requestCallbacks.Ask<TReply>(owner, (long)msgResponseID, ChannelMgr.OutOfTime, () => sendLogicalPackage(msgRequestID, logicalPackage));

    /// <summary>False when nobody waits for this reply.</summary>
    public bool OnResponse(MsgTypeID msgResponseID, byte[] body) => requestCallbacks.OnResponse((long)msgResponseID, body);
}
