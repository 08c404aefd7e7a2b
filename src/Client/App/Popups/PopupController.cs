using proto.popup;

namespace Mochuan.Client.App;

/// <summary>Asks which pop-ups the service has for this user, and opens them.</summary>
public sealed class PopupController : SessionSingleton<PopupController>
{
    public async void GetPopupConfigReq()
    {
        var request = new FetchQivwqPopupConfigRequest
        {
            grade = UserInfoData.Inst.Self.dan,
            version = VersionNumber(UtilityTools.CurVersion),
            channel_id = UtilityTools.CurChannelId,
        };
        var answer = await ChannelMgr.Inst.Ask<FetchQivwqPopupConfigRequest, FetchQivwqPopupConfigResponse>(
            this, (int)E_QIVWQ_POPUP_MSGID.MTID_FETCH_QIVWQ_POPUP_CONFIG, request, ServerType.POPUP_SVR).Quietly();
        // The last one lies on top. Without any, the queue goes on at once.
        if (answer.Reply is { config: { Count: > 0 } popups })
            FirstPagePopupManager.Inst.Show(() => popups.ForEach(popup => AppUIManager.Inst.OpenFGUIByWindow(new PopupView(popup))));
        else
            FirstPagePopupManager.Inst.Next();
    }

    /// <summary>"5.6.1" is 5006001.</summary>
    static long VersionNumber(string version) => version.Split('.').Take(3)
        .Select((part, place) => long.TryParse(part, out var number) ? number * (long)Math.Pow(1000, 2 - place) : 0).Sum();
}
