using LegacyQivwq;
using ProtoBuf;

namespace Mochuan.Client.Net;

/// <summary>The transit requests that have no commands of their own, and the callers who wait for their replies.</summary>
public sealed class TransitOtherCommands : TransitCommands
{
    readonly AwaitedCalls requestCallbacks = new();

    public TransitOtherCommands(NetConnection connection) : base(connection) => connection.onClosed += requestCallbacks.Abandon;

    public Awaited<IResponse> Call<T>(MsgTypeID msgRequestID, MsgTypeID msgResponseID, T logicalPackage) where T : class, IExtensible
    {
        sendLogicalPackage(msgRequestID, logicalPackage);
        return requestCallbacks.Add((long)msgResponseID, ChannelMgr.OutOfTime);
    }

    /// <summary>False when nobody waits for this reply.</summary>
    public bool OnResponse(IResponse response) => requestCallbacks.OnResponse(response);
}
