using System.Buffers.Binary;

namespace Mochuan.Rules;

/// <summary>One frame of a TCP connection: a message type, a flag and a body.</summary>
/// <remarks>
/// On the wire, big-endian: length, message type (2), flag (1), body, checksum (4). The length counts everything behind
/// itself. It takes 2 bytes; from 32767 on it is written as the two tags below and 4 bytes.
/// </remarks>
public sealed partial class NetMessage(int msgTypeID, byte[]? rawProto = null, byte flag = 0)
{
    public const short TAG_BIG_MESSAGE = 0x7FFF;
    public const short TAG_MTID_CS_BIGPROTOCOL_MSG = 11;
    public const int MAX_BUFF_SIZE = 1 << 23;

    internal const int HeadSize = 3, ChecksumSize = 4;

    public int msgTypeID { get; } = msgTypeID;
    public byte flag { get; } = flag;
    public byte[] rawProto { get; } = rawProto ?? [];

    /// <summary>The whole frame as it is sent, or null when it is too long to be sent.</summary>
    public byte[]? toBytes()
    {
        var length = HeadSize + rawProto.Length + ChecksumSize;
        if (length >= MAX_BUFF_SIZE)
        {
            Log.Error($"send message length({length}) is exceed MAX_BUFF_SIZE({MAX_BUFF_SIZE})");
            return null;
        }
        var isShort = length < TAG_BIG_MESSAGE;
        var bytes = new byte[(isShort ? 2 : 8) + length];
        if (isShort)
        {
            BinaryPrimitives.WriteInt16BigEndian(bytes, (short)length);
        }
        else
        {
            BinaryPrimitives.WriteInt16BigEndian(bytes, TAG_BIG_MESSAGE);
            BinaryPrimitives.WriteInt16BigEndian(bytes.AsSpan(2), TAG_MTID_CS_BIGPROTOCOL_MSG);
            BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(4), length);
        }
        var frame = bytes.AsSpan(bytes.Length - length);
        BinaryPrimitives.WriteInt16BigEndian(frame, (short)msgTypeID);
        frame[2] = flag;
        rawProto.CopyTo(frame[HeadSize..]);
        BinaryPrimitives.WriteUInt32BigEndian(frame[^ChecksumSize..], AdlerChecksum.MakeForBuff(frame[..^ChecksumSize]));
        return bytes;
    }
}
