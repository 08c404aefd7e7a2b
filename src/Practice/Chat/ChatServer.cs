/*
 * Runs the chat of the game rooms on the gateway's chat server. Enter and Leave keep up the
 * members table, Say checks a line and hands it to Spread, and Spread stores it if a game is
 * running in that room and pushes it to the members. Welcome replays to a returning player the
 * lines of the game that their seat has not yet heard. When a connection ends, Forget moves its
 * memberships to cutOff, from which Say can restore them. Rooms are compared by Name, not by the
 * whole key.
 */
using proto.chat;
using proto.error;
using proto.game;

namespace Mochuan.Practice.Chat;

/// <summary>The chat of the game rooms: each line goes to everybody in the room, its sender included.</summary>
sealed class ChatServer(PracticeContext practice)
{
    /// <summary>
    /// ChatManager hands out this pair as the place of the chat, and the server below is taken from
    /// the gateway by the same Type, so both must stay in step.
    /// </summary>
    public const int Type = Servers.CHAT_SVR, Id = 1;

    /// <summary>
    /// Counted in UTF-16 units: a line of 60 passes, and one of 61 is refused and not cut.
    /// </summary>
    const int LongestLine = 60;
    const double PauseSeconds = 1, SecondsToRepeat = 10, SecondsToGreet = 2;

    /// <summary>Players and watchers know the same room by keys with different times; each is told under their own. Clients enter again on each connection.</summary>
    readonly Dictionary<(string Room, long Uid), RoomKey> members = [];

    /// <summary>Who was in a room when the connection ended.</summary>
    readonly HashSet<(string Room, long Uid)> cutOff = [];

    /// <summary>Only the last ten seconds matter.</summary>
    readonly Dictionary<long, (string Text, double Time)> latest = [];
    readonly MessageServer server = practice.Gateway.Server(Type);

    public static void AddTo(PracticeContext practice)
    {
        var chat = new ChatServer(practice);
        chat.server.On<EnterRoomRequest, EnterRoomResponse>(BroadCastSvrMgrMessageID.ENTER_ROOM, chat.Enter);
        chat.server.On<LeaveRoomRequest, LeaveRoomResponse>(BroadCastSvrMgrMessageID.LEAVE_ROOM, chat.Leave);
        chat.server.On<SendMessageRequest, SendMessageResponse>(BroadCastSvrMgrMessageID.SEND_MESSAGE, chat.Say);
        chat.server.On<proto.chat.HeartBeatRequest, proto.chat.HeartBeatResponse>(
            BroadCastSvrMgrMessageID.HEART_BEAT, (_, beat) => new() { result = 0, local_seq = beat.local_seq });
        // Without this, members would keep users whose connection has ended, and cutOff would stay
        // empty.
        practice.Gateway.Left += chat.Forget;
    }

    /// <summary>
    /// Entering again overwrites the stored key, so the newest one is used for later notices. Only
    /// a player whose own running game is in this room is welcomed; a watcher becomes a member and
    /// hears what is said from then on.
    /// </summary>
    EnterRoomResponse Enter(Session from, EnterRoomRequest request)
    {
        if (request.room_key is not { } key)
            return new() { result = (int)ErrorCode.NEC_CHAT_ROOM_NOT_FOUND };
        members[(Name(key), from.Uid)] = key;
        // The membership is whole again, so the mark of the lost connection must not restore it
        // after a later Leave.
        cutOff.Remove((Name(key), from.Uid));
        if (practice.Games.Find(from.Uid) is { IsRunning: true } game && Name(game.Key) == Name(key))
            Welcome(from, key, game);
        return new() { result = 0, room_key = key };
    }

