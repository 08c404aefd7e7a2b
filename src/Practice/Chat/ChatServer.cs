using proto.chat;
using proto.error;
using proto.game;

namespace Mochuan.Practice.Chat;

/// <summary>The chat of the game rooms: each line goes to everybody in the room, its sender included.</summary>
public sealed class ChatServer(GatewayServer gateway, AccountStore accounts, GameServer games) : IFeatureServer
{
    public const int Type = Servers.CHAT_SVR, Id = 1;

    const int LongestLine = 60;
    const double PauseSeconds = 1, SecondsToRepeat = 10, SecondsToGreet = 2;

    readonly HashSet<(string Room, long Uid)> members = [];
    readonly Dictionary<long, (string Text, double Time)> latest = [];

    public int ServerType => Type;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((BroadCastSvrMgrMessageID)messageId)
        {
            case BroadCastSvrMgrMessageID.ENTER_ROOM when NetMessage.DecodeProto<EnterRoomRequest>(body.Span) is { room_key: { } key }:
                var isNew = members.Add((Name(key), from.Uid));
                from.Send(Type, messageId, new EnterRoomResponse { result = 0, room_key = key });
                if (isNew && games.Find(from.Uid) is { Match.Moves.Count: < 2 } game)
                    Greet(from, key, game);
                break;
            case BroadCastSvrMgrMessageID.LEAVE_ROOM when NetMessage.DecodeProto<LeaveRoomRequest>(body.Span) is { room_key: { } key }:
                members.Remove((Name(key), from.Uid));
                from.Send(Type, messageId, new LeaveRoomResponse { result = 0, room_key = key });
                break;
            case BroadCastSvrMgrMessageID.HEART_BEAT when NetMessage.DecodeProto<proto.chat.HeartBeatRequest>(body.Span) is { } beat:
                from.Send(Type, messageId, new proto.chat.HeartBeatResponse { result = 0, local_seq = beat.local_seq });
                break;
            case BroadCastSvrMgrMessageID.SEND_MESSAGE when NetMessage.DecodeProto<SendMessageRequest>(body.Span)
                is { room_key: { } key, chat_info: { } line }:
                var refusal = Check(key, from.Uid, line.content ?? "");
                from.Send(Type, messageId, new SendMessageResponse { result = (int)refusal, room_key = key });
                if (refusal == ErrorCode.NEC_SUCCESS)
                    Spread(key, from.Uid, line);
                break;
        }
    }

    /// <summary>A game begins with a word of the service, and a house player bows, which needs no translation.</summary>
    void Greet(Session player, RoomKey key, GameRoom game)
    {
        player.Send(Type, (int)BroadCastSvrMgrMessageID.SYSTEM_NOTIFY, new SystemNotify { room_key = key, content = "请文明对局，祝您棋开得胜" });
        if (game.Seats.FirstOrDefault(seat => seat.House is not null) is { } host)
            World.Current.Root.Delay(SecondsToGreet, () => Spread(key, host.Uid, new ChatInfo { chat_type = (int)ChatType.TYPE_TEXT, content = "/抱拳" }));
    }

    static string Name(RoomKey room) => CommonTool.GetRoomKeyString(room);

    public void Left(Session session)
    {
        latest.Remove(session.Uid);
        members.RemoveWhere(member => member.Uid == session.Uid);
    }

    ErrorCode Check(RoomKey key, long uid, string text)
    {
        if (!members.Contains((Name(key), uid)))
            return ErrorCode.NEC_CHAT_ROOM_NOT_FOUND;
        if (string.IsNullOrWhiteSpace(text) || text.Length > LongestLine)
            return ErrorCode.NEC_EXCEED_MAX_CHAT_CONTENT_LENGTH;
        if (latest.TryGetValue(uid, out var last))
        {
            var since = World.Current.Time - last.Time;
            if (since < PauseSeconds)
                return ErrorCode.NEC_EXCEED_CHAT_FREQUENCY;
            if (since < SecondsToRepeat && last.Text == text)
                return ErrorCode.NEC_CAN_NOT_CHAT_REPEAT;
        }
        latest[uid] = (text, World.Current.Time);
        return ErrorCode.NEC_SUCCESS;
    }

    /// <summary>Who speaks is what the service knows, not what the line says.</summary>
    void Spread(RoomKey key, long uid, ChatInfo line)
    {
        var sender = accounts.ByUid(uid)!;
        line.sender_uid = uid;
        line.local_name = sender.Nickname;
        line.foreign_name = sender.GlobalName;
        line.user_grade = sender.Grade;
        line.vip_level = 0;
        var room = Name(key);
        foreach (var (_, listener) in members.Where(member => member.Room == room))
            gateway.Find(listener)?.Send(Type, (int)BroadCastSvrMgrMessageID.MESSAGE_NOTIFY, new MessageNotify { room_key = key, chat_info = line });
    }
}
