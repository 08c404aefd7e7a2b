using proto.broadcast;
using proto.broadcast_svr;
using proto.game;
using GetRoomInfoRequest = proto.broadcast_svr.GetRoomInfoRequest;
using GetRoomInfoResponse = proto.broadcast_svr.GetRoomInfoResponse;
using HeartBeatRequest = proto.broadcast_svr.HeartBeatRequest;
using HeartBeatResponse = proto.broadcast_svr.HeartBeatResponse;
using RoomKey = proto.game.RoomKey;

namespace Mochuan.Practice.Live;

/// <summary>The room server: lets watchers in and out of live rooms, and gives them a room's frames.</summary>
sealed class LiveRoomServer(PracticeContext practice)
{
    /// <summary>The quick report is offered once a game has more moves than this.</summary>
    const int ShareStep = 10;

    const int TagsInReport = 9;

    readonly MessageServer server = practice.Gateway.Server(Servers.BROADCAST_SVR);
    readonly Broadcasts rooms = practice.Broadcasts;

    public static void AddTo(PracticeContext practice)
    {
        var live = new LiveRoomServer(practice);
        live.server.On<EnterRoomRequest, EnterRoomResponse>(BroadCastSvrMessageID.ENTER_ROOM, live.Enter);
        live.server.On<LeaveRoomRequest, LeaveRoomResponse>(BroadCastSvrMessageID.LEAVE_ROOM, live.Leave);
        live.server.On<GetRoomInfoRequest, GetRoomInfoResponse>(BroadCastSvrMessageID.GET_ROOM_INFO, live.WholeRoom);
        live.server.On<HeartBeatRequest, HeartBeatResponse>(BroadCastSvrMessageID.HEART_BEAT, live.Beat);
        live.server.On<GetShareRoomInfoRequest, GetShareRoomInfoResponse>(BroadCastSvrMessageID.GET_SHARE_ROOM_INFO, live.Report);
    }

    EnterRoomResponse Enter(Session from, EnterRoomRequest request)
    {
        if (rooms.Find(request.room_key) is not { } room)
            return new() { result = PlayErrors.NoSuchLiveRoom, room_key = request.room_key };
        var watcher = rooms.Enter(from, room, request.room_key);
        var shareStep = room is Guess.VoteBroadcast ? RoomModel.NoQuickReport : ShareStep;
        return new() { result = 0, room_key = watcher.Key, room_detail = Welcome(room, watcher), share_step = shareStep };
    }

    LeaveRoomResponse Leave(Session from, LeaveRoomRequest request)
    {
        if (request.room_key is { } key && Watched(from, key) is not null)
            rooms.Leave(from);
        return new() { result = 0, room_key = request.room_key };
    }

    GetRoomInfoResponse WholeRoom(Session from, GetRoomInfoRequest request) =>
        request.room_key is { } key && Resume(from, key) is { } room
            ? new() { result = 0, room_detail = Welcome(room, room.WatcherOf(from.Uid)!) }
            : new() { result = PlayErrors.NoSuchLiveRoom, room_detail = new() { room_key = request.room_key } };

    HeartBeatResponse Beat(Session from, HeartBeatRequest request)
    {
        var answer = new HeartBeatResponse { result = 0, seq = request.seq };
        foreach (var key in request.entered_room_key)
            if (Resume(from, key) is { } room)
                answer.room_seq_info.Add(new() { room_key = key, seq = room.LastNumber });
        return answer;
    }

    GetShareRoomInfoResponse Report(Session from, GetShareRoomInfoRequest request)
    {
        if (request.room_key is not { } key || Resume(from, key) is not { } room)
            return new() { result = PlayErrors.NoSuchLiveRoom };
        var (rule, language) = (room.Summarize().Rule, practice.Accounts[from.Uid].Language);
        var (white, black) = rooms.CountSupporters(room);
        return new()
        {
            result = 0,
            room_detail = Detail(room, room.WatcherOf(from.Uid)!),
            ob_count = room.Watchers.Count,
            ob_count_professional = 0,
            support_white = white,
            support_black = black,
            black_mochuan_nick = language.NameOf(practice.Accounts.ByUid(rule.black_uid ?? 0)),
            white_mochuan_nick = language.NameOf(practice.Accounts.ByUid(rule.white_uid ?? 0)),
            display_tag_count = TagsInReport,
        };
    }

    Broadcast? Watched(Session from, RoomKey key) =>
        rooms.WatchedBy(from.Uid) is { } room && room.WatcherOf(from.Uid)!.Key.IsSame(key) ? room : null;

    /// <summary>The room that the client believes it is in. Who was forgotten for a silence is let in again.</summary>
    Broadcast? Resume(Session from, RoomKey key)
    {
        if (rooms.WatchedBy(from.Uid) is null && rooms.Find(key) is { } former)
            rooms.Enter(from, former, key);
        var room = Watched(from, key);
        room?.WatcherOf(from.Uid)!.LastHeard = practice.World.Time;
        return room;
    }

    /// <summary>All frames so far. Behind the reply follows what they cannot say: the clocks, and who comments.</summary>
    RoomDetailInfo Welcome(Broadcast room, Watcher watcher)
    {
        foreach (var clock in room.Clocks)
            Tell(watcher, GoGameMessageID.GC_GAME_COUNTDOWN_NOTIFY, clock);
        if (room.Commentator is not null)
            Tell(watcher, GoGameMessageID.GC_SET_OPERATOR_NOTIFY,
                new SetOperatorNotify { result = 0, operator_info = Commentator.Person, room_key = watcher.Key, is_display = 1 });
        return Detail(room, watcher);
    }

    static RoomDetailInfo Detail(Broadcast room, Watcher watcher)
    {
        var frames = new AllOperationList { room_key = watcher.Key, seq = room.LastNumber };
        frames.opt_list.AddRange(room.FramesFor(watcher));
        return new()
        {
            room_key = watcher.Key,
            op_list = frames,
            allow_gift = room is Guess.VoteBroadcast ? 0 : 1,
            has_commentary = room.Commentator is not null,
            pc_room_type = (int)(room.Commentator is null ? PCRoomType.RT_PLAY : PCRoomType.RT_LIVE),
        };
    }

    void Tell<T>(Watcher watcher, GoGameMessageID type, T message) where T : class, IExtensible =>
        server.Send(watcher.Session, BroadCastSvrMessageID.ENV_INFO_NOTIFY,
            new EnvInfoNotify { room_key = watcher.Key, env_info = new() { msg_id = (int)type, info = NetMessage.EncodeProto(message) } });
}
