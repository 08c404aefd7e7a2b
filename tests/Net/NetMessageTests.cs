/*
 * Pins the frame layout that NetMessage.toBytes writes and NetMessageDecoder reads back, at the
 * limits of its length field and with damaged or split input. The tests share the Decode helper,
 * which plays the part of a socket. A decoder keeps unfinished bytes between calls, so tests about
 * a continuing stream pass the same one each time.
 */
namespace Mochuan.Tests.Net;

public sealed class NetMessageTests
{
    /// <summary>The bytes of an empty frame of type 100.</summary>
    static readonly byte[] KeepAlive = Convert.FromHexString("0007006400" + "00CB0065");

    [Fact]
    public void A_frame_has_the_bytes_that_the_servers_expect()
    {
        // The length 7 leaves out its own two bytes: type 0x0064, one byte 00 and a four-byte
        // checksum. The checksum is Adler-32 over 00 64 00, giving sums 101 (0x65) and 203 (0xCB).
        Assert.Equal(KeepAlive, new NetMessage(100).toBytes());
        Assert.Equal(0x024D0127u, AdlerChecksum.MakeForBuff("abc"u8));
    }

    /// <summary>
    /// Lengths up to 32766 fit the two-byte prefix. From 32767 on, 7FFF and the tag 000B come
    /// before a four-byte length.
    /// </summary>
    [Theory]
    [InlineData(0, "0007")]
    [InlineData(32766 - 7, "7FFE")]
    [InlineData(32767 - 7, "7FFF000B00007FFF")]
    [InlineData(NetMessage.MAX_BUFF_SIZE - 1 - 7, "7FFF000B007FFFFF")]
    public void Frames_of_every_length_come_back_from_the_stream(int bodySize, string prefix)
    {
        var body = new byte[bodySize];
        new Random(bodySize).NextBytes(body);
        var bytes = new NetMessage(26200, body).toBytes()!;
        Assert.StartsWith(prefix, Convert.ToHexString(bytes.AsSpan(0, 8)));

        var received = Assert.Single(Decode([.. bytes]));
        Assert.Equal(26200, received.msgTypeID);
        Assert.Equal(body, received.rawProto);
    }

    [Fact]
    public void A_frame_that_is_too_long_is_not_sent() =>
        Assert.Null(new NetMessage(1, new byte[NetMessage.MAX_BUFF_SIZE - 7]).toBytes());

    /// <summary>
    /// With only the checksum wrong, the length still shows where the next frame starts, so that
    /// one is read. After an unusable length the rest of the batch is lost, but the decoder must
    /// accept the next batch.
    /// </summary>
    [Theory]
    [InlineData("a damaged frame is dropped alone", "0007006400" + "00CB0066", 1)]
    [InlineData("a length below the least", "0006", 0)]
    [InlineData("a negative length", "8000", 0)]
    [InlineData("a long form with another tag", "7FFF000C", 0)]
    [InlineData("a length beyond the greatest", "7FFF000B00800000", 0)]
    public void Bad_bytes_never_block_the_stream(string name, string bytes, int framesBehind)
    {
        var decoder = new NetMessageDecoder();
        Assert.True(Decode([.. Convert.FromHexString(bytes), .. KeepAlive], decoder).Count == framesBehind, name);
        Assert.Single(Decode(KeepAlive, decoder));
    }

    [Fact]
    public void A_frame_may_come_in_any_pieces()
    {
        var decoder = new NetMessageDecoder();
        // The middle frame has length 40007, so its eight-byte prefix is itself split over three
        // pieces.
        byte[] stream = [.. KeepAlive, .. new NetMessage(7, new byte[40000]).toBytes()!, .. KeepAlive];
        var types = stream.Chunk(3).SelectMany(piece => Decode(piece, decoder)).Select(message => message.msgTypeID);
        Assert.Equal([100, 7, 100], types);
    }

    static List<NetMessage> Decode(byte[] bytes, NetMessageDecoder? decoder = null)
    {
        decoder ??= new NetMessageDecoder();
        var frames = new List<NetMessage>();
        while (bytes.Length > 0)
        {
            var room = decoder.Room();
            var count = Math.Min(room.Length, bytes.Length);
            bytes.AsMemory(0, count).CopyTo(room);
            decoder.Written(count);
            bytes = bytes[count..];
            // Read is drained before Room is asked for again, as one piece can complete several
            // frames or none.
            while (decoder.Read(out var frame))
                frames.Add(frame);
        }
        return frames;
    }
}
