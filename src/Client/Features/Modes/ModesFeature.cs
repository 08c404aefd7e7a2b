namespace Mochuan.Client.Features.Modes;

/// <summary>Choosing what to play, and finding an opponent.</summary>
static class ModesFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.AI_SVR, _ => AiChessService.Inst.Process);
        client.Screen(SceneType.GameModeSelect, () => new GameModeSelectView());
        client.Screen(SceneType.MatchingScene, () => new MatchingView());
        client.Entrances.AiGame = GameModeSelectView.OpenAi;
    }
}
