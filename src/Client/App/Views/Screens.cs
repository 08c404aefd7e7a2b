using System.Collections.Frozen;

namespace Mochuan.Client.App;

/// <summary>Which class shows which screen.</summary>
static class Screens
{
    public static readonly FrozenDictionary<string, Func<EventViewSceneBase>> ByName = new Dictionary<string, Func<EventViewSceneBase>>
    {
        [SceneType.LoginScene] = () => new QLoginView(),
        [SceneType.GamingScene] = () => new QivGameView(),
        [SceneType.GameEndScene] = () => new QivGameEndView(),
        [SceneType.VersionScene] = () => new FVersionPromptView(),
        [SceneType.GameModeSelect] = () => new GameModeSelectView(),
        [SceneType.MatchingScene] = () => new MatchingView(),
        [SceneType.MainScene] = () => new MainIosModeView(),
    }.ToFrozenDictionary();
}
