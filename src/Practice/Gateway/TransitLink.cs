using proto;
using static LegacyQivwq.MsgTypeID;

namespace Mochuan.Practice.Gateway;

/// <summary>The transit link: each message travels in an envelope that names its id.</summary>
public sealed class TransitLink : SideLink
{
    internal override NetMessage Pack<T>(int serverType, int messageId, T message, uint? serverId, long? number)
    {
        var envelope = new TransitProtocol { socketid = number, main_buffer = new() { msgid = messageId, protocol = NetMessage.EncodeProto(message) } };
        return new NetMessage((int)MTID_SC_SEND_TO_TRANSIT_CLIENT, NetMessage.EncodeProto(envelope));
    }

    protected override void Receive(Session from, NetMessage frame)
    {
        if (frame.msgTypeID == (int)MTID_CS_KEEPALIVE_MSG)
            from.Silence = 0;
        // The only other frames choose the lobby, of which there is one.
        if (frame.msgTypeID != (int)MTID_CS_TRANSITSERVER_PACKET
            || NetMessage.DecodeProto<TransitProtocol>(frame.rawProto) is not { main_buffer: { } letter } envelope)
            return;
        from.RequestNumber = envelope.socketid;
        var body = letter.protocol ?? [];
        if (letter.msgid != (int)MTID_CS_LOGIN_BEFORE_BET)
            DispatchOrHold(from, frame, letter.msgid, body);
        else if (!SignIn(from, NetMessage.DecodeProto<MobileLoginBeforeBetRequest>(body)?.ciphertext))
            Messages.Send(from, MTID_SC_LOGIN_BEFORE_BET, new MobileLoginBeforeBetResponse { result = 1 });
    }
}
