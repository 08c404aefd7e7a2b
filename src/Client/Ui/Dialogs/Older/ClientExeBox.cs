namespace Mochuan.Client.Ui.Dialogs;

/// <summary>A notice of the desktop client. The back key does not close it.</summary>
public static class ClientExeBox
{
    public enum EnumButtonClick
    {
        OK,
        Cancel,
    }

    public static void OnShowGameUI(string info, Action<EnumButtonClick>? callback = null) =>
        NewAlert.ShowAlert(info, AlertType.Ok, _ => callback?.Invoke(EnumButtonClick.OK)).Dismissed = () => OnShowGameUI(info, callback);
}