    /// <summary>
    /// Brings a player's chat window up to date. A first entry gets the greeting; a later one with
    /// an empty window gets the stake notice again, if there is one. Then come the stored lines:
    /// from the start for an empty window, otherwise those after the last one heard, so with
    /// LastLine at 7 it asks for what follows 7.
    /// </summary>
    void Welcome(Session player, RoomKey key, GameRoom game)
    {
        // The seat is taken to exist, because Enter has found this game by the player's own uid.
        var (seat, account) = (game.SeatOf(player.Uid)!, practice.Accounts[player.Uid]);
        if (!seat.IsGreeted)
            Greet(player, key, game);
        else if (account.HasEmptyChat && game.StakeNotice(player.Uid) is { } stake)
            server.Send(player, BroadCastSvrMgrMessageID.SYSTEM_NOTIFY, new SystemNotify { room_key = key, content = stake });
        foreach (var (number, speaker, text) in practice.RunningGames.Lines(game.Id, after: account.HasEmptyChat ? 0 : seat.LastLine))
        {
            if (!practice.Relations.Blocks(player.Uid, speaker))
                server.Send(player, BroadCastSvrMgrMessageID.MESSAGE_NOTIFY, new MessageNotify { room_key = key, chat_info = Line(speaker, text) });
            // A line from a blocked speaker is not sent but still counts as heard, or each new
            // entry would fetch it again.
            Hear(game, seat, number);
        }
        (seat.IsGreeted, account.HasEmptyChat) = (true, false);
    }

    /// <summary>
    /// Moves the mark of the last line heard, on the seat and in the stored running game alike, so
    /// that the two agree.
    /// </summary>
    void Hear(GameRoom game, Seat seat, long line)
    {
        seat.LastLine = line;
        practice.RunningGames.Hear(game.Id, seat.Uid, line);
    }

    /// <summary>
    /// The key must carry the same creation time as the stored one. If a user has entered with time
    /// 200 and a leave for time 100 comes late, the newer membership stays. The reply reports
    /// success in either case.
    /// </summary>
    LeaveRoomResponse Leave(Session from, LeaveRoomRequest request)
    {
        if (request.room_key is { } key && members.GetValueOrDefault((Name(key), from.Uid))?.create_time == key.create_time)
            members.Remove((Name(key), from.Uid));
        return new() { result = 0, room_key = request.room_key };
    }

    /// <summary>
    /// Restores a lost membership where it may, then checks the line, then spreads it. The sender
    /// gets their own line through Spread like the other members; the reply carries only the
    /// outcome.
    /// </summary>
    SendMessageResponse Say(Session from, SendMessageRequest request)
    {
        var text = request.chat_info?.content ?? "";
        if (request.room_key is not { } key)
            return new() { result = (int)ErrorCode.NEC_CHAT_ROOM_NOT_FOUND };
        // After a lost link a line comes again before its speaker has entered again.
        var speaker = (Room: Name(key), from.Uid);
        // Removing the mark is both the test and its use, so it restores a membership once.
        // Failing that, a player may speak in the room of their own game without having entered.
        // TryAdd keeps a key that is already there.
        if (cutOff.Remove(speaker) || practice.Games.Find(from.Uid) is { } game && Name(game.Key) == speaker.Room)
            members.TryAdd(speaker, key);
        // Check runs for members only, because it records the line as the speaker's latest; a line
        // refused for want of membership leaves no trace.
        var refusal = members.ContainsKey(speaker) ? Check(from.Uid, text) : ErrorCode.NEC_CHAT_ROOM_NOT_FOUND;
        if (refusal == ErrorCode.NEC_SUCCESS)
            Spread(key, from.Uid, text);
        return new() { result = (int)refusal, room_key = key };
    }

    /// <summary>A game begins with a system notice. A house player greets with an emoji, which needs no translation.</summary>
    void Greet(Session player, RoomKey key, GameRoom game)
    {
        server.Send(player, BroadCastSvrMgrMessageID.SYSTEM_NOTIFY, new SystemNotify { room_key = key, content = "请文明对局，祝您棋开得胜" });
        // The greeting goes straight to Spread, past Check and the membership test, so the house
        // player need not have entered the room.
        if (game.Seats.FirstOrDefault(seat => seat.House is not null) is { } host)
            practice.After(SecondsToGreet, () => Spread(key, host.Uid, "/抱拳"));
    }

