using proto.error;
using proto.game;
using proto.room;

namespace Mochuan.Client.Features.Play;

/// <summary>Takes the messages of the game-server manager.</summary>
public sealed partial class GameSvrMgrService : SessionSingleton<GameSvrMgrService>
{
    readonly GrowingPause login = new(() => GameSvrMgrCommand.InitGameSvrMgr());

    /// <summary>Counts the user's wishes for a game.</summary>
    int lastAsked;

    /// <summary>Looks for an opponent on a field.</summary>
    public async void Match(int field)
    {
        var asked = ++lastAsked;
        var answer = await GameSvrMgrCommand.ReqAutoMatching(this, field).Quietly();
        if (answer.Refusal is { result: (int)ErrorCode.NEC_GAME_USER_IN_OTHER_CLIENT, room_key: { } room })
            OfferToTakeOver(room);
        else if (answer.Refusal is { result: var code })
            Tips.Show(code == (int)ErrorCode.NEC_FIELD_NEED_MONEY_NOT_ENOUGH
                ? StrUtil.GetStr("墨币数量不足(胜负墨币 + 门票)")
                : StrUtil.GetStr("自动申请匹配错误: {0}", code), countdownTime: 4);
        GameResultData.Inst.PlayingType = (GameType?)answer.Reply?.playing_type ?? GameResultData.Inst.PlayingType;
        Wait(asked, answer.Code);
    }

    public void GameSvrMgrProcess(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
            return;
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
            case RoomMessageID.RM_AUTO_INVITE_TIMEOUT_NOTIFY when Read<AutoInviteTimeOutNotify>(bytes) is { } end:
                if (end.inviter_uid == UserInfoData.Inst.Self.uid && IsTimeOut((ErrorCode?)end.result))
                    EndWait(StrUtil.GetStr("请求对弈超时，请重新申请对局"));
                break;
            case RoomMessageID.RM_ENTER_ROOM_NOTIFY when Read<EnterRoomNotify>(bytes) is { } entry:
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

    /// <summary>Opens the waiting screen when the server has agreed. Who has gone on meanwhile, or has heard nothing, waits for nobody.</summary>
    void Wait(int asked, int? code)
    {
        // By now he waits for another game.
        if (asked != lastAsked)
            return;
        Msgs.Inst.Fire(eEventType.HideWaitRing);
        // The game may have begun all the same.
        if (code is not (null or 0) || SceneMgr.Inst.IsPlaying)
            return;
        if (code is null)
            Tips.TellNoAnswer();
        else
            givenUp = null;
        if (code == 0 ? AppUIManager.Inst.CreatSceneUI(SceneType.MatchingScene) : SceneMgr.Inst.CurSceneName == SceneType.MatchingScene)
            return;
        // The user has not asked for this, and reads nothing when it is not answered either.
        World.Current.RunFor(Push.OfTheGame, GiveUp);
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
