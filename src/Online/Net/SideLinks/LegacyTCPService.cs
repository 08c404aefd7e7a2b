using LegacyQivwq;

namespace Mochuan.Online.Net;

/// <summary>How the features ask the services behind the transit server.</summary>
public sealed class LegacyTCPService : SingletonBase<LegacyTCPService>
{
    static TransitOtherCommands Commands => NetCommandsFactory.Inst.TransitOtherCommands;

    /// <summary>Sends a request and waits for nothing. The body of whatever the server sends is heard on the bus, under its id.</summary>
    public void Request<T>(MsgTypeID msgRequestID, T logicalPackage) where T : class, IExtensible =>
        Commands.sendLogicalPackage(msgRequestID, logicalPackage);

    /// <summary>Sends a request whose answer belongs to this call alone. Once the owner has gone, the waiting code never runs.</summary>
    public Question<TReply> Ask<T, TReply>(Component owner, MsgTypeID msgRequestID, MsgTypeID msgResponseID, T logicalPackage, int outOfTime = ChannelMgr.OutOfTime)
        where T : class, IExtensible where TReply : class, IReply =>
        Commands.Ask<T, TReply>(owner, msgRequestID, msgResponseID, logicalPackage, outOfTime);
}
