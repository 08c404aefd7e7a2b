namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A question that counts seconds and, unlike an alert, answers "cancel" itself when its time is up.</summary>
/// <param name="text">The question.</param>
/// <param name="eventKey">Closes it.</param>
/// <param name="targetTimeLen">Where the count begins.</param>
/// <param name="timer">The seconds that it stays.</param>
/// <param name="callBack">The back key reports nothing.</param>
public sealed class UIDialogTimerOnBtn(string text, eEventType eventKey, int targetTimeLen, double timer, Action<UIDialog.ClickType>? callBack = null)
    : FGUIWindowBaseView
{
    public enum DialogType
    {
        OKCANCEL,
        OK,
        OKCANCELTIMER,
        Ring,
        Tip,
        YESNO,
        YESNOTIMER,
        YESNOSTOPTIMER,
    }

    protected override string TemplateAddress => "ui://Alert/DialogTimer";

    /// <summary>Only the ring is this window. The other kinds are alerts or a toast, and leave an open alert alone.</summary>
    public static void Show(eEventType eventKey, string frontStr, int targetTimeLen, int timer, DialogType type, Action<UIDialog.ClickType>? dele = null)
    {
        if (type == DialogType.Ring)
            AppUIManager.Inst.OpenFGUIByWindow(new UIDialogTimerOnBtn(frontStr, eventKey, targetTimeLen, timer, dele));
        else if (type == DialogType.Tip)
            UIDialog.Show(frontStr, UIDialog.UIDialogType.Tip, timer: timer);
        else
            NewAlert.ShowTimed(frontStr, AlertOf(type, timer), UIDialog.Adapter(dele), timer);
    }

    public static void CloseDialog() => WindowManger.Inst.Find<UIDialogTimerOnBtn>()?.Close();

    protected override void Bind(Template root)
    {
        var (count, left) = (root.Child<TextBlock>("TimerText"), targetTimeLen);
        count.Text = $"{left}";
        Repeat(1, 1, () => count.Text = $"{Math.Max(0, --left)}");
        Delay(timer, () => Answer(UIDialog.ClickType.CANCEL));
        root.Say("TipText", text);
        root.OnClick("ConfirmBtn", () => Answer(UIDialog.ClickType.OK));
        root.OnClick("CancelBtn", () => Answer(UIDialog.ClickType.CANCEL));
        this.Listen(eventKey, _ => Answer(UIDialog.ClickType.CLOSE));
        this.Listen(eEventType.UIDialogTimer_Close, _ => Answer(UIDialog.ClickType.CLOSE));
    }

    static AlertType AlertOf(DialogType type, int timer) => type switch
    {
        DialogType.OK => AlertType.Ok,
        DialogType.YESNO => AlertType.AGREE,
        DialogType.YESNOTIMER or DialogType.YESNOSTOPTIMER when timer >= 1 => AlertType.AGREE,
        _ => AlertType.OK_CANCEL,
    };

    void Answer(UIDialog.ClickType answer)
    {
        Close();
        callBack?.Invoke(answer);
    }
}
