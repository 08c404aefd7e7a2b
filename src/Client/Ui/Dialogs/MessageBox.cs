namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The older way to an alert, a toast or the busy ring.</summary>
public static class MessageBox
{
    /// <summary>With a timer of a second or more the box closes unanswered after so many seconds.</summary>
    public static void ShowBox(
        string content, BaseBox.EnumBoxType type = BaseBox.EnumBoxType.OK, Action<BaseBox.EnumButtonClick>? callBack = null, int timer = 0)
    {
        var counts = timer >= 1;
        if (type == BaseBox.EnumBoxType.Tip)
        {
            Tips.Show(content, counts ? TipsShowTypeEnum.Countdown_Normal : TipsShowTypeEnum.Normal, counts ? timer : 2);
            return;
        }
        var alert = type switch
        {
            BaseBox.EnumBoxType.OKCancelTwo => counts ? AlertType.COUNTDOWN_AGREE : AlertType.AGREE,
            _ when counts => AlertType.COUNTDOWN_OK_CANCEL,
            BaseBox.EnumBoxType.OK => AlertType.Ok,
            _ => AlertType.OK_CANCEL,
        };
        NewAlert.ShowAlert(content, alert, callBack, counts ? timer : 60);
    }

    /// <summary>The busy ring, with what to do when its time is up.</summary>
    public static void ShowRing(double seconds = 5, Action? timeOut = null) => Ring.Show(seconds, _ => timeOut?.Invoke());

    public static void DestroyRing() => Ring.Hide();
}
