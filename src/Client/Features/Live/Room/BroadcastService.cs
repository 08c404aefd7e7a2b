using proto.broadcast_svr;
using UserActionStatisticsSvr;
using static proto.broadcast_svr.BroadCastSvrMessageID;

namespace Mochuan.Client.Features.Live;

/// <summary>Takes the messages of the broadcast servers.</summary>
public static class BroadcastService
{
    static BroadcastCommand Command => BroadcastCommand.Inst;

    /// <summary>The live list takes what it asked for from the bus.</summary>
    public static void BroadcastSvrMgrProcess(int result, int msgID, byte[]? bytes) =>
        Msgs.Inst.Fire(eEventType.NEW_HALL_ROOMLIST_NETWORK_RSP, result, msgID, bytes ?? []);

    /// <summary>The replies and pushes of a room's server, as one stream. What names another room than the watched one is dropped.</summary>
    public static void BroadcastSvrProcess(int result, int msgID, byte[]? bytes, int serverId)
    {
        if (msgID == (int)GET_ROOM_INFO)
            Command.OnRoomInfoAnswered();
        else if (msgID == (int)ENTER_ROOM && result != 0)
            Command.EndWait();
        if (result != 0)
            return;
        switch ((BroadCastSvrMessageID)msgID)
        {
            case ENTER_ROOM when NetMessage.DecodeProto<EnterRoomResponse>(bytes) is { } reply:
                OnEntered(reply, serverId);
                break;
            case GET_ROOM_INFO when NetMessage.DecodeProto<GetRoomInfoResponse>(bytes) is { } whole:
                // A late one may be about the room before.
                if (whole.result == PlayErrors.NoSuchLiveRoom && Command.IsSameRoomKey(whole.room_detail?.room_key ?? Command.CurBrocastRoomKey))
                    BroadcastLiveProcess.EndWithoutResult();
                else if (whole is { result: 0 or null, room_detail: { op_list: { } list } room })
                    Replay(room.room_key ?? list.room_key, list.opt_list);
                break;
            case RESET_NOTIFY when NetMessage.DecodeProto<AllOperationNotify>(bytes) is { } reset:
                Replay(reset.room_key, reset.opt);
                break;
            case OPERATION_NOTIFY when NetMessage.DecodeProto<OperationNotify>(bytes)?.opt is { } frame && Command.IsSameRoomKey(frame.room_key):
                BroadcastLiveProcess.OperateFrame(frame.seq ?? 0, frame.op_type, frame.data, dispatch: true);
                break;
            case ENV_INFO_NOTIFY when NetMessage.DecodeProto<EnvInfoNotify>(bytes) is { env_info: { } frame } notice && Command.IsSameRoomKey(notice.room_key):
                BroadcastLiveProcess.OperateFrame(BroadcastLiveProcess.DONT_HANDLE, frame.msg_id ?? 0, frame.info, dispatch: true);
                break;
            case HEART_BEAT when NetMessage.DecodeProto<HeartBeatResponse>(bytes) is { result: 0 or null } beat:
                if (beat.room_seq_info.Exists(room => Command.IsSameRoomKey(room.room_key) && (room.seq ?? 0) != Command.BrocastSeq))
                    Command.GetRoomInfoRequest();
                break;
            case SHARE_STEP_NOTIFY when NetMessage.DecodeProto<ShareStepNotify>(bytes) is { } notice && Command.IsSameRoomKey(notice.room_key):
                LiveInfo.Inst.ShareStep = notice.share_step ?? RoomModel.NoQuickReport;
                Msgs.Inst.Fire(eEventType.GRANDSTAND_FGUI_REFRESH_UI);
                break;
        }
    }

    static void OnEntered(EnterRoomResponse reply, int serverId)
    {
        var key = reply.room_key ?? reply.room_detail?.room_key;
        var entry = Command.TakePending(key);
        var problem = ProblemOf(reply);
        if (entry is not null && problem is null)
        {
            Watch(entry, reply);
            return;
        }
        if (reply.result is 0 or null && key is not null && !Command.IsSameRoomKey(key))
            BroadcastCommand.Leave(key, new() { server_type = ServerType.BROADCAST_SVR, server_id = serverId });
        if (reply.result == PlayErrors.NoSuchLiveRoom && Command.IsSameRoomKey(entry?.Key))
            BroadcastLiveProcess.EndWithoutResult();
        else if (entry is not null && !(reply.result == PlayErrors.NoSuchLiveRoom && entry.GoOn?.Invoke() == true))
            NewAlert.ShowAlert(problem!, AlertType.Ok);
    }

    static string? ProblemOf(EnterRoomResponse reply) => reply switch
    {
        { result: PlayErrors.NoSuchLiveRoom } => StrUtil.GetStr("进房失败, 房间不存在!"),
        { result: not 0 and { } code } => StrUtil.GetStr("进房失败,请稍后重试! 错误: {0}", code),
        { room_detail.op_list.opt_list.Count: > 0 } => null,
        _ => StrUtil.GetStr("进房失败,房间数据异常,请稍后再试!"),
    };

    static void Watch(RoomEntry entry, EnterRoomResponse reply)
    {
        var isNewRoom = !Command.IsSameRoomKey(entry.Key);
        Command.Adopt(entry);
        LiveInfo.Inst.SetLiveInfo(entry.Room!, reply.room_detail, entry.Neighbours);
        LiveInfo.Inst.ShareStep = reply.share_step ?? RoomModel.NoQuickReport;
        BroadcastLiveProcess.ExtractAllOperationList(entry.Key, reply.room_detail.op_list.opt_list);
        // After a lost connection the page is there already, and what the user has opened above it stays.
        if (isNewRoom)
        {
            if (SceneMgr.Inst.CurrentScene is GameScreen game)
                game.Leave(SceneType.GrandstandScene);
            else
                AppUIManager.Inst.CreatSceneUI(SceneType.GrandstandScene);
            GlobalView.Inst.StartHttpReport(UActionType11.Leave_Hall);
            GlobalView.Inst.StartHttpReport(UActionType11.Enter_Live);
        }
        Msgs.Inst.Fire(eEventType.GRANDSTAND_FGUI_REFRESH_BOARD);
    }

    static void Replay(proto.game.RoomKey? key, List<proto.broadcast.Operation> frames)
    {
        if (!Command.IsSameRoomKey(key))
            return;
        BroadcastLiveProcess.ExtractAllOperationList(Command.CurBrocastRoomKey, frames);
        Msgs.Inst.Fire(eEventType.GRANDSTAND_FGUI_REFRESH_BOARD);
    }
}
