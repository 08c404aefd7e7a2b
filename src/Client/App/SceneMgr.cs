namespace Mochuan.Client.App;

/// <summary>Shows one screen at a time. The home page and the list of game records stay behind it with their state.</summary>
public sealed class SceneMgr : SingletonBase<SceneMgr>
{
    readonly List<EventViewSceneBase> screens = [];

    public EventViewSceneBase? CurrentScene { get; private set; }

    /// <summary>One of <see cref="SceneType"/>; empty before the first screen.</summary>
    public string CurSceneName => CurrentScene?.SceneName ?? "";

    /// <summary>Shows the screen of this name, the one already there if there is one, and lets the others go.</summary>
    public void Show(string sceneName)
    {
        var next = screens.Find(screen => screen.SceneName == sceneName) ?? Create(sceneName);
        if (next is null)
            return;
        CurrentScene = next;
        next.Shown = true;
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

    /// <summary>Lets every screen go, the hidden ones too: nothing of one user's may greet the next.</summary>
    public void Clear()
    {
        foreach (var screen in screens)
            screen.TakeOff();
        screens.Clear();
        CurrentScene = null;
    }

    EventViewSceneBase? Create(string sceneName)
    {
        if (!Screens.ByName.TryGetValue(sceneName, out var make))
        {
            ComingFeatures.Announce();
            return null;
        }
        var screen = make();
        if (!screen.PutOn(AppUIManager.Inst.Stage, WindowLevel.Scene))
            return null;
        screens.Add(screen);
        return screen;
    }
}
