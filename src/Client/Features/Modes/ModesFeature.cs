namespace Mochuan.Client.Features.Modes;

/// <summary>Choosing what to play, and finding an opponent.</summary>
static class ModesFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Screen(SceneType.GameModeSelect, () => new GameModeSelectView());
        client.Screen(SceneType.ZodereChooseScene, () => new ZodereChooseSceneView());
        client.Screen(SceneType.MatchingScene, () => new MatchingView());
        client.Entrances.Match = GameModeSelectView.ProcessItemMatching;
        client.Entrances.AiGame = GameModeSelectView.OpenAi;
    }
}
