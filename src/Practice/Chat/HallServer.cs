using proto;
using static LegacyQivwq.MsgTypeID;

namespace Mochuan.Practice.Chat;

/// <summary>The chat on the side link: the hall, where everybody is, and the rooms that users have entered.</summary>
sealed class HallServer(PracticeContext practice)
{
    const int Hall = 0, TextLine = 1, LongestLine = 60, PauseSeconds = 2;
    const int TooFast = -1;

    /// <summary>Ends with the connection; clients enter again on the next.</summary>
    readonly Dictionary<long, int> roomOf = [];

    /// <summary>Only the last two seconds matter.</summary>
    readonly Dictionary<long, double> lastSpoken = [];
    readonly MessageServer server = practice.ChatLink.Messages;

    public static void AddTo(PracticeContext practice)
    {
        var hall = new HallServer(practice);
        hall.server.Hear<EnterMessageRoomRequest>(MTID_CS_ENTER_MESSAGE_ROOM, (from, request) => hall.roomOf[from.Uid] = request.roomid);
        hall.server.Hear<LeaveMessageRoomRequest>(MTID_CS_LEAVE_MESSAGE_ROOM, (from, _) => hall.roomOf.Remove(from.Uid));
        hall.server.On<SendChatMessageRequest, SendMessageDataRespond>(MTID_CS_SEND_CHAT_TO_MESSAGE, MTID_SC_SEND_DATA_RESPOND, hall.Say);
        practice.ChatLink.Left += session => hall.roomOf.Remove(session.Uid);
    }

    /// <summary>The reply has no code for a bad line: a long one is cut, and an empty one gets no answer.</summary>
    SendMessageDataRespond? Say(Session from, SendChatMessageRequest request)
    {
        if (string.IsNullOrWhiteSpace(request.msg_content) || !IsIn(from.Uid, request.roomid))
            return null;
        var reply = new SendMessageDataRespond { rspd_uid = from.Uid, serverid = request.serverid, roomid = request.roomid, ret_code = 0 };
        var wait = lastSpoken.GetValueOrDefault(from.Uid, double.MinValue) + PauseSeconds - practice.World.Time;
        if (wait > 0)
        {
            (reply.ret_code, reply.chat_frequency) = (TooFast, (int)Math.Ceiling(wait));
            return reply;
        }
        lastSpoken[from.Uid] = practice.World.Time;
        (reply.type, reply.msg_content) = (TextLine, StringHelper.Cut(request.msg_content, LongestLine));
        reply.chat_head_tags.AddRange(Badges(from.Uid));
        Spread(practice.Accounts[from.Uid], request, reply.msg_content);
        return reply;
    }

    IEnumerable<ChatHeadTag> Badges(long uid) => practice.Shop.Belongings.WornBadges(uid).Select(picture => new ChatHeadTag { image_name = picture });

    bool IsIn(long uid, int room) => room == Hall || roomOf.GetValueOrDefault(uid) == room;

    /// <summary>Who speaks, and with which badges, is what the service knows and not what the request says.</summary>
    void Spread(Account sender, SendChatMessageRequest request, string text)
    {
        var line = new ServerBroadcastChatMessage
        {
            req_uid = sender.Uid,
            serverid = request.serverid,
            roomid = request.roomid,
            client_type = request.client_type,
            country = sender.Country,
            local_name = sender.Nickname,
            foreign_name = sender.GlobalName,
            user_grade = sender.Grade,
            type = TextLine,
            msg_content = text,
            t_buffer = NetMessage.EncodeProto(new ExtendedChatMessageData { member_type = (int)practice.Memberships.MemberType(sender.Uid) }),
        };
        line.chat_head_tags.AddRange(Badges(sender.Uid));
        foreach (var listener in practice.ChatLink.Users.Where(Hears))
            server.Push(listener, MTID_SC_BROADCAST_CHATMESSAGE, line);

        bool Hears(long uid) => uid != sender.Uid && IsIn(uid, request.roomid) && !practice.Relations.Blocks(uid, sender.Uid);
    }
}
