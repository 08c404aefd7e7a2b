using home_page_svr;

namespace Mochuan.Client.App;

/// <summary>Shows the notices that a user has to confirm before anything else.</summary>
public sealed class SystemPromptController : SessionSingleton<SystemPromptController>
{
    const HomePageReportPopupSceneType HomePage = HomePageReportPopupSceneType.HomePageReportPopupSceneType_Homepage;

    /// <summary>The home page has had its notices and pop-ups.</summary>
    bool isHomePageDone;

    /// <summary>Once a login: a new language makes the home page anew, which brings nothing again.</summary>
    public void CheckIfAlreadyShowUserTheDiamondConfirmDialogInHomePage()
    {
        if (!isHomePageDone)
            CheckIfAlreadyShowUserTheDiamondConfirmDialog(HomePage);
    }

    /// <summary>On the home page its own pop-ups follow.</summary>
    public async void CheckIfAlreadyShowUserTheDiamondConfirmDialog(HomePageReportPopupSceneType scene)
    {
        // Nothing here sets this preference: whoever wants a user spared the notices of a scene enters it.
        var isSpared = World.Preferences.Has($"{scene}{UserInfoData.Inst.Self.uid}");
        var reply = isSpared ? null : (await MainPageService.Inst.HomePageConfirmPopupRequest(this, scene)).Reply;
        // What a notice says is in its picture. Without one it would be a bare button at first.
        foreach (var address in reply?.popup_list.Select(notice => notice.picture_url).OfType<string>() ?? [])
            await NetworkTextureManager.Inst.LoadTexture(address).For(this);
        isHomePageDone |= scene == HomePage;
        if (scene == HomePage)
            FirstPagePopupManager.Inst.ResetAndStart(Open);
        // Unconfirmed, they come again with the next request.
        else if (AppUIManager.Inst.IsWaitedFor)
            Open();

        void Open()
        {
            foreach (var notice in reply?.popup_list ?? [])
                AppUIManager.Inst.OpenFGUIByWindow(new SystemPromptView(notice, scene));
        }
    }
}
