namespace Mochuan.Client.App;

/// <summary>Where features switch screens and open what lies above them. What is open, and in which order, is read off the stage.</summary>
public sealed class AppUIManager : SingletonBase<AppUIManager>
{
    public Stage Stage { get; set; } = null!;

    /// <summary>Something is open above the screen.</summary>
    public bool HasPanel => GetForwardUI() is { windowLevel: > WindowLevel.Scene };

    /// <summary>From the lowest to the topmost.</summary>
    internal IEnumerable<StageView> ShownViews => Stage?.Layers.Select(layer => layer.Tag).OfType<StageView>().Where(view => view.Shown) ?? [];

    public StageView? GetForwardUI() => ShownViews.LastOrDefault();

    public bool GetShowPanelByKeyId(string key) => ShownViews.OfType<FGUIWindowBaseView>().Any(window => window._keyID == key);

    /// <summary>Switches to a screen of <see cref="SceneType"/>. Everything above the screen closes first.</summary>
    public void CreatSceneUI(string sceneName)
    {
        ClearAddPanel();
        SceneMgr.Inst.Show(sceneName);
        MemoryCollector.Inst.AsyDelayMemoryCollect();
    }

    /// <summary>Empties the stage, resident windows included.</summary>
    public void LoadScene()
    {
        ClearAddPanel();
        Msgs.Inst.Fire(eEventType.HIDE_ALL_FGUI_WINDOW_ADDPANEL);
        SceneMgr.Inst.Clear();
        World.Current.LoadScene();
    }

    /// <summary>Opens a window: OpenFGUIByWindow(new ShareView(data)).</summary>
    public void OpenFGUIByWindow(FGUIWindowBaseView window) => Msgs.Inst.Fire(eEventType.SHOW_FGUI_WINDOW_ADDPANEL, window);

    public void OpenFGUIByWindow(WindowManger.WindowInfo dialog) => Msgs.Inst.Fire(eEventType.SHOW_FGUI_WINDOW_DIALOG, dialog);

    public void OpenFGUIByWindow(WindowManger.TipInfo tip) => Msgs.Inst.Fire(eEventType.SHOW_FGUI_WINDOW_TIP, tip);

    public void CloseWindow(FGUIWindowBaseView? window) => window?.Close();

    /// <summary>Opens a panel; null when its template cannot be shown.</summary>
    public T? OpenNGUI<T>(bool hidePrevious = true) where T : UIBase, new() => UIManager.Inst.Open<T>(hidePrevious);

    /// <summary>Closes the top panel.</summary>
    public void Back() => UIManager.Inst.Back();

    public T? OpenNotification<T>() where T : NotificationBase, new() => NotificationManager.Inst.Add<T>();

    /// <summary>Closes a popup; false when none of this name is open.</summary>
    public bool BackNotification(string name, bool destroy = false) => NotificationManager.Inst.Remove(name, destroy);

    /// <summary>Shows a panel outside the stack of panels: each call makes a new one, and the back key destroys it.</summary>
    public T? AddObjectToUI<T>() where T : UIBase, new()
    {
        var panel = new T { IsFree = true };
        if (!panel.PutOnStage())
            return null;
        panel.Announce();
        return panel;
    }

    public void DestroyUIObject(UIBase panel) => panel.TakeOff();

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
        UIManager.Inst.Clear();
        NotificationManager.Inst.Clear();
        SceneMgr.Inst.DeleteObjFromUI();
    }

    /// <summary>While set, nothing on the stage takes taps.</summary>
    public void SetMaskShow(bool show) => Stage.Masked = show;

    /// <summary>The window manager must listen before the first request is fired.</summary>
    protected override void Init() => _ = WindowManger.Inst;
}
