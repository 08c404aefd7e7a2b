namespace Mochuan.Client.Ui;

/// <summary>Permissions that the client does not ask for.</summary>
public sealed partial class NativeUtilsWrapper
{
    public static int HasPremissionGrant() => Activity("CheckPremissionGrant") as int? ?? NeverAsked;

    public static void GetRecordAudioPremissionGrant() => Activity("GetRecordAudioPremission");

    public static void GetEssisonalPremissionGrant() => Activity("GetPremission");

    public static void GetInstallPackagePremissionGrant() => Activity("GetInsatllPackagePremission");

    public static void GetPremissionGrant(string permission, int value) => Activity("GetZUradPremissionGrant", permission, value);

    public static int CheckRecordAudioPremission() => Activity("CheckRecordAudioPremission") as int? ?? NeverAsked;

    public static void GetCameraPremissionWithAlertDialog(int requestCode) => Activity("GetCameraPremissionWithAlertDialog", requestCode);

    public static void GetExternalStoragePremissionWithAlertDialog() => Activity("GetExternalStoragePremissionWithAlertDialog");
}
