namespace Mochuan.Client.App;

/// <summary>The stack of panels: a new one hides the one before, and going back shows that again.</summary>
public sealed class UIManager : SingletonBase<UIManager>
{
    readonly ViewCache<UIBase> panels = new();

    public UIBase? curOpenUI => panels.Top;

    public bool IsEmpty => curOpenUI is null;

    /// <summary>Null when the panel's template cannot be shown; the one before stays then.</summary>
    public T? Open<T>(bool hidePrevious = true) where T : UIBase, new()
    {
        var previous = curOpenUI;
        var panel = panels.Show<T>();
        if (hidePrevious && panel is not null && panel != previous)
            previous?.OnHide();
        return panel;
    }

    public void Back()
    {
        if (curOpenUI is { } top)
            panels.Close(top);
        if (curOpenUI is { IsShow: false } below)
            below.OnShow();
    }

    /// <summary>Tells the top panel that what it shows has changed.</summary>
    public void OnNetMessage() => curOpenUI?.OnNetMessage();

    /// <summary>Deletes every panel, open or cached.</summary>
    public void Clear() => panels.Clear();

    protected override void Init() => AppUIManager.Inst.Emptied += Clear;
}
