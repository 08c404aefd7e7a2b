/*
 * Feeds hand-written protobuf bytes to NetMessage.DecodeProto and EncodeProto to pin what becomes
 * of fields, values and input that the message classes do not cover.
 */
namespace Mochuan.Tests.Net;

public class NetMessageProtoTests
{
    [Fact]
    public void Fields_of_a_newer_server_survive_a_round_trip()
    {
        // Known is field 1 as a varint, 0x68 + 7 * 128 = 1000; unknown is field 999 holding 5 and
        // field 1000 holding "a". They go in unknown first and must come out behind the known
        // field.
        byte[] known = [0x08, 0xE8, 0x07], unknown = [0xB8, 0x3E, 0x05, 0xC2, 0x3E, 0x01, 0x61];

        var message = NetMessage.DecodeProto<QGW.HeartBeatResponse>([.. unknown, .. known]);

        Assert.Equal(1000, message?.client_time);
        Assert.Equal([.. known, .. unknown], NetMessage.EncodeProto(message!));
    }

    [Fact]
    public void A_value_that_an_enumeration_does_not_list_is_kept()
    {
        var message = NetMessage.DecodeProto<proto.chat.AnnouncementNotify>([0x10, 0x63]);

        Assert.Equal(99, (int?)message?.type);
    }

    /// <summary>
    /// An absent result must not read as 0. A null message would pass here too.
    /// </summary>
    [Fact]
    public void An_empty_reply_is_a_message_without_a_result() =>
        Assert.False(NetMessage.DecodeProto<proto.chat.EnterRoomResponse>([]) is { result: 0 });

    /// <summary>
    /// Tag 0A is field 1 with a length: 0x14 promises 20 bytes where one follows. 0D gives field 1
    /// wire type 5.
    /// </summary>
    [Theory]
    [InlineData("0A 14 01")] // cut off
    [InlineData("0A FF FF FF FF 07 01")] // claims two gigabytes
    [InlineData("0D 01")] // another wire type than the field's
    [InlineData("0F")] // no wire type at all
    public void Unreadable_bytes_give_no_message(string bytes) =>
        Assert.Null(NetMessage.DecodeProto<QGW.LoginRequest>(Convert.FromHexString(bytes.Replace(" ", ""))));

    [Fact]
    public void A_message_without_a_line_in_Wire_is_named()
    {
        Faults.Expect("Empty.TestRequest");
        Assert.Throws<NotSupportedException>(() => NetMessage.EncodeProto(new Empty.TestRequest()));
    }
}
