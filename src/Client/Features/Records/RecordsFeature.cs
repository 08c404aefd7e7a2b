/*
 * Registers the record scenes, their bottom tab and the entrances to replay and recorder; the
 * pages are built by lambdas, only when these are called.
 */
namespace Mochuan.Client.Features.Records;

/// <summary>Stored games.</summary>
static class RecordsFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Screen(SceneType.RecordScene, () => new GoNotationPage());
        client.Screen(SceneType.OlderRecordScene, () => new Record_GameView());
        client.Tab(2, new(UI_FSceneBottom.RecordsTab, "record", "棋谱", SceneBottomFunctionHandler.ChessClickHandler));
        client.Entrances.Replay = GoNotationController.Open;
        client.Entrances.Recorder = () => RecordChessController.Inst.ShowRecordChessPanel();
    }
}
