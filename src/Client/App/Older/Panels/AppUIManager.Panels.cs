namespace Mochuan.Client.App;

/// <summary>The older ways to put something above a screen: panels, popups, and dialogs without a class.</summary>
public sealed partial class AppUIManager
{
    public bool GetShowPanelByKeyId(string key) => ShownViews.OfType<FGUIWindowBaseView>().Any(window => window.HashKey == key);

    public void OpenFGUIByWindow(WindowManger.WindowInfo dialog) => WindowManger.Show(dialog);

    public void OpenFGUIByWindow(WindowManger.TipInfo tip) => WindowManger.Show(tip);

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
        Emptied -= SceneMgr.Inst.DeleteObjFromUI;
        Emptied += SceneMgr.Inst.DeleteObjFromUI;
        return panel;
    }

    public void DestroyUIObject(UIBase panel) => panel.TakeOff();

    /// <summary>While set, nothing on the stage takes taps.</summary>
    public void SetMaskShow(bool show) => Stage.Masked = show;
}
