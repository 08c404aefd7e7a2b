using proto.userinfo;

namespace Mochuan.Client.Features.Home;

/// <summary>Asks the user-info server.</summary>
public sealed class UserInfoSvrService : SessionSingleton<UserInfoSvrService>
{
    /// <summary>Asks when each of the user's memberships ends.</summary>
    public Awaited<GetAllVipInfoResponse?> GetAllVipInfoRequest(Component owner) =>
        ChannelMgr.Inst.Ask<GetAllVipInfoRequest, GetAllVipInfoResponse>(
            owner, (int)MsgTypeID.MTID_CS_GET_ALL_VIP_INFO, new(), ServerType.USERINFO_SVR);
}
