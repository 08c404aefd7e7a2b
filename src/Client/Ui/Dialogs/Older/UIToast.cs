namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A toast of three seconds that an event takes away sooner.</summary>
public sealed class UIToast : SingletonBase<UIToast>
{
    string latest = "";

    public static void Show(string text, eEventType autoDestoryEvent) => Tips.Show(Inst.latest = text, countdownTime: 3, eventKey: autoDestoryEvent);

    public static void CloseUIToast() => Tips.Inst.Close(Inst.latest);
}
