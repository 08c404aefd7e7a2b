/*
 * Asks the push server over ChannelMgr for the registration settings, and reports a finished
 * registration to it. Each method only builds its message and returns the Question, tied to the
 * owner; awaiting the reply and handling failure are left to the caller.
 */
using qiv_push;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The registration for notifications over the gateway, which the one over the web has replaced.</summary>
public static class JPushService
{
    public static Question<FetchJPushRegistrationCfgResponse> FetchJPushRegistrationCfgRequest(Component owner) =>
        ChannelMgr.Inst.Ask<FetchJPushRegistrationCfgRequest, FetchJPushRegistrationCfgResponse>(
            owner, (int)ClientMessageID.MIT_FETCH_JPUSH_REGISTRATION_CFG, new(), ServerType.SVR_TYPE_QIV_PUSH);

    /// <summary>
    /// Platform, id and alias are sent as given, with no check for empty ones.
    /// </summary>
    public static Question<JPushRegistrationReportResponse> JPushRegistrationReportRequest(
        Component owner, string platform, string registrationId, string alias) =>
        ChannelMgr.Inst.Ask<JPushRegistrationReportRequest, JPushRegistrationReportResponse>(
            owner,
            (int)ClientMessageID.MIT_JPUSH_REGISTRATION_REPORT,
            new() { platform = platform, registration_id = registrationId, alias = alias },
            ServerType.SVR_TYPE_QIV_PUSH);
}
