using proto.error;
using proto.game;
using proto.room;

namespace Mochuan.Client.Features.Play;

/// <summary>Takes the messages of the game-server manager.</summary>
public sealed partial class GameSvrMgrService : SessionSingleton<GameSvrMgrService>
{
    readonly GrowingPause login = new(() => GameSvrMgrCommand.InitGameSvrMgr());

    /// <summary>A request without an answer is only logged: the screens watch the time themselves.</summary>
    public void GameSvrMgrProcess(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
        {
            if (msgID == (int)RoomMessageID.GC_GAME_RULE_ANSWER_REQUEST)
                Tips.Show(StrUtil.GetStr("进房失败，请重试"));
            return;
        }
        switch ((RoomMessageID)msgID)
        {
            case RoomMessageID.RM_LOGIN_GAME_SVR_MGR_REQUEST when Read<LoginGameSvrMgrResponse>(bytes) is { } answer:
                OnLogin(answer);
                break;
            case RoomMessageID.RM_QUERY_GAME_LOCK_REQUEST when Read<QueryGameLockResponse>(bytes) is { result: 0 } held:
                if (!SceneMgr.Inst.IsPlaying)
                    OnLock(held);
                break;
            case RoomMessageID.RM_OP_ERROR when Read<GameRoomOpErrorCode>(bytes) is { error_code: not (null or 0) } error:
                Log.Error($"GameSvrMgr errorcode:{error.error_code}");
                login.Ask();
                break;
            case RoomMessageID.RM_FETCH_ALL_FIELD_INFO_REQUEST when Read<FetchAllFieldInfoResponse>(bytes) is { } fields:
                OnFieldInfo(fields);
                break;
            case RoomMessageID.RM_CHECK_FIELD_PERMISSION when Read<CheckFieldPermissionResponse>(bytes) is { field_permission: [var first, ..] }:
                OnFieldPermission(first.field, first.permission == true);
                break;
            case RoomMessageID.RM_CHANGE_GAME_USER_CLIENT_TYPE when Read<ChangeGameUserClientTypeResponse>(bytes) is { } answer:
                if (answer is { result: 0, room_key: { } room })
                    Restore(room);
                else
                    Tips.Show(StrUtil.GetStr("进房失败，错误码：") + answer.result);
                break;
            case RoomMessageID.RM_CHANGE_GAME_USER_CLIENT_TYPE_NOTIFY
                when Read<ChangeGameUserClientTypeNotify>(bytes) is { room_key: { } moved } && GameSvrMgr.Inst.IsCurrentRoom(moved):
                Msgs.Inst.Fire(eEventType.CloseQivGame);
                break;
            case RoomMessageID.RM_AUTO_INVITE_REQUEST when Read<AutoInviteResponse>(bytes) is { } answer:
                OnMatching(answer);
                break;
            case RoomMessageID.RM_AUTO_INVITE_TIMEOUT_NOTIFY when Read<AutoInviteTimeOutNotify>(bytes) is { } end:
                if (end.inviter_uid == UserInfoData.Inst.Self.uid && IsTimeOut((ErrorCode?)end.result))
                    EndWait(StrUtil.GetStr("请求对弈超时，请重新申请对局"));
                break;
            case RoomMessageID.RM_ENTER_ROOM_NOTIFY when Read<EnterRoomNotify>(bytes) is { } entry:
                InviteSession = null;
                OnEnterRoom(entry);
                break;
            default:
                ProcessInvitation((RoomMessageID)msgID, bytes);
                break;
        }
    }

    static T? Read<T>(byte[]? bytes) where T : class, ProtoBuf.IExtensible => NetMessage.DecodeProto<T>(bytes);

    static bool IsTimeOut(ErrorCode? result) => result
        is ErrorCode.NEC_INVITE_TIME_OUT or ErrorCode.NEC_INVITE_TARGET_ACCEPT_TIME_OUT or ErrorCode.NEC_INVITE_AUTO_TARGET_ACCEPT_TIME_OUT;

    static void OnLogin(LoginGameSvrMgrResponse answer)
    {
        if (answer.result != 0)
        {
            Log.Error($"RM_LOGIN_GAME_SVR_MGR_REQUEST error, errorcode:{answer.result}");
            Tips.Show(StrUtil.GetStr("登陆游戏管理服系统繁忙: {0} 请稍后重试", answer.result ?? -1), countdownTime: 4);
            return;
        }
        if (answer.lock_response is { } held)
            OnLock(held);
        Msgs.Inst.Fire(eEventType.OnQueryGameSvrMgrLock, answer.lock_response?.result ?? -1);
        GameSvrMgrCommand.FetchAllScenePlayerNum();
    }

