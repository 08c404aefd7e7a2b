namespace Mochuan.Client.Ui.Dialogs;

/// <summary>What alerts, rings and the older boxes have in common.</summary>
public static partial class BaseBox
{
    public enum EnumBoxType
    {
        OK = 0,
        OKCancel = 1,
        OKCancelTwo = 2,
        OKCancelAndNoneClose = 3,
        Tip = 4,

        // These show nothing.
        Ring = 5,
        BoxRing = 6,
        IKnow = 7,
        TwoChoices = 8,
    }

    public enum EnumButtonClick
    {
        OK = 0,
        Cancel = 1,
        Close = 2,
        AnotherChioce = 3,
        Qiv = 4,
        Error = 5,
    }

    /// <summary>Takes the busy ring away; alerts and toasts stay.</summary>
    public static void Destroy() => Ring.Close();
}
