namespace Mochuan.Client.App;

public sealed partial class uGlobalView
{
    /// <summary>The user chooses a game, looks for an opponent, plays, or has just played.</summary>
    public static bool IsNewFrame => SceneMgr.Inst.CurSceneName is { } screen
        && (screen is SceneType.GamingScene or SceneType.MatchingScene or SceneType.GameEndScene || screen == SceneType.GameChoiceScene);

    public static bool IsNewGamingFrame => SceneMgr.Inst.CurSceneName == SceneType.GamingScene;
}
