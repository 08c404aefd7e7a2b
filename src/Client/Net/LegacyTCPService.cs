using LegacyQivwq;
using proto;
using ProtoBuf;

namespace Mochuan.Client.Net;

/// <summary>Requests to the services behind the older transit server. Each message travels in an envelope that names its logical id.</summary>
public sealed class LegacyTCPService : SingletonBase<LegacyTCPService>
{
    /// <summary>The transit server that this client uses.</summary>
    const int TransitServerId = 1;

    readonly AwaitedCalls<MsgTypeID> calls = new();

    static NetConnection Connection => NetworkManager.Inst.TransitConnection;

    /// <summary>Sends a request. The body of its reply goes to the callback, which stays on the bus under the reply's name.</summary>
    public void Request<T>(MsgTypeID msgRequestID, MsgTypeID msgResponseID, T logicalPackage, Action<byte[]> callback) where T : class, IExtensible
    {
        Msgs.Inst.Register(msgResponseID, callback);
        sendLogicalPackage(msgRequestID, logicalPackage);
    }

    /// <summary>Sends a request and waits for its reply. One call a reply id can wait at a time.</summary>
    public Awaited<IResponse> TransitCall<T>(MsgTypeID msgRequestID, MsgTypeID msgResponseID, T logicalPackage) where T : class, IExtensible
    {
        var call = calls.Add(msgResponseID, ChannelMgr.OutOfTime);
        sendLogicalPackage(msgRequestID, logicalPackage);
        return call;
    }

    public void sendLogicalPackage<T>(MsgTypeID msgTypeID, T logicalPackage) where T : class, IExtensible
    {
        var wrap = new LogicalMessageWrap { msgid = (int)msgTypeID, protocol = NetMessage.EncodeProto(logicalPackage) };
        Connection.Send(MsgTypeID.MTID_CS_TRANSITSERVER_PACKET, new TransitProtocol { main_buffer = wrap });
    }

    public void Login()
    {
        Connection.Send(MsgTypeID.MTID_CS_SELECT_LOBBY_REQUEST, new RegisterTransitServer { transitsvrid = TransitServerId });
        sendLogicalPackage(MsgTypeID.MTID_CS_LOGIN_BEFORE_BET, new MobileLoginBeforeBetRequest
        {
            muid = UserInfoData.Inst.Self.uid,
            ciphertext = CorvinCommon.Inst.PCLoginCiphertext,
        });
    }

    public void Dispatch(NetMessage message)
    {
        if (NetMessage.DecodeProto<TransitProtocol>(message.rawProto)?.main_buffer is not { } wrap)
            return;
        var (id, body) = ((MsgTypeID)wrap.msgid, wrap.protocol ?? []);
        if (id == MsgTypeID.MTID_SC_LOGIN_BEFORE_BET)
            OnLogin(body);
        calls.Complete(id, new IResponse(0, body));
        Msgs.Inst.Send(id, body);
    }

    /// <summary>A refused login is tried again on a new connection.</summary>
    static void OnLogin(byte[] body)
    {
        if (NetMessage.DecodeProto<MobileLoginBeforeBetResponse>(body) is not { result: not (null or 0) } refusal)
            return;
        Log.Error($"Invalid ciphertext, LoginBeforeBet failed, MTID_SC_LOGIN_BEFORE_BET result:{refusal.result}");
        NetworkManager.Inst.ExitTransitServer(willReconnect: true);
    }
}
