namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A toast of three seconds that an event takes away sooner.</summary>
public static class UIToast
{
    public static void Show(string text, eEventType autoDestoryEvent) => Tips.Show(text, countdownTime: 3, eventKey: autoDestoryEvent);
}
