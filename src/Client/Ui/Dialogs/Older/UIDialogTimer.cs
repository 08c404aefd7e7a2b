namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A notice that counts the seconds until an answer is due, and goes when the event brings it.</summary>
public static class UIDialogTimer
{
    public static void Show(eEventType eventKey, string frontStr, double targetTimeLen) =>
        Tips.Show(frontStr, TipsShowTypeEnum.Countdown_Normal, targetTimeLen, eventKey: eventKey);
}
