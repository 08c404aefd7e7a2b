using proto.userinfo;

namespace Mochuan.Client.Features.Home;

/// <summary>Asks the user-info server.</summary>
public sealed class UserInfoSvrService : SessionSingleton<UserInfoSvrService>
{
    /// <summary>When each of the user's memberships ends; null when no answer came in time.</summary>
    public event Action<GetAllVipInfoResponse?>? OnAllVipInfoResponse;

    public void GetAllVipInfoRequest() => ChannelMgr.Inst.SendQGWChannelMsgCallback<GetAllVipInfoRequest, GetAllVipInfoResponse>(
        (int)MsgTypeID.MTID_CS_GET_ALL_VIP_INFO, new GetAllVipInfoRequest(), ServerType.USERINFO_SVR,
        (_, reply) => OnAllVipInfoResponse?.Invoke(reply));
}
