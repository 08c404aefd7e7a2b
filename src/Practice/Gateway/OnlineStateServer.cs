using proto.online_state;

namespace Mochuan.Practice.Gateway;

/// <summary>Hears that a user is online. The gateway knows that itself, so there is nothing to note.</summary>
public sealed class OnlineStateServer : IFeatureServer
{
    public const int ServerId = 1;

    public int ServerType => Servers.ONLINE_STATE_SVR;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((ClientMessageID)messageId)
        {
            case ClientMessageID.LOGIN_REQUEST:
                from.Send(ServerType, messageId, new LoginResponse { result = 0 }, ServerId);
                break;
            case ClientMessageID.STATE_REPORT_REQUEST:
                from.Send(ServerType, messageId, new StateReportResponse { result = 0 }, ServerId);
                break;
        }
    }
}
