using static Mochuan.Client.Ui.Dialogs.BaseBox;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Shows an alert, a toast or the busy ring, whichever the caller names.</summary>
public static class MessageBox
{
    const double RingSeconds = 5;

    /// <summary>With a timer an alert or a toast counts its seconds, and the alert closes unanswered.</summary>
    public static void ShowBox(string content, Action<EnumButtonClick>? callBack = null, EnumBoxType type = EnumBoxType.OK, int timer = 0)
    {
        if (type == EnumBoxType.Tip)
        {
            ShowBoxCopy(content, timer, waitSeconds: 2);
            return;
        }
        AlertType? alert = type switch
        {
            EnumBoxType.OK => AlertType.Ok,
            EnumBoxType.OKCancel or EnumBoxType.OKCancelAndNoneClose => AlertType.OK_CANCEL,
            EnumBoxType.OKCancelTwo => AlertType.AGREE,
            _ => null,
        };
        if (alert is { } kind)
            NewAlert.ShowTimed(content, kind, callBack, timer);
    }

    /// <summary>A toast: with a timer it counts those seconds, without one it stays for the others.</summary>
    public static void ShowBoxCopy(string content, int timer = 0, double waitSeconds = 1.5)
    {
        if (timer < 1)
            Tips.Show(content, countdownTime: waitSeconds);
        else
            Tips.Show(content, TipsShowTypeEnum.Countdown_Normal, timer);
    }

    public static void ShowRing(Action? onTimeOut = null, double seconds = RingSeconds) => Ring.Show(seconds, _ => onTimeOut?.Invoke());

    public static void DestroyRing() => Ring.Close();
}
