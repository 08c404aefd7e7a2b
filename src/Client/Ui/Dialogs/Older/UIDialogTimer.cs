namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A notice that counts the seconds until an answer is due, and goes when the event brings it.</summary>
public static class UIDialogTimer
{
    public static void Show(eEventType eventKey, string frontStr, double targetTimeLen) =>
        Tips.Show(frontStr, TipsShowTypeEnum.Countdown_Normal, targetTimeLen, eventKey: eventKey);

    /// <summary>The same as a busy ring, which stays for the seconds of the timer at most.</summary>
    public static void WaitRing(eEventType eventKey, double targetTimeLen, double timer)
    {
        var ring = new Ring(targetTimeLen, null);
        AppUIManager.Inst.OpenFGUIByWindow(ring);
        ring.Delay(timer, ring.Back);
        ring.Listen(eventKey, _ => ring.Back());
        ring.Listen(eEventType.UIDialogTimer_Close, _ => ring.Back());
    }
}
