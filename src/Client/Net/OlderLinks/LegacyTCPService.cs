using LegacyQivwq;
using ProtoBuf;

namespace Mochuan.Client.Net;

/// <summary>How the features ask the services behind the older transit server.</summary>
public sealed class LegacyTCPService : SingletonBase<LegacyTCPService>
{
    static TransitOtherCommands Commands => NetCommandsFactory.Inst.TransitOtherCommands;

    /// <summary>Sends a request. The body of its reply goes to the callback, which stays on the bus under the reply's name.</summary>
    /// <param name="msgResponseID">None when nobody cares for the reply.</param>
    /// <param name="callback">Nothing lets the reply only take the busy ring away.</param>
    public void Request<T>(MsgTypeID msgRequestID, MsgTypeID msgResponseID, T logicalPackage, Action<byte[]>? callback = null) where T : class, IExtensible
    {
        if (msgResponseID != MsgTypeID.None)
            Msgs.Inst.Register(msgResponseID, callback ?? (static _ => { }));
        Commands.sendLogicalPackage(msgRequestID, logicalPackage);
    }

    /// <summary>Sends a request and waits for its reply. One call a reply id can wait at a time.</summary>
    public Awaited<IResponse> TransitCall<T>(MsgTypeID msgRequestID, MsgTypeID msgResponseID, T logicalPackage) where T : class, IExtensible =>
        Commands.Call(msgRequestID, msgResponseID, logicalPackage);
}
