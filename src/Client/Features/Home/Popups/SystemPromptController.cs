using home_page_svr;

namespace Mochuan.Client.Features.Home.Popups;

/// <summary>Shows the notices that a user has to confirm before anything else.</summary>
public sealed class SystemPromptController : SingletonBase<SystemPromptController>
{
    /// <summary>With nothing to confirm, the home page's own pop-ups follow.</summary>
    public async void CheckIfAlreadyShowUserTheDiamondConfirmDialogInHomePage()
    {
        const HomePageReportPopupSceneType scene = HomePageReportPopupSceneType.HomePageReportPopupSceneType_Homepage;
        var reply = await MainPageService.Inst.HomePageConfirmPopupRequest(scene);
        if (reply is { popup_list: { Count: > 0 } notices })
            foreach (var notice in notices)
                AppUIManager.Inst.OpenFGUIByWindow(new SystemPromptView(notice, scene));
        else if (SceneMgr.Inst.CurSceneName == SceneType.MainScene)
            FirstPagePopupManager.Inst.ResetAndStart();
    }
}
