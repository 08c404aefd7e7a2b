/*
 * Builds the requests to the GM_SVR server. Two go through ChannelMgr.Ask and give the caller a
 * Question to await; the complaint about the running game is merely sent, and GMService handles
 * its outcome when MTID_GM_USER_COMPLAINT_REQUEST arrives.
 */
using proto.gm;
using static proto.gm.MsgTypeID;

namespace Mochuan.Client.Features.Chat;

/// <summary>What the client asks of the game masters' server.</summary>
public static class GMsvrCommand
{
    /// <summary>
    /// The text handed to Saying ends in the reply's result code.
    /// </summary>
    public static Question<GetOnlineGmResponse> GetOnlineGmRequest(Component owner) =>
        ChannelMgr.Inst.Ask<GetOnlineGmRequest, GetOnlineGmResponse>(owner, (int)MITD_GM_GET_ONLINE_GM, new(), ServerType.GM_SVR)
            .Saying(reply => StrUtil.GetStr("呼叫网管失败,错误码：") + reply.result);

    /// <summary>About the running game. The outcome comes as a push.</summary>
    public static void UserComplaintAiRequest(ComplaintAiType reason) => ChannelMgr.Inst.SendQGWChannelMsg(
        (int)MTID_GM_USER_COMPLAINT_AI,
        new UserComplaintAiRequest { room_key = GameSvrMgr.Inst.GetRoomKey(), user_name = UserInfoData.Inst.Self.userName, compaint_type_ai = (int)reason },
        ServerType.GM_SVR);

    /// <summary>
    /// The owner need not be the window that asks: ComplaintView passes UserSession.Current, so the
    /// answer still reaches a user who has closed it.
    /// </summary>
    public static Question<UserSMSComplaintResponse> UserSMSComplaintRequest(Component owner, long respondent, string name, string reason) =>
        ChannelMgr.Inst.Ask<UserSMSComplaintRequest, UserSMSComplaintResponse>(owner, (int)MTID_GM_USER_SMSCOMPLAINT_REQUEST, new()
        {
            complainant_user = new() { uid = UserInfoData.Inst.Self.uid, nickname = UserInfoData.Inst.Self.userName },
            respondent_user = new() { uid = respondent, nickname = name },
            reason = reason,
        }, ServerType.GM_SVR).Saying(reply => StringHelper.Either(reply.result_msg, StrUtil.GetStr("举报失败")));
}
