using ProtoBuf;
using user_info_panel_svr;

namespace Mochuan.Client.Features.Home;

/// <summary>Asks the profile-panel server. Callbacks get null when no answer came in time.</summary>
public sealed class UserInfoPanelSvrCommand : SessionSingleton<UserInfoPanelSvrCommand>
{
    const int FromSettings = 2;

    /// <summary>Asks what the user keeps from others.</summary>
    public void GetPlayerPersonalRequest(Action<GetPrivacyConfigResponse?> callback) => SendMsgToUserInfoPanelSvr(
        CLINET_MSG_ID.MTID_GET_PRIVACY_CONFIG, new GetPrivacyConfigRequest { client_trans = new ClientTrans { source = FromSettings } }, callback);

    /// <param name="hide_ranking">The leaderboards leave the user out.</param>
    public void SetPrivacyConfigRequest(bool hide_ranking, Action<SetPrivacyConfigResponse?> callback) =>
        SetPrivacy(new() { hide_ranking = hide_ranking }, callback);

    /// <param name="hide_animation">A member enters rooms without the entrance effect.</param>
    public void SetAnimationRequest(bool hide_animation, Action<SetPrivacyConfigResponse?> callback) =>
        SetPrivacy(new() { hide_enterroom_notice = hide_animation }, callback);

    /// <param name="hide">Others do not see the result of the playing-style test.</param>
    public void SetChessStyleRequest(bool hide, Action<SetPrivacyConfigResponse?> callback) =>
        SetPrivacy(new() { hide_qi_feng_info = hide }, callback);

    public void RequestChangeSignature(uint uid, string sign, Action<UpdateSignatureResponse?> callback) =>
        SendMsgToUserInfoPanelSvr(CLINET_MSG_ID.MTID_UPDATE_SIGNATURE, new UpdateSignatureRequest { uid = uid, signature = sign }, callback);

    /// <summary>Asks how much may be staked at once on certain players.</summary>
    public void RequestFetchSpecialSupportCfg(Action<FetchSpecialSupportCfgResponse?> callback) =>
        SendMsgToUserInfoPanelSvr(CLINET_MSG_ID.MTID_FETCH_SPECIAL_SUPPORT_CFG, new FetchSpecialSupportCfgRequest(), callback);

    /// <summary>Asks for the user's items that double the reward of a stake.</summary>
    public void RequestFetchDoubleItemList(Action<FetchDoubleItemListResponse?> callback) =>
        SendMsgToUserInfoPanelSvr(CLINET_MSG_ID.MITI_FETCH_DOUBLE_ITEM_LIST, new FetchDoubleItemListRequest(), callback);

    /// <summary>Asks what two players have achieved lately, and against each other.</summary>
    /// <param name="rule">3 under the fly-cutter rule, else 0.</param>
    public void RequestHistoryGameRecord(
        int? fieldId, long? blackId, long? whiteId, int rule, bool is_challenge, Action<GetHistoryGameRecordResponse?> callback) =>
        SendMsgToUserInfoPanelSvr(CLINET_MSG_ID.MTID_GET_HISTORY_GAME_RECORD, new GetHistoryGameRecordRequest
        {
            trans = "2",
            field_id = fieldId,
            black_id = blackId,
            white_id = whiteId,
            additionalrule = rule,
            is_challenge = is_challenge,
        }, callback);

    /// <summary>The server changes only the flag that is set.</summary>
    static void SetPrivacy(SetPrivacyConfigRequest change, Action<SetPrivacyConfigResponse?> callback) =>
        SendMsgToUserInfoPanelSvr(CLINET_MSG_ID.MTID_SET_PRIVACY_CONFIG, change, callback);

    static void SendMsgToUserInfoPanelSvr<T, TReply>(CLINET_MSG_ID msgID, T request, Action<TReply?> callback)
        where T : class, IExtensible where TReply : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsgCallback<T, TReply>(
            (int)msgID, request, ServerType.SVR_TYPE_USER_INFO_PANEL_SVR, (_, reply) => callback(reply));
}
