using System.Buffers.Binary;
using Common;
using LegacyQivwq;

namespace Mochuan.Rules;

/// <summary>What the frames of the gateway hold: the head's length (2 bytes), a head that names server and message, and the message.</summary>
public static class GatewayPacket
{
    const int LengthSize = 2;

    /// <summary>The packet as a frame, or null when its head is too long.</summary>
    public static NetMessage? Build<T>(QGWHead head, T? body) where T : class, IExtensible =>
        Build(head, body is null ? [] : NetMessage.EncodeProto(body));

    public static NetMessage? Build(QGWHead head, byte[] body)
    {
        var headBytes = NetMessage.EncodeProto(head);
        if (headBytes.Length > ushort.MaxValue)
        {
            Log.Error($"proto.QGWHead is too long. len:{headBytes.Length}");
            return null;
        }
        var payload = new byte[LengthSize + headBytes.Length + body.Length];
        BinaryPrimitives.WriteUInt16BigEndian(payload, (ushort)headBytes.Length);
        headBytes.CopyTo(payload, LengthSize);
        body.CopyTo(payload, LengthSize + headBytes.Length);
        return new NetMessage((int)MsgTypeID.MTID_CS_GATEWAYSERVER_PACKET, payload);
    }

    /// <summary>Takes a received frame apart; false, with a line in the log, when it is malformed.</summary>
    public static bool Split(NetMessage frame, out QGWHead head, out byte[] body)
    {
        (head, body) = (new QGWHead(), []);
        if (frame.msgTypeID != (int)MsgTypeID.MTID_SC_GATEWAYSERVER_PACKET)
        {
            Log.Error($"error QgwNetEvents Dispatch From Qgw Server: {frame.msgTypeID}, {frame.msgTypeID} case unhandle");
            return false;
        }
        var payload = frame.rawProto;
        var headSize = payload.Length < LengthSize ? 0 : BinaryPrimitives.ReadUInt16BigEndian(payload);
        if (payload.Length < LengthSize + headSize)
        {
            Log.Info($"msg_len({payload.Length}) < sizeof(ushort) + qgw_head_size({headSize})");
            return false;
        }
        if (NetMessage.DecodeProto<QGWHead>(payload.AsSpan(LengthSize, headSize)) is not { } decoded)
        {
            Log.Info($"parse proto.QGWHead error. len({headSize})");
            return false;
        }
        (head, body) = (decoded, payload[(LengthSize + headSize)..]);
        return true;
    }
}
