using proto.room;
using GameRule = proto.game.GameRule;

namespace Mochuan.Client.Features.Play;

/// <summary>What the client asks of the game-server manager: where the user's game runs, and whom to play.</summary>
public static class GameSvrMgrCommand
{
    /// <summary>So long a wish for a game waits for its answer: on a slow line, too, the user gets in.</summary>
    public const int SecondsToAgree = 2 * ChannelMgr.OutOfTime;

    /// <summary>After each gateway login: the answer says whether a game of the user's is running.</summary>
    public static void InitGameSvrMgr()
    {
        SendMsgToGameSvrMgr(RoomMessageID.RM_LOGIN_GAME_SVR_MGR_REQUEST, new LoginGameSvrMgrRequest { support_fly_cutter = true });
        Msgs.Inst.Fire(eEventType.AutoUploadUserBehaviour, "LoginGameSvrMgr");
    }

    /// <summary>Asks whether a game of the user's is running: wherever he is, it must not go on without him.</summary>
    public static void QueryGameLock()
    {
        if (ChannelMgr.Inst.Status == ChannelStatus.Connected && !SceneMgr.Inst.IsPlaying)
            Look<QueryGameLockRequest>(RoomMessageID.RM_QUERY_GAME_LOCK_REQUEST, null);
    }

    /// <summary>Asks how many people play on each field.</summary>
    public static void FetchAllScenePlayerNum() => Look(RoomMessageID.RM_FETCH_ALL_FIELD_INFO_REQUEST, new FetchAllFieldInfoRequest());

    /// <summary>Asks whether the user may play on a field.</summary>
    public static void ReqCheckFieldPermission(int field) =>
        Look(RoomMessageID.RM_CHECK_FIELD_PERMISSION, new CheckFieldPermissionRequest { fields = { field } });

    /// <summary>Takes a game over that runs on another of the user's devices.</summary>
    public static void ChangeGameUserClientTypeRequest(RoomKey room) =>
        SendMsgToGameSvrMgr(RoomMessageID.RM_CHANGE_GAME_USER_CLIENT_TYPE, new ChangeGameUserClientTypeRequest { room_key = room });

    /// <summary>Looks for an opponent on a field.</summary>
    public static Question<AutoInviteResponse> ReqAutoMatching(Component owner, int fieldId) =>
        Ask<AutoInviteRequest, AutoInviteResponse>(
            owner, RoomMessageID.RM_AUTO_INVITE_REQUEST, new() { field_id = fieldId, only_adjoin_grade = GameResultData.Inst.FlyCut }, SecondsToAgree);

    /// <summary>The user waits neither for an opponent nor for an answer to his invitation.</summary>
    public static void ReqExitMatching() => SendMsgToGameSvrMgr(RoomMessageID.RM_AUTO_INVITE_CANCEL_REQUEST, new AutoInviteCancelRequest());

    /// <summary>Invites a friend to a game under this rule.</summary>
    public static Question<InvitePlayerResponse> MakeRuleRequest(
        Component owner, ClientNegotiationInfo negotiationInfo, GameRule gameRule, string? field_id) =>
        Ask<InvitePlayerRequest, InvitePlayerResponse>(owner, RoomMessageID.RM_INVITE_PLAYER_REQUEST, new()
        {
            invitee_uid = negotiationInfo.invitee_uid,
            rule = gameRule,
            negotiation_info = negotiationInfo,
            field_id = Numbers.Read<int>(field_id),
        }, SecondsToAgree);

    public static void InvitePlayerCancelRequest(long session_id) =>
        SendMsgToGameSvrMgr(RoomMessageID.RM_INVITE_PLAYER_CANCEL_REQUEST, new InvitePlayerCancelRequest { session_id = session_id });

    /// <summary>Accepts or refuses an invitation.</summary>
    /// <param name="accept">Null to ask only whether it is still open.</param>
    public static Question<GameRuleAnswerResponse> GameRuleAnswerRequest(Component owner, bool? accept, long sessionID) =>
        Ask<GameRuleAnswerRequest, GameRuleAnswerResponse>(
            owner, RoomMessageID.GC_GAME_RULE_ANSWER_REQUEST, new() { accept = accept, session_id = sessionID })
            .Saying(reply => reply.result == (int)proto.error.ErrorCode.NEC_INVALID_RULE_CONTEXT_ID
                ? StrUtil.GetStr(GameSvrMgrService.NoLongerOpen)
                : StrUtil.GetStr("进房失败，错误码：") + reply.result);

    static Question<TReply> Ask<T, TReply>(Component owner, RoomMessageID msgID, T request, int outOfTime = ChannelMgr.OutOfTime)
        where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.GAME_SVR_MGR, outOfTime: outOfTime);

    /// <summary>Asks what pages want to know by themselves. The user has not clicked for it, so its silence is not told.</summary>
    static void Look<T>(RoomMessageID msgID, T? request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, request, ServerType.GAME_SVR_MGR, outOfTime: ChannelMgr.Unanswered);

    static void SendMsgToGameSvrMgr<T>(RoomMessageID msgID, T? request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, request, ServerType.GAME_SVR_MGR);
}
