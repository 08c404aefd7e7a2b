using main_svr_adaptor;
using ProtoBuf;

namespace Mochuan.Tests.Messages;

/// <summary>What the services' own messages look like on the wire.</summary>
public class MessageTests
{
    static readonly string MinusOne = "FF FF FF FF FF FF FF FF FF 01";

    public static TheoryData<IExtensible, string> Examples => new()
    {
        // Numbers, among them those that a wrong type would cut off or write in another length
        { new Common.RoomKey { svr_type = 31000, svr_id = 1, room_id = 2, create_time = 3 }, "08 98 F2 01 10 01 18 02 20 03" },
        { new Common.RoomKey { svr_id = -1 }, "10 " + MinusOne },
        { new QGW.HeartBeatRequest { client_time = 1000 }, "08 E8 07" },
        { new proto.room.LoginGameSvrMgrRequest { support_fly_cutter = true }, "10 01" },
        { new UserPlayInfo { emuuserstate = EmuUserState.emu_userstate_unknown }, "40 " + MinusOne },
        { new proto.chessbook.FChessSummary { blackuid = uint.MaxValue }, "10 FF FF FF FF 0F" },
        { new proto.chessbook.FChessSummary { recorderuid = -1 }, "B0 02 " + MinusOne },
        { new KVWQChess.TChessSummary { ChessID = 1UL << 63 }, "08 80 80 80 80 80 80 80 80 80 01" },
        { new proto.shop.MyItem { item_state = 5 }, "78 05" },
        { new proto.shop.FetchGoodsInfoCfgRequest { time_s = 1 }, "18 01" },
        // What was set is written, be it 0, false or empty
        { new UnregisterAccountResponse { result = 0 }, "08 00" },
        { new LoginResponse { token = [] }, "1A 00" },
        { new proto.privatechat.GetChatUserRequest { last_uid = 0, last_chat_id = 0, max_count = 50 }, "08 00 10 00 18 32" },
        { new proto.chessbook.FChessSummary { sgf = "" }, "AA 03 00" },
        { new proto.chessbook.EduFChessSummary { sgf = "" }, "92 03 00" },
        { new proto.shop.IosRenewalGoodsRequest { is_sandbox = false }, "68 00" },
        { new KVWQChess.TChessSummary { Title = "abc" }, "6A 03 61 62 63" },
        { new GameResultDetail { bet_perf = new() }, "3A 00" },
        { new KVWQDBAssist.RspLockOPPara { curlocksrc = new() }, "2A 00" },
        { new proto.LogicalMessageWrap { msgid = 12000, protocol = [] }, "08 E0 5D 12 00" },
        { new KVWQCommon.ReqQueryLockInfo(), "" },
        // Lists are written element by element
        { new ReqKVWQUpdateBaseInfo { update_flag_list = { KVWQ_BASEINFO_UPDATE_INDEX.EN_UPDATE_USERNAME, KVWQ_BASEINFO_UPDATE_INDEX.EN_UPDATE_GANDER } }, "10 02 10 07" },
        { new LoginWhiteList { white_login_list = { new(), new() } }, "0A 00 0A 00" },
        { new KVWQDBAssist.ReqQueryLockInfoPara { uid = 5, transparent = { "a", "b" }, srctag = new() }, "08 05 12 01 61 12 01 62 1A 00" },
        { new KVWQDBAssist.GoPlayInfo { recentroundinfo = { new() { winorlost = 1 }, new() { winorlost = 2 } } }, "32 02 08 01 32 02 08 02" },
    };

    [Theory]
    [MemberData(nameof(Examples))]
    public void Messages_have_the_bytes_that_the_services_read(IExtensible message, string bytes)
    {
        Assert.Equal(bytes, Written(message));
        Assert.Equal(bytes, Written(Read(message.GetType(), bytes)));
    }

    [Fact]
    public void A_packed_list_is_read_too() =>
        Assert.Equal("10 02 10 07", Written(Read(typeof(ReqKVWQUpdateBaseInfo), "12 02 02 07")));

    static string Written(object message)
    {
        var bytes = new MemoryStream();
        Serializer.Serialize(bytes, message);
        return BitConverter.ToString(bytes.ToArray()).Replace('-', ' ');
    }

    static object Read(Type type, string bytes) =>
        Serializer.Deserialize(type, new MemoryStream(Convert.FromHexString(bytes.Replace(" ", ""))));
}
