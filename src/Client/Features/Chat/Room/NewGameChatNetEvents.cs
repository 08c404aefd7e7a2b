/*
 * Sorts the room chat's messages by id: refusals are logged, heartbeats and closed rooms go to
 * NewFrameChatManage, and what is said becomes lines for IOSChatHallController. Apart from the
 * failed heartbeat, each case decodes the body in its guard, so a message whose body is missing or
 * does not fit is passed over.
 */
using proto.chat;
using MessageID = proto.chat.BroadCastSvrMgrMessageID;

namespace Mochuan.Client.Features.Chat;

/// <summary>Takes the messages of the room chat: what is said there, and what became of the user's own requests.</summary>
public static class NewGameChatNetEvents
{
    const int LongestLine = 60, LongestNotice = 300;

    static NewFrameChatManage Room => NewFrameChatManage.Inst;

    public static void Process(int result, int msgID, byte[]? bytes)
    {
        switch ((MessageID)msgID)
        {
            case MessageID.ENTER_ROOM when Read<EnterRoomResponse>(bytes) is { result: not 0 } refusal:
                Log.Error($"Room chat ENTER_ROOM result: {refusal.result}");
                break;
            case MessageID.LEAVE_ROOM when Read<LeaveRoomResponse>(bytes) is { result: not 0 } refusal:
                Log.Error($"Room chat LEAVE_ROOM result: {refusal.result}");
                break;
            // Tested before any body is read, so a failed heartbeat counts as lost even without
            // one.
            case MessageID.HEART_BEAT when result != 0:
                Room.OnHeartBeatLost();
                break;
            // Only an echo of the current count moves it on: at 3, a reply of 3 makes it 4, and a
            // second 3 changes nothing.
            case MessageID.HEART_BEAT when Read<HeartBeatResponse>(bytes) is { result: 0, local_seq: { } sequence }:
                Room.OnHeartBeat(sequence);
                break;
            case MessageID.MESSAGE_NOTIFY when Read<MessageNotify>(bytes) is { chat_info: { } line } notice:
                // A line without a sender counts as uid 0, which never matches the blocked
                // opponent.
                if (Room.IsCurrentRoom(notice.room_key) && !Room.IsBlockedOpponentForCurrentGame(line.sender_uid ?? 0))
                    Show(Line(line));
                break;
            case MessageID.SYSTEM_NOTIFY when Read<SystemNotify>(bytes) is { } notice:
                if (Room.IsCurrentRoom(notice.room_key))
                    Show(ChatInfo.OfSystem(Notice(notice.content)));
                break;
            // Shown whatever the current room is, unlike the notices above. The colour tags are
            // added after the text is cut, so the closing one cannot be lost.
            case MessageID.ANNOUNCEMENT_NOTIFY when Read<AnnouncementNotify>(bytes) is { type: AnnouncementType.AT_GM_PUNISH } notice:
                Show(ChatInfo.OfSystem($"[color=seal]{Notice(notice.gm_punish_notify?.content)}[/color]", "系统公告"));
                break;
            case MessageID.ROOM_CLOSE when Read<RoomCloseNotify>(bytes) is { } notice:
                Room.OnRoomClosed(notice.room_key);
                break;
        }
    }

    static T? Read<T>(byte[]? bytes) where T : class, ProtoBuf.IExtensible => bytes is null ? null : NetMessage.DecodeProto<T>(bytes);

    /// <summary>
    /// The text is cut to LongestLine before it is decoded, so the limit applies to the raw
    /// content, markup included.
    /// </summary>
    static ChatInfo Line(proto.chat.ChatInfo line) => new()
    {
        iType = ChatInfo.Type.Text,
        m_chatPlayerInfo = Sender(line),
        msg_content = QivChatHelp.DecodeRichText(StringHelper.Cut(line.content ?? "", LongestLine)),
    };

    /// <summary>A hidden opponent's lines must not reveal who it is.</summary>
    static ChatPlayerInfo Sender(proto.chat.ChatInfo line) => RoomProfiles.IsHidden(line.sender_uid ?? 0)
        ? new() { dwUid = line.sender_uid ?? 0, szNick = StrUtil.GetStr("对手") }
        : new()
        {
            dwUid = line.sender_uid ?? 0,
            szNick = StringHelper.CutName(line.local_name ?? ""),
            userName = StringHelper.CutName(line.foreign_name ?? ""),
            iClientType = line.client_type ?? 0,
            grade = line.user_grade ?? 0,
            occupation = line.occupation ?? 0,
            member_type = line.vip_level ?? 0,
            gender = line.gender ?? 0,
            isAI = line.ai_certification ?? 0,
            isYe6 = line.amateur_certification ?? 0,
            HeadTags = [.. line.chat_head_tags.Select(tag => tag.image_name)],
        };

    /// <summary>
    /// Looks the text up with GetStr first, so the limit applies to the text in the form the user
    /// gets; null becomes an empty string.
    /// </summary>
    static string Notice(string? text) => QivChatHelp.DecodeRichText(StringHelper.Cut(StrUtil.GetStr(text ?? ""), LongestNotice));

    static void Show(ChatInfo line) => IOSChatHallController.Inst.SettleHallDetailInfoData(line);
}
