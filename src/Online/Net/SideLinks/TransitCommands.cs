using LegacyQivwq;
using proto;

namespace Mochuan.Online.Net;

/// <summary>Base of what the client asks of the services behind the transit server. Each message travels in an envelope that names its id.</summary>
public abstract class TransitCommands(NetConnection connection) : NetCommands(connection)
{
    /// <param name="number">That of <see cref="RepeatedRequests"/>. The practice service, which has no use for a socket's id, gives it back.</param>
    public void sendLogicalPackage<T>(MsgTypeID msgTypeID, T logicalPackage, long number = 0) where T : class, IExtensible
    {
        var wrap = new LogicalMessageWrap { msgid = (int)msgTypeID, protocol = NetMessage.EncodeProto(logicalPackage) };
        Send(MsgTypeID.MTID_CS_TRANSITSERVER_PACKET, new TransitProtocol { socketid = number == 0 ? null : number, main_buffer = wrap });
    }

    public void SelectLobbyRequest() => Send(MsgTypeID.MTID_CS_SELECT_LOBBY_REQUEST, new RegisterTransitServer { transitsvrid = getServerId });

    public void LoginBeforeBet() =>
        sendLogicalPackage(MsgTypeID.MTID_CS_LOGIN_BEFORE_BET, new MobileLoginBeforeBetRequest { muid = getUid, ciphertext = getCiphertext });
}
