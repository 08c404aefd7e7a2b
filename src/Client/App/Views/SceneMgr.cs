namespace Mochuan.Client.App;

/// <summary>Shows one screen at a time. The home page and the list of game records stay behind it with their state.</summary>
public sealed partial class SceneMgr : SingletonBase<SceneMgr>
{
    readonly List<EventViewSceneBase> screens = [];

    public EventViewSceneBase? CurrentScene { get; private set; }

    /// <summary>One of <see cref="SceneType"/>; empty before the first screen.</summary>
    public string CurSceneName => CurrentScene?.SceneName ?? "";

    /// <inheritdoc cref="EventViewSceneBase.IsPlaying"/>
    public bool IsPlaying => CurrentScene?.IsPlaying == true;

    /// <summary>Shows the screen of this name, the one already there if there is one, and destroys the others.</summary>
    public void Show(string sceneName)
    {
        var known = screens.Find(screen => screen.SceneName == sceneName);
        var next = known ?? Create(sceneName);
        if (next is null)
            return;
        CurrentScene = next;
        next.Shown = true;
        if (known is null)
            next.Announce();
        foreach (var other in screens.Where(screen => screen != next).ToArray())
        {
            if (other.SceneName is SceneType.MainScene or SceneType.ChessBookListScene)
            {
                other.Shown = false;
                continue;
            }
            screens.Remove(other);
            other.TakeOff();
        }
    }

    /// <summary>Destroys every screen, hidden ones too: the next user must not see this user's data.</summary>
    public void Clear()
    {
        foreach (var screen in screens)
            screen.TakeOff();
        screens.Clear();
        CurrentScene = null;
    }

    EventViewSceneBase? Create(string sceneName)
    {
        if (FeatureTable.Inst.MakeScreen(sceneName) is not { } screen)
        {
            World.Fault($"No feature has entered the screen {sceneName}");
            return null;
        }
        if (!screen.PutOnStage())
            return null;
        screens.Add(screen);
        return screen;
    }
}
