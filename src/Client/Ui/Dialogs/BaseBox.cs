namespace Mochuan.Client.Ui.Dialogs;

/// <summary>What alerts and rings report.</summary>
public static class BaseBox
{
    public enum EnumButtonClick
    {
        OK = 0,
        Cancel = 1,
    }
}
