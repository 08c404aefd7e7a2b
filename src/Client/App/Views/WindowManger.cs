namespace Mochuan.Client.App;

/// <summary>Opens the windows above a screen, and finds them.</summary>
public sealed partial class WindowManger : SingletonBase<WindowManger>
{
    /// <summary>The window that lies above all others.</summary>
    public FGUIWindowBaseView? Top => FindAll<FGUIWindowBaseView>().LastOrDefault();

    /// <summary>The open window of this class, the topmost when there are several.</summary>
    public T? Find<T>() where T : FGUIWindowBaseView => FindAll<T>().LastOrDefault();

    public IEnumerable<T> FindAll<T>() where T : FGUIWindowBaseView => AppUIManager.Inst.ShownViews.OfType<T>();

    internal void Open(FGUIWindowBaseView window)
    {
        if ((!window.allowDuplicate && FindAll<FGUIWindowBaseView>().Any(known => known.HashKey == window.HashKey)) || !window.PutOnStage())
            return;
        window.Announce();
        if (window.IsPage)
            World.Current.GoOnHere();
    }
}
