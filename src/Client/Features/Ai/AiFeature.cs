namespace Mochuan.Client.Features.Ai;

/// <summary>The AI's analyses.</summary>
static class AiFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Tab(3, new(UI_FSceneBottom.AiTab, "ai", "澄弈", SceneBottomFunctionHandler.OrlenClickHandler));
    }
}
