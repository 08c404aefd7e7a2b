/*
 * Builds the requests about red packets and hands each to a link with the id of its message. The
 * user's details are read from Self and User at the moment of the call, and the split from
 * RedpacketData, so callers pass only the packet's own figures. Amounts and counts go out as
 * given: SendRedPacketView checks their ranges before it calls. Opening and grabbing are separate
 * questions that describe the user through the same Grabber.
 */
using proto;
using static LegacyQivwq.MsgTypeID;
using Adaptor = proto.pc_redpacket_adaptor;

namespace Mochuan.Client.Features.Chat;

/// <summary>What the client asks about red packets: over the transit link, but for sending one into a newer live room.</summary>
public static class RedPacketCommand
{
    /// <summary>Numbers that the older servers expect.</summary>
    const int LimitsAccount = 30000313, GrabServer = 6;

    static LegacyTCPService Transit => LegacyTCPService.Inst;

    /// <summary>
    /// Both ways of sending read the choice that the form left in RedpacketData, so it must be set
    /// before the call: true gives equal shares, false random ones.
    /// </summary>
    static int Split => (int)(RedpacketData.Inst.IsEven ? Adaptor.RedPacketCalType.RedPacketCalTypeAverage : Adaptor.RedPacketCalType.RedPacketCalTypeRandom);

    /// <summary>
    /// The reply is meant for RedpacketData.SetLimits; until a first one is stored there, its
    /// defaults of 100 to 100,000,000 coins hold.
    /// </summary>
    public static Question<RedPackageFuncPara> AskLimits(Component owner) => Transit.Ask<ReqRedPacketMobiSegConfig, RedPackageFuncPara>(
        owner, MTID_CS_REQ_REDPACKET_MOBI_SEG_CONFIG, MTID_SC_REQ_REDPACKET_MOBI_SEG_CONFIG, new() { muid = LimitsAccount });

    public static Question<PostRedPacketResponse> Send(Component owner, int room, long amount, int count, string greeting) =>
        Transit.Ask<MobileSendRedPacketRequest, PostRedPacketResponse>(owner, MTID_CS_MOBILE_SEND_RED_PACKET_REQUEST, MTID_SC_SEND_RED_PACKET_RESPOND, new()
        {
            uid = Self.uid,
            type = Split,
            amount = amount,
            clienttype = User.clientType,
            count = count,
            tips = greeting,
            room_no = room,
            username = Self.userName,
            nickname = Self.userName,
            member_type = Self.member_type,
            occupation = Self.occupation,
            grade = Self.dan,
            country = Self.country,
            avatarid = Self.avatarid,
            avatarmd5 = Self.platalbumUrl,
            gender = Self.gender,
        });

    /// <summary>
    /// Takes no room from the caller: the packet goes to the live room that RoomManage holds at the
    /// moment of the call. Unlike Send, it passes no name, grade or avatar, only the uid.
    /// </summary>
    public static Question<Adaptor.SendRedPacketResponse> SendToWatchedRoom(Component owner, long amount, int count, string greeting)
    {
        var room = RoomManage.getLiveRoom.Key;
        return ChannelMgr.Inst.Ask<Adaptor.SendRedPacketRequest, Adaptor.SendRedPacketResponse>(owner, (int)Adaptor.EN_REDPACKET_MSGID.MTID_SEND_RED_PACKET, new()
        {
            uid = Self.uid,
            type = Split,
            amount = amount,
            clientType = User.clientType,
            count = count,
            tips = greeting,
            room_key = room.TransferRoomKey(),
        }, ServerType.SVR_TYPE_PC_REDPACKET_ADAPTOR);
    }

    /// <summary>
    /// The packet's Id and Room name it for the older servers; the key is added only for a room on
    /// a game-room server.
    /// </summary>
    public static Question<RTL_FirstSnatchRedPacketRsp> Open(Component owner, PostedRedPacket packet) =>
        Transit.Ask<LTR_FirstSnatchRedPacket, RTL_FirstSnatchRedPacketRsp>(
            owner, MTID_CS_SNATCH_RED_PACKET_FIRST_REQUEST, MTID_SC_SNATCH_RED_PACKET_FIRST_RESPOND,
            new() { uid = Self.uid, red_id = packet.Id, room_id = packet.Room, userinfo = Grabber(), room_key = WatchedRoom() });

    public static Question<RTL_SecondSnatchRedPacketRsp> Grab(Component owner, PostedRedPacket packet) =>
        Transit.Ask<LTR_SecondSnatchRedPacket, RTL_SecondSnatchRedPacketRsp>(
            owner, MTID_CS_SNATCH_RED_PACKET_SECOND_REQUEST, MTID_SC_SNATCH_RED_PACKET_SECOND_RESPOND,
            new() { red_id = packet.Id, room_id = packet.Room, serverid = GrabServer, user_info = Grabber(), room_key = WatchedRoom() });

    /// <summary>The list comes in pages, on the bus.</summary>
    public static void RequestShares(long packet) =>
        Transit.Request(MTID_CS_REQUEST_RED_PACKET_WATER_BILL, new LTR_RedPacketWaterBillReq { red_id = packet, red_uid = Self.uid });

    /// <summary>
    /// Null for a live room of another server type, which leaves room_id alone to name the room.
    /// The key is rebuilt field by field because the message has its own RoomKey type.
    /// </summary>
    static proto.RoomKey? WatchedRoom() => RoomManage.getLiveRoom.Key is { server_type: ServerType.GAME_SVR } room
        ? new() { svr_type = room.server_type, svr_id = room.server_id, room_id = room.room_id, create_time = room.create_time }
        : null;

    static RedPacketUserInfo Grabber() => new()
    {
        uid = Self.uid,
        nick_name = Self.userName,
        user_name = Self.userName,
        country = Self.country,
        occupation = Self.occupation,
        client_type = User.clientType,
        grade = Self.dan,
        user_vip_level = Self.member_type,
        system_avatar_id = Self.avatarid,
        custom_avatar_md5 = Self.platalbumUrl,
    };
}
