using proto.system_notice;

namespace Mochuan.Client.Features.Lad;

/// <summary>Life-and-death problems.</summary>
static class LadFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Tab(4, new(UI_FSceneBottom.LADTab, "problems", "死活题", SceneBottomFunctionHandler.LADClickHandler));
        client.Screen(SceneType.LADScene, () => new PracticeType());
        client.Screen(SceneType.GuideScene, () => new GuideView());
        client.HallLine(NoticeLobbyType.NoticeLobbyTypeExerChallenge, _ => AppUIManager.Inst.OpenFGUIByWindow(new ChallengeLevelView()));
        client.Started += MatrixBoardCaptureServerService.StartIfEnabled;
        BattleFeature.AddTo(client);
        LibraryFeature.AddTo(client);
    }
}
