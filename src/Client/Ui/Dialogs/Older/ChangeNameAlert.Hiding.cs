namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Closed from elsewhere.</summary>
public sealed partial class ChangeNameAlert
{
    public static void Hide() => WindowManger.Inst.Find<ChangeNameAlert>()?.Close();
}
