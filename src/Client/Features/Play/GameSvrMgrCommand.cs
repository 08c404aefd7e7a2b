using proto.room;
using ProtoBuf;
using RoomKey = proto.game.RoomKey;

namespace Mochuan.Client.Features.Play;

/// <summary>What the client asks of the game-server manager: where the user's game runs, and whom to play.</summary>
public sealed class GameSvrMgrCommand : SingletonBase<GameSvrMgrCommand>
{
    /// <summary>After each gateway login: the answer says whether a game of the user's is running.</summary>
    public void InitGameSvrMgr() =>
        SendMsgToGameSvrMgr(RoomMessageID.RM_LOGIN_GAME_SVR_MGR_REQUEST, new LoginGameSvrMgrRequest { support_fly_cutter = true });

    /// <summary>Asks how many people play on each field.</summary>
    public void FetchAllScenePlayerNum() => SendMsgToGameSvrMgr(RoomMessageID.RM_FETCH_ALL_FIELD_INFO_REQUEST, new FetchAllFieldInfoRequest());

    /// <summary>Takes a game over that runs on another of the user's devices.</summary>
    public void ChangeGameUserClientTypeRequest(RoomKey room) =>
        SendMsgToGameSvrMgr(RoomMessageID.RM_CHANGE_GAME_USER_CLIENT_TYPE, new ChangeGameUserClientTypeRequest { room_key = room });

    /// <summary>Looks for an opponent on a field.</summary>
    public void ReqAutoMatching(int fieldId) =>
        SendMsgToGameSvrMgr(RoomMessageID.RM_AUTO_INVITE_REQUEST, new AutoInviteRequest { field_id = fieldId });

    public void ReqExitMatching() => SendMsgToGameSvrMgr(RoomMessageID.RM_AUTO_INVITE_CANCEL_REQUEST, new AutoInviteCancelRequest());

    static void SendMsgToGameSvrMgr<T>(RoomMessageID msgID, T? request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, request, ServerType.GAME_SVR_MGR);
}
