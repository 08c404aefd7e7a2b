namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The oldest dialogs. There is one at a time: the one that it replaces reports nothing.</summary>
public sealed class LegacyUIDialog : SingletonBase<LegacyUIDialog>
{
    readonly Held<FGUIWindowBaseView> open = new();
    DelayedCall? tipEnds;

    public enum EventType
    {
        OK = 0,
        CANCEL = 1,
        CLOSE = 2,
        TIMEOUT = 3,
    }

    public static void Ok(string message, Action<EventType>? callback = null, string title = "") => Ask(message, AlertType.Ok, callback, title);

    public static void OkCancel(string message, Action<EventType>? callback = null, string title = "") => Ask(message, AlertType.OK_CANCEL, callback, title);

    public static void Tip(string message, double seconds, Action<EventType>? callback = null)
    {
        CloseOpen();
        Tips.Show(message, countdownTime: seconds);
        Inst.tipEnds = World.Current.Root.Delay(seconds, () => callback?.Invoke(EventType.TIMEOUT));
    }

    public static void Ring(double seconds, Action<EventType>? callback = null)
    {
        CloseOpen();
        AppUIManager.Inst.OpenFGUIByWindow(Inst.open.Value = new Ring(seconds, _ => callback?.Invoke(EventType.TIMEOUT)));
    }

    static void CloseOpen()
    {
        Inst.open.Value?.Close();
        Inst.tipEnds?.Stop();
    }

    static void Ask(string message, AlertType type, Action<EventType>? callback, string title)
    {
        CloseOpen();
        Inst.open.Value = NewAlert.ShowAlert(message, type, answer => callback?.Invoke((EventType)answer), title: title);
    }
}