    /// <summary>Where a game of the user's is running, if there is one.</summary>
    static void OnLock(QueryGameLockResponse held)
    {
        var room = RoomKeys.Of(held.server_type, held.server_id, held.room_id, held.room_create_time);
        if (held.result == 0 && held.server_type == ServerType.GAME_SVR)
            Restore(room);
        else if (held.result == 0 && held.server_type == ServerType.SVR_TYPE_GAME_LDVS)
            Lad.ZadaruvQustionGameSvrCommand.EnterRoomRequest(held.room_id ?? 0, held.server_id ?? 0);
        else if (held.result == (int)ErrorCode.NEC_GAME_USER_IN_OTHER_CLIENT)
            OfferToTakeOver(room);
    }

    /// <summary>The room's answer rebuilds the game and opens the play screen.</summary>
    static void Restore(RoomKey room)
    {
        GameSvrMgr.Inst.SetGameInfo(room);
        GameSvrCommand.FetchGameEnvRequset();
    }

    static void OfferToTakeOver(RoomKey room) => NewAlert.Confirm(
        StrUtil.GetStr("您正在其他端对弈，确定要切换到本设备继续对弈吗?"),
        () => GameSvrMgrCommand.ChangeGameUserClientTypeRequest(room));

    static void OnFieldInfo(FetchAllFieldInfoResponse answer)
    {
        var playTypes = GameConfigMgr.Inst.GameChoiceConfigList.SelectMany(group => group.typeInfos);
        if (answer.result is null or 0)
            foreach (var field in answer.field_infos)
                foreach (var type in playTypes.Where(type => type.SceneID == field.field_id))
                    type.OnlineNum = field.people_num ?? 0;
        Msgs.Inst.Fire(eEventType.NEW_HALL_ALL_FIELD_INFO_NETWORK_RSP);
    }

    static void OnFieldPermission(int? field, bool isAllowed)
    {
        switch (field)
        {
            case FlyCutterFieldIds.BestOfSeven:
                AppData.Inst.bIsQiFanQi = isAllowed;
                break;
            case FlyCutterFieldIds.BestOfThree:
                AppData.Inst.bIsSanFanQi = isAllowed;
                break;
            case FlyCutterFieldIds.BestOfThreeMatching:
                AppData.Inst.sanFanQiMatchPermission = isAllowed;
                Msgs.Inst.Fire(eEventType.FlyCutPermission, isAllowed);
                break;
        }
    }

    static void OnMatching(AutoInviteResponse answer)
    {
        Msgs.Inst.Fire(eEventType.HideWaitRing);
        switch (answer.result)
        {
            case 0:
                GameResultData.Inst.PlayingType = (GameType?)answer.playing_type ?? GameResultData.Inst.PlayingType;
                AppUIManager.Inst.CreatSceneUI(SceneType.MatchingScene);
                break;
            case (int)ErrorCode.NEC_GAME_USER_IN_OTHER_CLIENT when answer.room_key is { } room:
                OfferToTakeOver(room);
                break;
            case (int)ErrorCode.NEC_FIELD_NEED_MONEY_NOT_ENOUGH:
                Tips.Show(StrUtil.GetStr("墨币数量不足(胜负墨币 + 门票)"));
                break;
            default:
                Log.Error($"RM_AUTO_INVITE_REQUEST error, errorcode:{answer.result}");
                Tips.Show(StrUtil.GetStr("自动申请匹配错误: {0}", answer.result ?? -1), countdownTime: 4);
                break;
        }
    }

    static void OnEnterRoom(EnterRoomNotify entry)
    {
        if (entry.result == 0)
        {
            GameSvrMgr.Inst.SetGameInfo(RoomKeys.Of(entry.server_type, entry.server_id, entry.room_id, entry.room_create_time));
            GameSvrCommand.ReqReady();
            return;
        }
        var text = entry.result switch
        {
            (int)ErrorCode.NEC_PLAYER_ALREADY_IN_GAME => StrUtil.GetStr("正在对局中，无法接受对局邀请 "),
            PlayErrors.LockedByTheLobby => StrUtil.GetStr("您或者对手已在PC端登陆,请退出后再在移动端对弈"),
            _ => StrUtil.GetStr("进房错误： {0}", entry.result ?? -1),
        };
        UIDialog.Show(text, UIDialog.UIDialogType.OK);
    }
}
