namespace Mochuan.Client.Ui;

/// <summary>Asks a phone about a permission by the system's name for it, such as "android.permission.CAMERA".</summary>
public static class PermissionHelper
{
    static IHost Host => NativeUtilsWrapper.Inst.Host;

    /// <summary>The host answers with one of the two methods.</summary>
    public static bool GetRecordPermission(string permission, string receiver, string grantedMethod, int requestCode, string rejectedMethod) =>
        Host.Call(IHost.PermissionTool, "GetRecordPermission", permission, receiver, grantedMethod, requestCode, rejectedMethod) is true;

    public static bool GetRecord(string permission) => Host.Call(IHost.PermissionTool, "GetRecord", permission) is true;

    public static bool GetRecordStat(string permission) => Host.Call(IHost.PermissionTool, "GetRecordStat", permission) is true;

    public static void GetRecordPower(string permission) => Host.Call(IHost.PermissionTool, "GetRecordPower", permission);
}
