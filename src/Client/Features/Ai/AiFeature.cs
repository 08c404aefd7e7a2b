using proto.system_notice;

namespace Mochuan.Client.Features.Ai;

/// <summary>The AI's analyses, its points, the AI pass, the playing-style test and counting from a photo.</summary>
static class AiFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.SVR_TYPE_VIDEO_SMART_RECORD_CHESS_SVR, _ => VideoSmartRecordChessNetEvent.Process);
        client.Screen(SceneType.OrlenScoreScene, () => new NewOrlenScorePanel());
        client.Screen(SceneType.LevelCrashGamingPage, () => new LevelCrashGamingPage());
        client.Screen(SceneType.LevelCrashEndPage, () => new LevelCrashEndPage());
        client.Screen(SceneType.ChessTestStyleResultPage, () => new ChessTestStyleResultPage());
        client.Screen(SceneType.QivPhotoRecognitionScene, () => new QivPhotoRecognitionView());
        client.Tab(3, new(UI_FSceneBottom.AiTab, "ai", "澄弈", SceneBottomFunctionHandler.OrlenClickHandler));
        client.HallLine(NoticeLobbyType.NoticeLobbyTypeGameAiVs, _ => AiPassController.Inst.ShowPanel());
        client.HallLine(NoticeLobbyType.NoticeLobbyTypeQiFeng, line =>
            ChessStyleController.Inst.RequestFetchQiFeng(line.sender.uid ?? 0, line.sender.nick_name ?? ""));
        client.SignedIn += () =>
        {
            OrlenData.Inst.RequestPrices();
            OrlenData.Inst.EssenceCategoryReq();
        };
        client.Entrances.AiTasks = SceneBottomFunctionHandler.OrlenClickHandler;
    }
}
