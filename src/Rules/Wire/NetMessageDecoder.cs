using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;

namespace Mochuan.Rules;

/// <summary>Cuts a stream of received bytes into frames.</summary>
public sealed class NetMessageDecoder
{
    const int UsualSize = 8192;

    byte[] buffer = new byte[UsualSize];
    int start, end;

    /// <summary>Where the next received bytes go; <see cref="Written"/> tells how many came.</summary>
    public Memory<byte> Room()
    {
        var held = buffer.AsSpan(start, end - start);
        // A long frame needs a larger buffer, but only until it has been read.
        var size = held.IsEmpty ? UsualSize : held.Length > buffer.Length / 2 ? buffer.Length * 2 : buffer.Length;
        var target = size == buffer.Length ? buffer : new byte[size];
        held.CopyTo(target);
        (buffer, start, end) = (target, 0, held.Length);
        return buffer.AsMemory(end);
    }

    public void Written(int count) => end += count;

    /// <summary>Takes the next whole and undamaged frame out of the received bytes.</summary>
    public bool Read([NotNullWhen(true)] out NetMessage? message)
    {
        message = null;
        while (message is null && NextFrame(out var frame))
        {
            var checksum = BinaryPrimitives.ReadUInt32BigEndian(frame[^NetMessage.ChecksumSize..]);
            if (checksum == AdlerChecksum.MakeForBuff(frame[..^NetMessage.ChecksumSize]))
            {
                var body = frame[NetMessage.HeadSize..^NetMessage.ChecksumSize].ToArray();
                message = new NetMessage(BinaryPrimitives.ReadInt16BigEndian(frame), body, frame[2]);
            }
        }
        return message is not null;
    }

    bool NextFrame(out ReadOnlySpan<byte> frame)
    {
        frame = default;
        ReadOnlySpan<byte> held = buffer.AsSpan(start, end - start);
        if (held.Length < 2)
            return false;
        int prefix = 2, length = BinaryPrimitives.ReadInt16BigEndian(held);
        if (length == NetMessage.TAG_BIG_MESSAGE)
        {
            if (held.Length < 4)
                return false;
            var isLongForm = BinaryPrimitives.ReadInt16BigEndian(held[2..]) == NetMessage.TAG_MTID_CS_BIGPROTOCOL_MSG;
            if (isLongForm && held.Length < 8)
                return false;
            (prefix, length) = (8, isLongForm ? BinaryPrimitives.ReadInt32BigEndian(held[4..]) : 0);
        }
        if (length is < NetMessage.HeadSize + NetMessage.ChecksumSize or >= NetMessage.MAX_BUFF_SIZE)
        {
            start = end;
            Log.Error("bytes is invalid, discard whole");
            return false;
        }
        if (held.Length < prefix + length)
            return false;
        frame = held.Slice(prefix, length);
        start += prefix + length;
        return true;
    }
}
