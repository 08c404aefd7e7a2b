using proto.popup;

namespace Mochuan.Practice.HomePage;

/// <summary>Has no pop-ups to show. The client asks before it goes on with its own.</summary>
public sealed class PopupServer : IFeatureServer
{
    public int ServerType => Servers.POPUP_SVR;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        if (messageId == (int)E_QIVWQ_POPUP_MSGID.MTID_FETCH_QIVWQ_POPUP_CONFIG)
            from.Send(ServerType, messageId, new FetchQivwqPopupConfigResponse { result = 0 });
    }
}
