using proto.online_state;

namespace Mochuan.Practice.Gateway;

/// <summary>Hears that a user is online. The gateway knows that itself, so there is nothing to note.</summary>
public static class OnlineStateServer
{
    public const int ServerId = 1;

    public static void AddTo(GatewayServer gateway)
    {
        var server = gateway.Server(Servers.ONLINE_STATE_SVR);
        server.ServerId = ServerId;
        server.On(ClientMessageID.LOGIN_REQUEST, _ => new LoginResponse { result = 0 });
        server.On(ClientMessageID.STATE_REPORT_REQUEST, _ => new StateReportResponse { result = 0 });
    }
}
