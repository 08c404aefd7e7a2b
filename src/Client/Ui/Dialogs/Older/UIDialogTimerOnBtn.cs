using Avalonia.Controls;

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
    protected override string TemplateAddress => "ui://Alert/DialogTimer";

    public static void CloseDialog() => WindowManger.Inst.Find<UIDialogTimerOnBtn>()?.Close();

    protected override void Bind(Template root)
    {
        var (count, left) = (root.Child<TextBlock>("TimerText"), targetTimeLen);
        count.Text = $"{left}";
        Repeat(1, 1, () => count.Text = $"{Math.Max(0, --left)}");
        Delay(timer, () => Answer(UIDialog.ClickType.CANCEL));
        root.Child<TextBlock>("TipText").Text = text;
        root.OnClick("ConfirmBtn", () => Answer(UIDialog.ClickType.OK));
        root.OnClick("CancelBtn", () => Answer(UIDialog.ClickType.CANCEL));
        this.Listen(eventKey, _ => Answer(UIDialog.ClickType.CLOSE));
        this.Listen(eEventType.UIDialogTimer_Close, _ => Answer(UIDialog.ClickType.CLOSE));
    }

    void Answer(UIDialog.ClickType answer)
    {
        Close();
        callBack?.Invoke(answer);
    }
}
