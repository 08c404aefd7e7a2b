namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The alert that sends the player to the system's settings. Its texts come translated.</summary>
public static class AlertWithTitle
{
    public static void ShowAlert(string content, string title, Action<BaseBox.EnumButtonClick>? callBack = null, string OkBtnText = "去设置") =>
        NewAlert.ShowAlert(content, callBack: callBack, OkBtnText: OkBtnText, title: title);
}
