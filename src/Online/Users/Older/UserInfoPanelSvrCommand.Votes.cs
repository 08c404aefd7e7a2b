using user_info_panel_svr;

namespace Mochuan.Online;

public static partial class UserInfoPanelSvrCommand
{
    /// <summary>Asks for the earlier rounds of the vote in the live room. Nothing reads the answer.</summary>
    public static void FetchHistoryVoteRoundInfoRequest() => ChannelMgr.Inst.SendQGWChannelMsg(
        (int)CLINET_MSG_ID.MITI_FETCH_HISTORY_VOTE_ROUND_INFO,
        new FetchHistoryVoteRoundInfoRequest { room_key = RoomManage.getLiveRoom.Key },
        ServerType.SVR_TYPE_USER_INFO_PANEL_SVR);
}
