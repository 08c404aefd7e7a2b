namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The busy ring, by another name.</summary>
public static partial class MessageBox
{
    const double RingSeconds = 5;

    public static void ShowRing(Action? onTimeOut = null, double seconds = RingSeconds) => Ring.Show(seconds, _ => onTimeOut?.Invoke());

    public static void DestroyRing() => Ring.Close();
}
