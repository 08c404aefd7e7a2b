namespace Mochuan.Client.App;

/// <summary>Opens and closes windows on events of the bus, and tracks them by key.</summary>
public sealed partial class WindowManger : SingletonBase<WindowManger>
{
    readonly List<FGUIWindowBaseView> windows = [];
    int duplicates;

    /// <summary>The window that lies above all others.</summary>
    public FGUIWindowBaseView? Top => FindAll<FGUIWindowBaseView>().LastOrDefault();

    /// <summary>The open window of this class, the topmost when there are several.</summary>
    public T? Find<T>() where T : FGUIWindowBaseView => FindAll<T>().LastOrDefault();

    public IEnumerable<T> FindAll<T>() where T : FGUIWindowBaseView => AppUIManager.Inst.ShownViews.OfType<T>();

    protected override void Init()
    {
        Msgs.Inst.Reg(eEventType.SHOW_FGUI_WINDOW_ADDPANEL, data => OnShowAddPanel((FGUIWindowBaseView)data[0]));
        Msgs.Inst.Reg(eEventType.HIDE_FGUI_WINDOW_ADDPANEL, data => OnHideAddPanel($"{data[0]}"));
        Msgs.Inst.Reg(eEventType.HIDE_ALL_FGUI_WINDOW_ADDPANEL, _ => OnHideAllAddPanel());
        ListenForDialogs();
    }

    FGUIWindowBaseView? WithKey(string key) => windows.FindLast(window => window && window._keyID == key);

    void OnShowAddPanel(FGUIWindowBaseView request)
    {
        var known = WithKey(request.HashKey);
        if (known is { IsResident: true })
        {
            known.Shown = true;
            known.BringToTop();
            known.InitInfo(request);
            return;
        }
        if (known is not null && !request.allowDuplicate)
            return;
        request._keyID = known is null ? request.HashKey : $"{request.HashKey}{++duplicates}";
        if (!request.PutOnStage())
            return;
        // First, since only a known window can be closed: its data, or somebody who hears of it, may do so at once, or fail.
        windows.Add(request);
        request.InitInfo(request);
        request.Announce();
        if (request.IsPage)
            World.Current.GoOnHere();
    }

    void OnHideAddPanel(string key)
    {
        var window = WithKey(key);
        if (window is { IsResident: true })
            window.Shown = false;
        else if (window is not null)
            Dispose(window);
    }

    /// <summary>Resident windows are closed too.</summary>
    void OnHideAllAddPanel()
    {
        while (windows is [.., var last])
            Dispose(last);
    }

    void Dispose(FGUIWindowBaseView window)
    {
        windows.Remove(window);
        window.TakeOff();
    }
}
