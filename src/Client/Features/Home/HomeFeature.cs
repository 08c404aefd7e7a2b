using Mochuan.Client.Features.Home.Settings;
using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Home;

/// <summary>The home page, its pop-ups and the settings.</summary>
static class HomeFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.SVR_TYPE_HomePageSvr, _ => MainPageService.Inst.Process);
        client.Screen(SceneType.MainScene, () => new MainIosModeView());
        client.Screen(SceneType.IosSettingScene, () => new IosSettingView());
        client.Tab(1, new(UI_FSceneBottom.HomeTab, "home", "首页", SceneBottomFunctionHandler.MainClickHandler));
        client.Entrances.Settings = () =>
        {
            GlobalView.Inst.StartHttpReport(UActionType11.SETING_CLICK);
            AppUIManager.Inst.OpenFGUIByWindow(new SettingByFguiView());
        };
        client.Entrances.GameSettings = () => AppUIManager.Inst.OpenFGUIByWindow(new SettingByFguiView(SettingByFguiView.GameTab));
        client.Entrances.News = () => MainIosModeView.Instance?.ShowNews();
        client.SignedIn += MainIosModeViewController.ListenToTheLobby;
        client.Registered += () => FirstPagePopupManager.Inst.ResetAndStart();
    }
}
