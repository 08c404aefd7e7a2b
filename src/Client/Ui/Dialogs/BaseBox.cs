namespace Mochuan.Client.Ui.Dialogs;

/// <summary>What alerts and rings report, and the way to take a ring away again.</summary>
public static class BaseBox
{
    public enum EnumButtonClick
    {
        OK = 0,
        Cancel = 1,
    }

    public enum EnumBoxType
    {
        OK = 0,
        OKCancel = 1,
        OKCancelTwo = 2,
        OKCancelAndNoneClose = 3,
        Tip = 4,
    }

    /// <summary>Closes the busy ring; alerts and toasts stay.</summary>
    public static void Destroy() => Ring.Hide();
}
