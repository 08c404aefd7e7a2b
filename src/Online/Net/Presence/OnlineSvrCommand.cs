using proto.online_state;

namespace Mochuan.Online.Net;

/// <summary>Tells the online-state service that the user is here: after each gateway login, and then again and again.</summary>
public sealed class OnlineSvrCommand : SessionSingleton<OnlineSvrCommand>
{
    /// <summary>The server that accepted the last login; 0 lets the gateway choose one.</summary>
    public int OnLineSvrId { get; set; }

    // The service requires this field, even when it is empty.
    static UserState Here => new() { mac_addr = "" };

    public void Online_state_LoginRequest()
    {
        var login = CorvinCommon.PlatformInfo;
        SendMsgToGameSvr(ClientMessageID.LOGIN_REQUEST, new LoginRequest
        {
            user_state = Here,
            user_type = login.AccountType,
            open_id = login.OpenId,
            open_key = login.accessToken,
        });
    }

    public void Online_state_ReportRequest() =>
        SendMsgToGameSvr(ClientMessageID.STATE_REPORT_REQUEST, new StateReportRequest { user_state = Here });

    void SendMsgToGameSvr<T>(ClientMessageID msgID, T request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, request, ServerType.ONLINE_STATE_SVR, OnLineSvrId);
}
