namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A notice that may come over any screen. There is one at a time: the one that it replaces reports nothing.</summary>
public sealed class GlobalBox : SingletonBase<GlobalBox>
{
    readonly Held<NewAlert> open = new();

    /// <param name="text">What the player has to know.</param>
    /// <param name="callBack">Runs when the notice is closed, by its button or the back key.</param>
    public static void OnShowGameUI(string text, Action? callBack = null)
    {
        Inst.open.Value?.Close();
        var alert = Inst.open.Value = NewAlert.ShowAlert(text, AlertType.Ok, _ => callBack?.Invoke());
        alert.Dismissed = callBack;
    }
}
