namespace Mochuan.Client.Ui.Dialogs;

/// <summary>How the play screen and the connections ask: one question at a time, a new one takes the place of the old.</summary>
public static class UIDialog
{
    public enum UIDialogType
    {
        OKCANCEL = 0,
        OK = 1,
        YESNO = 4,
        CONFIRMREJECT = 5,
        RELOGIN_OR_CONTINUE = 10,
        YES_OR_NO = 12,
    }

    public enum ClickType
    {
        OK = 1,
        CANCEL = 2,
    }

    static readonly Dictionary<UIDialogType, (AlertType Plain, AlertType Countdown)> Alerts = new()
    {
        [UIDialogType.OKCANCEL] = (AlertType.OK_CANCEL, AlertType.COUNTDOWN_OK_CANCEL),
        [UIDialogType.OK] = (AlertType.Ok, AlertType.COUNTDOWN_OK_CANCEL),
        [UIDialogType.YESNO] = (AlertType.AGREE, AlertType.COUNTDOWN_AGREE),
        [UIDialogType.CONFIRMREJECT] = (AlertType.AGREE, AlertType.COUNTDOWN_AGREE),
        [UIDialogType.RELOGIN_OR_CONTINUE] = (AlertType.RELOGIN_OR_CONTINUE, AlertType.COUNTDOWN_CANCEL),
        [UIDialogType.YES_OR_NO] = (AlertType.AGREE, AlertType.COUNTDOWN_AGREE),
    };

    /// <summary>With a timer the question closes unanswered after so many seconds.</summary>
    public static void Show(string text, UIDialogType type, Action<ClickType>? dele = null, int timer = -1, AlertPosition position = AlertPosition.Normal)
    {
        var (plain, countdown) = Alerts[type];
        NewAlert.Hide();
        NewAlert.ShowAlert(
            text,
            timer < 1 ? plain : countdown,
            answer => dele?.Invoke(answer == BaseBox.EnumButtonClick.OK ? ClickType.OK : ClickType.CANCEL),
            timer < 1 ? 60 : timer,
            position);
    }
}
