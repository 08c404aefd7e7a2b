namespace Mochuan.Client.Ui;

/// <summary>What a phone shows and plays itself.</summary>
public sealed partial class NativeUtilsWrapper
{
    public static void ShowTotast(bool isLong, string text) => Activity("ShowTotast", isLong, text);

    public static void ShowLongToast(int length, string text) => Activity("ShowLongToast", length, text);

    public static void HideTotast() => Activity("HideTotast");

    public static void ShowAlertDialog(string text) => Activity("ShowAlertDialog", text);

    public static void SetAndroidVolume() => Activity("SetAndroidVolume");

    public static void LoadAdvertise(string placementId) => Activity("LoadAD", placementId);

    /// <summary>The number on the launcher's icon.</summary>
    public static void ClearAndSetBadge(int count) => Inst.Host.Call(BadgeManager, "SetBadge", count);
}
