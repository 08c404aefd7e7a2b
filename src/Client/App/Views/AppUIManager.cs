namespace Mochuan.Client.App;

/// <summary>Where features switch screens and open what lies above them. What is open, and in which order, is read off the stage.</summary>
public sealed partial class AppUIManager : SingletonBase<AppUIManager>
{
    /// <summary>Everything above the screen closes.</summary>
    internal event Action? Emptied;

    public Stage Stage { get; set; } = null!;

    /// <summary>Something is open above the screen.</summary>
    public bool HasPanel => GetForwardUI() is { windowLevel: > WindowLevel.Scene };

    /// <summary>From the lowest to the topmost.</summary>
    internal IEnumerable<StageView> ShownViews => Stage?.Layers.Select(layer => layer.Tag).OfType<StageView>().Where(view => view.Shown) ?? [];

    public StageView? GetForwardUI() => ShownViews.LastOrDefault();

    /// <summary>Switches to a screen of <see cref="SceneType"/>. Everything above the screen closes first.</summary>
    /// <returns>False, and nothing changes, when it may not open now.</returns>
    public bool CreatSceneUI(string sceneName)
    {
        if (!Admits(sceneName))
            return false;
        ClearAddPanel();
        SceneMgr.Inst.Show(sceneName);
        World.Current.GoOnHere();
        OpenWhatWaited();
        FeatureTable.Inst.TellScreenShown();
        MemoryCollector.Inst.AsyDelayMemoryCollect();
        return true;
    }

    /// <summary>Empties the stage.</summary>
    public void LoadScene()
    {
        ClearAddPanel();
        SceneMgr.Inst.Clear();
        afterGame.Clear();
        // What the running code was asked for on a page that has just gone goes on with the next one.
        World.Current.GoOnHere();
        World.Current.LoadScene();
    }

    /// <summary>Opens a window: OpenFGUIByWindow(new ShareView(data)).</summary>
    public void OpenFGUIByWindow(FGUIWindowBaseView window) => WindowManger.Inst.Open(window);

    /// <summary>
    /// Hands the back key to the top of the lowest level that can be reached: nothing below a modal view can.
    /// Views of the level Bomb never get it.
    /// </summary>
    public void PopCloseUI()
    {
        var views = ShownViews.ToList();
        views.Skip(views.FindLastIndex(view => view.isModal))
            .Where(view => view.windowLevel is > WindowLevel.Scene and < WindowLevel.Bomb)
            .Reverse()
            .MinBy(view => view.windowLevel)?
            .TakeBackKey();
    }

    /// <summary>Closes every window from the top down, without calling its Back.</summary>
    public void CloseAllWindow()
    {
        foreach (var window in WindowManger.Inst.FindAll<FGUIWindowBaseView>().Reverse())
            window.Close();
    }

    /// <summary>Closes everything above the screen.</summary>
    public void ClearAddPanel()
    {
        CloseAllWindow();
        Emptied?.Invoke();
    }

    protected override void Init() => World.Current.CauseOfClicks = isAsked => new Visit(Page) { IsAsked = isAsked };
}
