namespace Mochuan.Client.App;

/// <summary>Knows the windows above the screen, in the order in which they were opened.</summary>
public sealed class WindowManger : SingletonBase<WindowManger>
{
    readonly List<FGUIWindowBaseView> windows = [];

    /// <summary>The window that lies above all others.</summary>
    public FGUIWindowBaseView? Top => windows.Where(window => window.Shown).MaxBy(window => (window.windowLevel, windows.IndexOf(window)));

    /// <summary>The open window of this class, the latest when there are several.</summary>
    public T? Find<T>() where T : FGUIWindowBaseView => FindAll<T>().LastOrDefault();

    public IEnumerable<T> FindAll<T>() where T : FGUIWindowBaseView => windows.OfType<T>().Where(window => window.Shown);

    /// <summary>Opens the window, or shows the resident one of its class again.</summary>
    public void Open(FGUIWindowBaseView window)
    {
        var open = windows.FindLast(other => other.GetType() == window.GetType());
        if (open is { IsResident: true })
        {
            windows.Remove(open);
            windows.Add(open);
            open.Shown = true;
            open.BringToTop();
        }
        else if (open is null || window.allowDuplicate)
        {
            if (window.PutOn(AppUIManager.Inst.Stage, window.windowLevel, window.isModal, window.alphaModalLayer))
                windows.Add(window);
        }
    }

    public void Close(FGUIWindowBaseView window)
    {
        if (!windows.Contains(window))
            return;
        if (window.IsResident)
        {
            window.Shown = false;
            return;
        }
        windows.Remove(window);
        window.TakeOff();
    }

    /// <summary>Closes from the top down, so that no window sees one above it outlive it.</summary>
    public void CloseAll()
    {
        while (Top is { } top)
            Close(top);
    }

    /// <summary>Closes everything and lets the resident windows go too.</summary>
    public void Clear()
    {
        CloseAll();
        foreach (var resident in windows)
            resident.TakeOff();
        windows.Clear();
    }
}
