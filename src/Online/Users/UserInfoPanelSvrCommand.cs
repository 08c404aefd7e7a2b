using user_info_panel_svr;

namespace Mochuan.Online;

/// <summary>Asks the profile-panel server. Pages are complete without its answers, so the user is not told when one does not come.</summary>
public static partial class UserInfoPanelSvrCommand
{
    /// <summary>Asks for the user's privacy settings.</summary>
    /// <param name="client">Who wants them; the reply gives it back.</param>
    public static Question<GetPrivacyConfigResponse> GetPrivacyConfigRequest(Component owner, int client) =>
        Ask<GetPrivacyConfigRequest, GetPrivacyConfigResponse>(
            owner, CLINET_MSG_ID.MTID_GET_PRIVACY_CONFIG, new() { client_trans = new ClientTrans { source = client } });

    /// <param name="hide_ranking">The leaderboards leave the user out.</param>
    public static Question<SetPrivacyConfigResponse> SetPrivacyConfigRequest(Component owner, bool hide_ranking) =>
        SetPrivacy(owner, new() { hide_ranking = hide_ranking });

    /// <param name="hide_animation">A member enters rooms without the entrance effect.</param>
    public static Question<SetPrivacyConfigResponse> SetAnimationRequest(Component owner, bool hide_animation) =>
        SetPrivacy(owner, new() { hide_enterroom_notice = hide_animation });

    /// <param name="hide">Others do not see the result of the playing-style test.</param>
    public static Question<SetPrivacyConfigResponse> SetChessStyleRequest(Component owner, bool hide) =>
        SetPrivacy(owner, new() { hide_qi_feng_info = hide });

    public static Question<UpdateSignatureResponse> RequestChangeSignature(Component owner, uint uid, string sign) =>
        Ask<UpdateSignatureRequest, UpdateSignatureResponse>(owner, CLINET_MSG_ID.MTID_UPDATE_SIGNATURE, new() { uid = uid, signature = sign })
            .Saying(reply => reply.result_desc);

    /// <summary>Asks how much may be staked at once on certain players.</summary>
    public static Awaited<Answer<FetchSpecialSupportCfgResponse>> RequestFetchSpecialSupportCfg(Component owner) =>
        Ask<FetchSpecialSupportCfgRequest, FetchSpecialSupportCfgResponse>(owner, CLINET_MSG_ID.MTID_FETCH_SPECIAL_SUPPORT_CFG, new()).Quietly();

    /// <summary>Asks for the user's items that double the reward of a stake.</summary>
    public static Awaited<Answer<FetchDoubleItemListResponse>> RequestFetchDoubleItemList(Component owner) =>
        Ask<FetchDoubleItemListRequest, FetchDoubleItemListResponse>(owner, CLINET_MSG_ID.MITI_FETCH_DOUBLE_ITEM_LIST, new()).Quietly();

    /// <summary>Asks what two players have achieved lately, and against each other.</summary>
    /// <param name="rule">3 under the fly-cutter rule, else 0.</param>
    public static Awaited<Answer<GetHistoryGameRecordResponse>> RequestHistoryGameRecord(
        Component owner, int? fieldId, long? blackId, long? whiteId, int rule, bool is_challenge) =>
        Ask<GetHistoryGameRecordRequest, GetHistoryGameRecordResponse>(owner, CLINET_MSG_ID.MTID_GET_HISTORY_GAME_RECORD, new()
        {
            trans = "2",
            field_id = fieldId,
            black_id = blackId,
            white_id = whiteId,
            additionalrule = rule,
            is_challenge = is_challenge,
        }).Quietly();

    /// <summary>The server changes only the flag that is set.</summary>
    static Question<SetPrivacyConfigResponse> SetPrivacy(Component owner, SetPrivacyConfigRequest change) =>
        Ask<SetPrivacyConfigRequest, SetPrivacyConfigResponse>(owner, CLINET_MSG_ID.MTID_SET_PRIVACY_CONFIG, change);

    static Question<TReply> Ask<T, TReply>(Component owner, CLINET_MSG_ID msgID, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.SVR_TYPE_USER_INFO_PANEL_SVR).Saying(_ => StrUtil.GetStr("系统忙，请稍后再试"));
}
