using Mochuan.Client.Features.Play;
using proto.broadcast_svr;
using proto.broadcast_svr_mgr;

namespace Mochuan.Client.Features.Live;

/// <summary>Asks the manager of the broadcast games, and the server of the room that is watched.</summary>
public sealed partial class BroadcastCommand : SessionSingleton<BroadcastCommand>
{
    const double SecondsForGiftRoom = 3;

    readonly GrowingPause resync;
    BroadCastSvrInfo server = new();
    bool isFetchingRoom;

    public BroadcastCommand() => resync = new(FetchRoom);

    /// <summary>The watched room; an empty key while there is none.</summary>
    public RoomKey CurBrocastRoomKey
    {
        get => RoomManage.getLiveRoom.Key;
        set => RoomManage.getLiveRoom.Key = value;
    }

    /// <summary>The entry under way. Its ring goes with it.</summary>
    RoomEntry? Pending
    {
        get;
        set
        {
            EndWait();
            field = value;
        }
    }

    /// <summary>The number of the last frame that came in its turn.</summary>
    public int BrocastSeq { get; set; }

    public bool IsWatching => !CurBrocastRoomKey.IsEmpty();

    public bool IsSameRoomKey(RoomKey? key) => RoomManage.getLiveRoom.IsAt(key);

    public bool IsSameRoomKey(Common.RoomKey? key) => IsSameRoomKey(key?.TransferRoomKey());

    /// <summary>The games that the home page leads with, and those of the best players.</summary>
    public void GetHomeRoomListRequest(int startIndex, int count) =>
        SendMsgToBroadcstSvrMgr(BroadCastSvrMgrMessageID.GET_HOME_ROOM_LIST, new GetHomeRoomListRequest
        {
            start_index = startIndex,
            count = count,
            version = UtilityTools.CurVersion,
        });

    public void GetRoomListByTypeRequest(int roomType, int startIndex, int count) =>
        SendMsgToBroadcstSvrMgr(BroadCastSvrMgrMessageID.GET_ROOM_LIST_BY_TYPE, new GetRoomListByTypeRequest
        {
            fetch_room_info = new FetchRoomInfo { room_type = roomType, start_index = startIndex, count = count },
            version = UtilityTools.CurVersion,
        });

    /// <summary>A room in which a task of supporting a player can be done.</summary>
    public Question<GetFinishTaskRoomResponse> GetFinishTaskRoomRequest(Component owner, int finishTaskType) =>
        AskManager<GetFinishTaskRoomRequest, GetFinishTaskRoomResponse>(
            owner, BroadCastSvrMgrMessageID.GET_FINISH_TASK_ROOM, new() { finish_task_type = finishTaskType });

    /// <summary>Goes to a room in which gifts can be given, and opens its gift window unless the entry takes too long.</summary>
    public async void RequestCanSupportRoomKey()
    {
        var answer = await AskManager<GetPresentRoomKeyRequest, GetPresentRoomKeyResponse>(this, BroadCastSvrMgrMessageID.GET_PRESENT_ROOM_KEY, new());
        if (answer.Reply?.room_key is not { } room)
            return;
        JumpToLive(room);
        LotterySupportController.HideLotterySupportView();
        Run(CheckLiveView(room));
    }

    /// <summary>The way into a live room from every screen but the live list.</summary>
    /// <param name="force">Also from the user's own game.</param>
    public async void JumpToLive(RoomKey roomkey, bool force = false)
    {
        if (!MayEnter(force) || (IsSameRoomKey(roomkey) && SceneMgr.Inst.CurSceneName == SceneType.GrandstandScene))
            return;
        var entry = Pending = new RoomEntry(roomkey, [], force) { Ring = Ring.Show(ChannelMgr.OutOfTime) };
        var answer = await AskManager<GetBroadCastSvrInfoRequest, GetBroadCastSvrInfoResponse>(
            this, BroadCastSvrMgrMessageID.GET_BROADCAST_SVR_INFO, new() { room_key = roomkey }).Quietly();
        entry.Ring.End();
        if (!ReferenceEquals(entry, Pending) || !entry.IsStillWanted)
            return;
        if (answer.Reply is not { server_info: [var roomServer, ..], room_brief_info: { } brief } reply)
        {
            Log.Error($"BroadcastSvrMgrProcess.GET_BROADCAST_SVR_INFO error, errorcode:{answer.Code}");
            Tips.Show(answer.IsSilent ? Tips.NoAnswer : StrUtil.GetStr("对局已结束"));
            return;
        }
        brief.room_key ??= roomkey;
        Enter(entry with
        {
            Key = reply.room_key ?? roomkey,
            Room = new() { room_info = brief, broadcast_svr_info = roomServer },
            Ring = Ring.Show(ChannelMgr.OutOfTime),
        });
    }

    /// <summary>Enters a room of the live list, whose entry names the server.</summary>
    /// <param name="goOn">See <see cref="RoomEntry.GoOn"/>.</param>
    public void EnterBroadcastRequest(
        SortedRoomBriefInfo room, IReadOnlyList<SortedRoomBriefInfo> neighbours, bool showsRing = false, Func<bool>? goOn = null)
    {
        if (!MayEnter(force: false) || !LiveInfo.IsComplete(room))
            return;
        if (room.room_info.room_type is (1 or 2) and { } type)
            AppData.Inst.m_BWtype = type;
        Enter(new RoomEntry(room.room_info.room_key, neighbours)
        {
            Room = room,
            Ring = showsRing ? Ring.Show(ChannelMgr.OutOfTime) : null,
            GoOn = goOn,
        });
    }

