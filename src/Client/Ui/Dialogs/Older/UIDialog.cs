namespace Mochuan.Client.Ui.Dialogs;

/// <summary>How the play screen and the connections ask: one question at a time, a new one takes the place of the old.</summary>
public static class UIDialog
{
    public enum UIDialogType
    {
        OKCANCEL = 0,
        OK = 1,
        Tip = 3,
        YESNO = 4,
        CONFIRMREJECT = 5,
        RELOGIN_OR_CONTINUE = 10,
        YES_OR_NO = 12,
    }

    public enum ClickType
    {
        OK = 1,
        CANCEL = 2,
        CLOSE = 3,
    }

    static readonly Dictionary<UIDialogType, AlertType> Alerts = new()
    {
        [UIDialogType.OKCANCEL] = AlertType.OK_CANCEL,
        [UIDialogType.OK] = AlertType.Ok,
        [UIDialogType.YESNO] = AlertType.AGREE,
        [UIDialogType.CONFIRMREJECT] = AlertType.AGREE,
        [UIDialogType.RELOGIN_OR_CONTINUE] = AlertType.RELOGIN_OR_CONTINUE,
        [UIDialogType.YES_OR_NO] = AlertType.AGREE,
    };

    /// <summary>With a timer the question closes unanswered after so many seconds.</summary>
    /// <returns>The alert; none for a tip.</returns>
    public static NewAlert? Show(
        string text, UIDialogType type, Action<ClickType>? dele = null, int timer = -1, AlertPosition position = AlertPosition.Normal)
    {
        if (type == UIDialogType.Tip)
        {
            MessageBox.ShowBox(text, type: BaseBox.EnumBoxType.Tip, timer: timer);
            return null;
        }
        NewAlert.Hide();
        return NewAlert.ShowTimed(text, Alerts[type], Adapter(dele), timer, position);
    }

    internal static Action<BaseBox.EnumButtonClick> Adapter(Action<ClickType>? dele) =>
        answer => dele?.Invoke(answer == BaseBox.EnumButtonClick.OK ? ClickType.OK : ClickType.CANCEL);
}
