using proto.popup;

namespace Mochuan.Practice.HomePage;

/// <summary>Has no pop-ups to show. The client asks before it goes on with its own.</summary>
static class PopupServer
{
    public static void AddTo(PracticeContext practice) => practice.Gateway.Server(Servers.POPUP_SVR)
        .On(E_QIVWQ_POPUP_MSGID.MTID_FETCH_QIVWQ_POPUP_CONFIG, _ => new FetchQivwqPopupConfigResponse { result = 0 });
}
