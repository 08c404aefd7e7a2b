using proto.userinfo;

namespace Mochuan.Online;

/// <summary>Asks the user-info server.</summary>
public static class UserInfoSvrService
{
    /// <summary>Asks when each of the user's memberships ends.</summary>
    public static Awaited<Answer<GetAllVipInfoResponse>> GetAllVipInfoRequest(Component owner) =>
        ChannelMgr.Inst.Ask<GetAllVipInfoRequest, GetAllVipInfoResponse>(
            owner, (int)MsgTypeID.MTID_CS_GET_ALL_VIP_INFO, new(), ServerType.USERINFO_SVR).Quietly();
}
