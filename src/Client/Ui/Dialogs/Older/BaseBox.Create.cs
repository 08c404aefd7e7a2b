namespace Mochuan.Client.Ui.Dialogs;

public static partial class BaseBox
{
    /// <summary>Opens a box with one button; null while another box is open.</summary>
    /// <param name="isTrue">The busy ring stays.</param>
    public static NewAlert? CreateBox(string content, Action<EnumButtonClick>? callBack = null, bool isTrue = false)
    {
        if (!isTrue)
            Destroy();
        return WindowManger.Inst.Find<NewAlert>() is null ? NewAlert.ShowAlert(content, AlertType.Ok, callBack) : null;
    }
}
