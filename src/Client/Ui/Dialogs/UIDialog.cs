namespace Mochuan.Client.Ui.Dialogs;

/// <summary>How the play screen and the connections ask: one question at a time, a new one takes the place of the old.</summary>
public static class UIDialog
{
    public enum UIDialogType
    {
        OKCANCEL = 0,
        OK = 1,
        OKCANCELTIMER = 2,
        Tip = 3,
        YESNO = 4,
        CONFIRMREJECT = 5,
        CONFIRM_NO_MORE_ALERT = 6,
        YESNOTIMER = 7,
        YESNOSTOPTIMER = 8,
        OK_KNOWN = 9,
        RELOGIN_OR_CONTINUE = 10,
        ROUND19_OR_ROUND9_13 = 11,
        YES_OR_NO = 12,
    }

    public enum ClickType
    {
        Unkown = -1,
        OK = 1,
        CANCEL = 2,
        CLOSE = 3,
        Back = 4,
        TIMEOUT = 5,
        CheckRefuse = 6,
        UnCheckRefuse = 7,
    }

    /// <summary>The other kinds show nothing.</summary>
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
    /// <returns>The alert; none for a tip, and for a kind that shows nothing.</returns>
    public static NewAlert? Show(
        string text, UIDialogType type, Action<ClickType>? dele = null, int timer = -1, AlertPosition position = AlertPosition.Normal)
    {
        if (type == UIDialogType.Tip)
        {
            if (timer < 1)
                Tips.Show(text);
            else
                Tips.Show(text, TipsShowTypeEnum.Countdown_Normal, timer);
            return null;
        }
        if (!Alerts.TryGetValue(type, out var alert))
            return null;
        NewAlert.Hide();
        return NewAlert.ShowTimed(text, alert, Adapter(dele), timer, position);
    }

    internal static Action<BaseBox.EnumButtonClick> Adapter(Action<ClickType>? dele) =>
        answer => dele?.Invoke(answer == BaseBox.EnumButtonClick.OK ? ClickType.OK : ClickType.CANCEL);
}
