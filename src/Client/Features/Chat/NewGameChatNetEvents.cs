/*
 * Sorts the room chat's incoming messages by their id and decodes each body into its own type.
 * Heartbeats and closings go to NewFrameChatManage, which knows the current room and its server.
 * Lines and notices are cut, decoded and added to IOSChatHallController, whose collection the chat
 * view shows. A message whose body is missing or does not match its case is dropped silently,
 * except the answer to a sent line, which then counts as failed.
 */
using Mochuan.Client.Ui.Dialogs;
using proto.chat;
using proto.error;
using MessageID = proto.chat.BroadCastSvrMgrMessageID;

namespace Mochuan.Client.Features.Chat;

/// <summary>Takes the messages of the room chat: what is said there, and what became of the user's own requests.</summary>
public sealed class NewGameChatNetEvents : SingletonBase<NewGameChatNetEvents>
{
    const int LongestName = 20, LongestLine = 60, LongestNotice = 300;

    static NewFrameChatManage Room => NewFrameChatManage.Inst;

    /// <summary>
    /// The result parameter tells whether the request itself got through; a decoded body may carry
    /// a result of its own, and the two are checked separately.
    /// </summary>
    public void Process(int result, int msgID, byte[]? bytes)
    {
        switch ((MessageID)msgID)
        {
            case MessageID.ENTER_ROOM when Read<EnterRoomResponse>(bytes) is { result: not 0 } refusal:
                LegacyQivwq.Log.Error($"Room chat ENTER_ROOM result: {refusal.result}");
                break;
            case MessageID.LEAVE_ROOM when Read<LeaveRoomResponse>(bytes) is { result: not 0 } refusal:
                LegacyQivwq.Log.Error($"Room chat LEAVE_ROOM result: {refusal.result}");
                break;
            // Stands before the decoding case, so a failed heartbeat makes the manager look up the
            // room's server again and rejoin.
            case MessageID.HEART_BEAT when result != 0:
                Room.OnHeartBeatLost();
                break;
            // The manager counts on only when the echoed number is its current one: at 3, an
            // answer of 3 leads to 4, and a late 2 changes nothing.
            case MessageID.HEART_BEAT when Read<HeartBeatResponse>(bytes) is { result: 0, local_seq: { } sequence }:
                Room.OnHeartBeat(sequence);
                break;
            case MessageID.SEND_MESSAGE:
                // Null stands for a failed request or an unreadable body; OnSent reports it with
                // the general message.
                OnSent(result == 0 ? Read<SendMessageResponse>(bytes)?.result : null);
                break;
            case MessageID.MESSAGE_NOTIFY when Read<MessageNotify>(bytes) is { chat_info: { } line } notice:
                // Lines of another room are skipped, as are those of a blocked opponent. A missing
                // sender becomes 0, which never counts as blocked.
                if (Room.IsCurrentRoom(notice.room_key) && !Room.IsBlockedOpponentForCurrentGame(line.sender_uid ?? 0))
                    Show(line);
                break;
            case MessageID.SYSTEM_NOTIFY when Read<SystemNotify>(bytes) is { } notice:
                if (Room.IsCurrentRoom(notice.room_key))
                    Show("系统消息", Notice(notice.content));
                break;
            // Not tied to a room, so there is no room check; other announcement types are ignored.
            case MessageID.ANNOUNCEMENT_NOTIFY when Read<AnnouncementNotify>(bytes) is { type: AnnouncementType.AT_GM_PUNISH } notice:
                Show("系统公告", $"[color=seal]{Notice(notice.gm_punish_notify?.content)}[/color]");
                break;
            case MessageID.ROOM_CLOSE when Read<RoomCloseNotify>(bytes) is { } notice:
                // Sets the known server to 0, which stops the heartbeats, but keeps the room key.
                Room.OnRoomClosed(notice.room_key);
                break;
        }
    }

    static T? Read<T>(byte[]? bytes) where T : class, ProtoBuf.IExtensible => bytes is null ? null : NetMessage.DecodeProto<T>(bytes);

    /// <summary>The line itself comes back like everybody else's; only what went wrong is told here.</summary>
    static void OnSent(int? result)
    {
        if (result is not 0)
            Tips.Show(StrUtil.GetStr(result switch
            {
                (int)ErrorCode.NEC_CHAT_MUTED => "用户已被禁言",
                (int)ErrorCode.NEC_EXCEED_CHAT_FREQUENCY => "发言过快，请歇一会",
                (int)ErrorCode.NEC_CAN_NOT_CHAT_REPEAT => "不能重复发言",
                _ => "消息发送失败",
            }));
    }

    static void Show(proto.chat.ChatInfo line)
    {
        var uid = line.sender_uid ?? 0;
        // Cut before decoding, so that the limit applies to the text as sent and cannot slice
        // through markup that decoding produces.
        var text = QivChatHelp.DecodeRichText(QivChatHelp.Cut(line.content ?? "", LongestLine));
        // Where the opponent is still unknown, his lines do not give him away.
        var sender = QivGameController.Instance?.IsHidden(uid) == true
            ? new ChatPlayerInfo(StrUtil.GetStr("对手"), uid)
            : new ChatPlayerInfo(QivChatHelp.Cut(line.local_name ?? "", LongestName), uid) { Badges = BadgesOf(line) };
        IOSChatHallController.Inst.SettleHallDetailInfoData(new(sender, text));
    }

    static List<string> BadgesOf(proto.chat.ChatInfo line)
    {
        // Levels 1 and 2 have an icon; 0, 3 or a missing level adds none. It comes after the head
        // tags, and images that are not built in are filtered out.
        var member = (line.vip_level ?? 0) is var level and (1 or 2) ? UserInfoHelp.GetVipIcon((VipType)level) : "";
        return [.. line.chat_head_tags.Select(tag => "ui://CommonRes/" + tag.image_name).Append(member).Where(Picture.IsBuiltIn)];
    }

    /// <summary>
    /// The language is matched first, so the 300 are counted on the text that this user gets.
    /// </summary>
    static string Notice(string? text) => QivChatHelp.DecodeRichText(QivChatHelp.Cut(StrUtil.FMMatchUserLanguage(text ?? ""), LongestNotice));

    static void Show(string sender, string text) => IOSChatHallController.Inst.SettleHallDetailInfoData(new(new(StrUtil.GetStr(sender)), text));
}
