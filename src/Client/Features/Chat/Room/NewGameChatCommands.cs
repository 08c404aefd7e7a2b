/*
 * Sends the requests of the room chat through ChannelMgr, in an order that matters.
 * GetChatSvrInfoByRoomKey asks the manager which server holds a room's chat; the answer reaches
 * NewFrameChatManage.OnChatServer, which calls EnterRoom on that server. Lines, heartbeats and
 * LeaveRoom then go to the same server number. Only SendMessage returns a question that the caller
 * can await.
 */
using proto.chat;
using proto.chat_mgr;
using proto.error;
using MessageID = proto.chat.BroadCastSvrMgrMessageID;

namespace Mochuan.Client.Features.Chat;

/// <summary>What the client asks of the servers of the room chat.</summary>
public static class NewGameChatCommands
{
    /// <summary>One manager serves all rooms.</summary>
    const int Manager = 0;

    public static void GetChatSvrInfoByRoomKey(RoomKey room) => ChannelMgr.Inst.SendQGWChannelMsg(
        (int)proto.chat_mgr.BroadCastSvrMgrMessageID.GET_CHAT_SVR_INFO_BY_ROOM_KEY,
        new GetChatSvrInfoByRoomKeyRequest { room_key = room },
        ServerType.CHAT_SVR_MGR,
        Manager,
        ChannelMgr.Unanswered);

    public static void EnterRoom(int server, RoomKey room) =>
        Send(server, MessageID.ENTER_ROOM, new EnterRoomRequest { room_key = room }, ChannelMgr.Unanswered);

    public static void LeaveRoom(int server, RoomKey room) =>
        Send(server, MessageID.LEAVE_ROOM, new LeaveRoomRequest { room_key = room }, ChannelMgr.Unanswered);

    /// <summary>
    /// The sequence is the caller's count of answered heartbeats. This request keeps the default
    /// time limit, unlike entering and leaving, and a result other than 0 makes NewFrameChatManage
    /// look up the room's server again.
    /// </summary>
    public static void HeartBeat(int server, int sequence) => Send(server, MessageID.HEART_BEAT, new HeartBeatRequest { local_seq = sequence });

    /// <summary>The line itself comes back like everybody else's: the answer only says whether it will.</summary>
    public static Question<SendMessageResponse> SendMessage(Component owner, int server, RoomKey room, string text)
    {
        var self = UserInfoData.Inst.Self;
        var request = new SendMessageRequest
        {
            room_key = room,
            chat_info = new proto.chat.ChatInfo
            {
                sender_uid = self.uid,
                client_type = User.clientType,
                country = self.country,
                local_name = self.userName,
                foreign_name = self.englishname,
                user_grade = self.dan,
                chat_type = (int)ChatType.TYPE_TEXT,
                content = text,
                vip_level = User.IsMember ? self.member_type : 0,
                dest_type = 0,
                fly_cutter_grade = self.userFlyCutterInfo.grade,
            },
        };
        // Gives each refusal its own text for the user; codes not listed share the general one.
        return ChannelMgr.Inst.Ask<SendMessageRequest, SendMessageResponse>(owner, (int)MessageID.SEND_MESSAGE, request, ServerType.CHAT_SVR, server)
            .Saying(refusal => StrUtil.GetStr(refusal.result switch
            {
                (int)ErrorCode.NEC_CHAT_MUTED => "用户已被禁言",
                (int)ErrorCode.NEC_EXCEED_CHAT_FREQUENCY => "发言过快，请歇一会",
                (int)ErrorCode.NEC_CAN_NOT_CHAT_REPEAT => "不能重复发言",
                _ => "消息发送失败",
            }));
    }

    static void Send<T>(int server, MessageID id, T request, int outOfTime = ChannelMgr.OutOfTime) where T : class, ProtoBuf.IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)id, request, ServerType.CHAT_SVR, server, outOfTime);
}
