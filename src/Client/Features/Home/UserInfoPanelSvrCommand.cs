using ProtoBuf;
using user_info_panel_svr;

namespace Mochuan.Client.Features.Home;

/// <summary>Asks the profile-panel server. Callbacks get null when no answer came in time.</summary>
public sealed class UserInfoPanelSvrCommand : SingletonBase<UserInfoPanelSvrCommand>
{
    const int FromSettings = 2;

    /// <summary>Asks what the user keeps from others.</summary>
    public void GetPlayerPersonalRequest(Action<GetPrivacyConfigResponse?> callback) => SendMsgToUserInfoPanelSvr(
        CLINET_MSG_ID.MTID_GET_PRIVACY_CONFIG, new GetPrivacyConfigRequest { client_trans = new ClientTrans { source = FromSettings } }, callback);

    /// <param name="hide_ranking">The leaderboards leave the user out.</param>
    public void SetPrivacyConfigRequest(bool hide_ranking, Action<SetPrivacyConfigResponse?> callback) => SendMsgToUserInfoPanelSvr(
        CLINET_MSG_ID.MTID_SET_PRIVACY_CONFIG, new SetPrivacyConfigRequest { hide_ranking = hide_ranking }, callback);

    /// <summary>Asks what two players have achieved lately, and against each other.</summary>
    public void RequestHistoryGameRecord(long? blackId, long? whiteId, Action<GetHistoryGameRecordResponse?> callback) => SendMsgToUserInfoPanelSvr(
        CLINET_MSG_ID.MTID_GET_HISTORY_GAME_RECORD, new GetHistoryGameRecordRequest { black_id = blackId, white_id = whiteId }, callback);

    static void SendMsgToUserInfoPanelSvr<T, TReply>(CLINET_MSG_ID msgID, T request, Action<TReply?> callback)
        where T : class, IExtensible where TReply : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsgCallback<T, TReply>((int)msgID, request, ServerType.SVR_TYPE_USER_INFO_PANEL_SVR, (_, reply) => callback(reply));
}