    /// <summary>Enters the watched room again, which a lost connection has left.</summary>
    public void EnterBroadcastRequest()
    {
        isFetchingRoom = false;
        if (IsWatching)
            Enter(new RoomEntry(CurBrocastRoomKey, LiveInfo.Inst.protoInfoList) { Room = LiveInfo.Inst.protoInfo });
    }

    /// <summary>Leaves the watched room, and gives up one that is being entered.</summary>
    public void LeaveRoomRequest()
    {
        Pending = null;
        if (!IsWatching)
            return;
        Leave(CurBrocastRoomKey, server);
        ObserverServerCommand.UserLeaveRoomRequest(CurBrocastRoomKey);
        CurBrocastRoomKey = new();
        isFetchingRoom = false;
    }

    public void HeartBeatRequest()
    {
        if (!IsWatching)
            return;
        SendMsgToSvr(BroadCastSvrMessageID.HEART_BEAT, new HeartBeatRequest { seq = BrocastSeq, entered_room_key = { CurBrocastRoomKey } }, server);
        ObserverServerCommand.USER_ROOM_HEARTBEAT(CurBrocastRoomKey);
    }

    /// <summary>Asks for all frames of the watched room: one request at a time, and ever more slowly while that does not help.</summary>
    public void GetRoomInfoRequest()
    {
        if (!isFetchingRoom)
            resync.Ask();
    }

    /// <summary>What the quick report shows of the watched room.</summary>
    public Question<GetShareRoomInfoResponse> GetShareRoomInfoRequest(Component owner) =>
        ChannelMgr.Inst.Ask<GetShareRoomInfoRequest, GetShareRoomInfoResponse>(
            owner, (int)BroadCastSvrMessageID.GET_SHARE_ROOM_INFO, new() { room_key = CurBrocastRoomKey }, server.server_type, server.server_id);

    internal void OnRoomInfoAnswered() => isFetchingRoom = false;

    /// <summary>The room's server has answered, or cannot be reached.</summary>
    internal void EndWait() => Pending?.Ring?.End();

    /// <summary>The entry that a reply about this room answers; null when the user wants another room by now, or none.</summary>
    internal RoomEntry? TakePending(RoomKey? key)
    {
        if (Pending is not { Room: not null } entry || (key is not null && !entry.Key.IsSame(key)))
            return null;
        Pending = null;
        return entry.IsStillWanted ? entry : null;
    }

    /// <summary>Makes the entry's room the watched one, and leaves the former.</summary>
    internal void Adopt(RoomEntry entry)
    {
        if (!IsSameRoomKey(entry.Key))
            LeaveRoomRequest();
        server = entry.Room!.broadcast_svr_info;
    }

    internal static void Leave(RoomKey key, BroadCastSvrInfo roomServer) =>
        SendMsgToSvr(BroadCastSvrMessageID.LEAVE_ROOM, new LeaveRoomRequest { room_key = key }, roomServer, ChannelMgr.Unanswered);

    static bool MayEnter(bool force) => UserInfoData.Inst.Self.uid != 0 && SceneMgr.Inst.CurSceneName switch
    {
        SceneType.LoginScene or SceneType.VersionControlScene or SceneType.VersionScene => false,
        _ => force || !SceneMgr.Inst.IsPlaying,
    };

    void Enter(RoomEntry entry)
    {
        Pending = entry;
        entry.Deadline = World.Time + ChannelMgr.OutOfTime;
        Log.Info($"ENTER_ROOM  server_id: {entry.Key.server_id} roomID: {entry.Key.room_id}");
        SendMsgToSvr(BroadCastSvrMessageID.ENTER_ROOM, new EnterRoomRequest { room_key = entry.Key }, entry.Room!.broadcast_svr_info);
    }

    IEnumerator<Wait?> CheckLiveView(RoomKey room)
    {
        for (var end = World.Time + SecondsForGiftRoom; World.Time < end && !IsSameRoomKey(room);)
            yield return null;
        // The page takes up a new room at the end of the frame, and closes its gift window then.
        yield return null;
        if (IsSameRoomKey(room))
            Msgs.Inst.Fire(eEventType.GRANDSTAND_SHOW_CHAMPION_PANEL);
    }

    void FetchRoom()
    {
        isFetchingRoom = IsWatching;
        if (IsWatching)
            SendMsgToSvr(BroadCastSvrMessageID.GET_ROOM_INFO, new GetRoomInfoRequest { room_key = CurBrocastRoomKey }, server);
    }

    static void SendMsgToSvr<T>(BroadCastSvrMessageID msgID, T request, BroadCastSvrInfo to, int outOfTime = ChannelMgr.OutOfTime)
        where T : class, IExtensible => ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, request, to.server_type, to.server_id, outOfTime);

    /// <summary>Asks for a list, which says itself when no answer comes: nothing else tells the user.</summary>
    static void SendMsgToBroadcstSvrMgr<T>(BroadCastSvrMgrMessageID msgID, T request) where T : class, IExtensible =>
        World.Current.RunFor(Push.Other, () => ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, request, ServerType.BROADCAST_SVR_MGR));

    static Question<TReply> AskManager<T, TReply>(Component owner, BroadCastSvrMgrMessageID msgID, T request)
        where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.BROADCAST_SVR_MGR);
}