    /// <summary>
    /// Leaves out the creation time, in which the keys of players and watchers differ: server 3 and
    /// room 41 give 3_41 for both. Every key that names the arena gives the same word.
    /// </summary>
    string Name(RoomKey room) => practice.Broadcasts.Arena.IsNamedBy(room) ? "arena" : $"{room.server_id}_{room.room_id}";

    void Forget(Session session)
    {
        latest.Remove(session.Uid);
        // The matching keys are copied to a list first, because the loop removes from the
        // dictionary they come from.
        foreach (var member in members.Keys.Where(member => member.Uid == session.Uid).ToList())
        {
            members.Remove(member);
            cutOff.Add(member);
        }
    }

    /// <summary>
    /// Refuses or records a line. Only accepted lines are recorded, so refused tries do not
    /// lengthen the wait. After a line at second 100, any line at 100.5 is too soon, the same text
    /// at 105 is a repeat, another text at 105 passes, and the first text passes again from 110 if
    /// nothing was accepted between.
    /// </summary>
    ErrorCode Check(long uid, string text)
    {
        if (string.IsNullOrWhiteSpace(text) || text.Length > LongestLine)
            return ErrorCode.NEC_EXCEED_MAX_CHAT_CONTENT_LENGTH;
        if (latest.TryGetValue(uid, out var last))
        {
            var since = practice.World.Time - last.Time;
            if (since < PauseSeconds)
                return ErrorCode.NEC_EXCEED_CHAT_FREQUENCY;
            if (since < SecondsToRepeat && last.Text == text)
                return ErrorCode.NEC_CAN_NOT_CHAT_REPEAT;
        }
        latest[uid] = (text, practice.World.Time);
        return ErrorCode.NEC_SUCCESS;
    }

    /// <summary>
    /// Sends a line to the members of the room, each under their own key, except those who block
    /// the speaker. Callers must have done any checking before.
    /// </summary>
    void Spread(RoomKey key, long uid, string text)
    {
        var (room, line) = (Name(key), Line(uid, text));
        if (practice.Games.Rooms.FirstOrDefault(game => game.IsRunning && Name(game.Key) == room) is { } running)
        {
            var number = practice.RunningGames.AddLine(running.Id, uid, text);
            // Only seats now in the room count as having heard the line. An absent player's mark
            // stays behind, and that is how Welcome knows what to replay.
            foreach (var seat in running.Seats.Where(seat => members.ContainsKey((room, seat.Uid))))
                Hear(running, seat, number);
        }
        foreach (var ((_, listener), ownKey) in members.Where(member => member.Key.Room == room && !practice.Relations.Blocks(member.Key.Uid, uid)))
            server.Push(listener, BroadCastSvrMgrMessageID.MESSAGE_NOTIFY, new MessageNotify { room_key = ownKey, chat_info = line });
    }

    /// <summary>Of what a client sends only the text is passed on: who speaks is what the service knows.</summary>
    ChatInfo Line(long uid, string text)
    {
        // Name, grade and badges are read when the notice is built, so a replayed line shows its
        // speaker as they are now.
        var sender = practice.Accounts[uid];
        var line = new ChatInfo
        {
            sender_uid = uid,
            country = sender.Country,
            local_name = sender.Nickname,
            foreign_name = sender.GlobalName,
            user_grade = sender.Grade,
            vip_level = (int)practice.Memberships.MemberType(uid),
            chat_type = (int)ChatType.TYPE_TEXT,
            content = text,
        };
        line.chat_head_tags.AddRange(practice.Shop.Belongings.WornBadges(uid).Select(picture => new ChatHeadTag { image_name = picture }));
        return line;
    }
}
