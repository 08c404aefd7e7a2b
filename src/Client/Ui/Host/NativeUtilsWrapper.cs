namespace Mochuan.Client.Ui;

/// <summary>What the client asks of the platform that it runs on.</summary>
public sealed partial class NativeUtilsWrapper : SingletonBase<NativeUtilsWrapper>
{
    /// <summary>States of a permission; any other means that it was refused.</summary>
    public const int Granted = 0, NeverAsked = -1;

    public IHost Host { get; set; } = new DesktopHost();

    public static bool IsPhone => Activity("IsPhone") is true;

    public static bool HasAdverts => Activity("HasAD") is true;

    public static int CheckCameraPremission() => Activity("CheckCameraPremission") as int? ?? NeverAsked;

    public static int CheckExternalStoragePremission() => Activity("CheckExternalStoragePremission") as int? ?? NeverAsked;

    /// <summary>The decision comes on the bus, with the request's code.</summary>
    public static void GetCameraPremissionGrant(int requestCode) => Activity("GetCameraPremission", requestCode);

    public static void GetExternalStoragePremission(int requestCode) => Activity("GetExternalStoragePremission", requestCode);

    public static bool CheckNotificationPremission() => Inst.Host.Call(IHost.PermissionTool, "IsNotificationEnabled") is true;

    public static void RequestNotificationPermission() => Inst.Host.Call(IHost.PermissionTool, "RequestNotificationPermission");

    public static void OpenAppSettings() => Inst.Host.Call(IHost.PermissionTool, "OpenAppSettings");

    public static void ShowAppPrivicySettingPanel() => Inst.Host.Call(IHost.PermissionTool, "goToSetting");

    /// <summary>The host answers with one of the two callbacks: the picture's path, or that the player cancelled.</summary>
    public static void OpenPhotoPicker(string pickedMethod, string cancelMethod) => Activity("OpenPhotoPicker", pickedMethod, cancelMethod);

    /// <summary>The result comes on the bus.</summary>
    public static void OpenCloudFaceService(string faceId, string orderNo, string nonce, string userId, string sign, string appId) =>
        Activity("openCloudFaceService", faceId, orderNo, appId, nonce, userId, sign);

    /// <summary>False on a platform without sign in with Apple. The answer comes to "OnAppleAuthorization".</summary>
    public static bool RequestAppleAuthorization(string state, string nonce) => Activity("RequestAppleAuthorization", state, nonce) is true;

    /// <summary>False when the host cannot take the package.</summary>
    public static bool InstallApp(string path) => Activity("InstallApp", path) is true;

    public static void SetDeviceVibrator(int milliseconds) => Activity("SetDeviceVibrator", milliseconds);

    public static void InitAdvertise(string appId) => Activity("InitAD", appId, CommonTool.GetDeviceID());

    public static void ShowUniSplashAD(string appId) => Activity("ShowSplashAD", appId);

    public static void ShowRewardVideoAD(string rewardPosId) => Activity("ShowRewardAD", rewardPosId);

    public static void CopyToClipBoard(string text)
    {
        Activity("CopyToClipBoard", text);
        Tips.Show(StrUtil.GetStr("已复制"));
    }

    /// <summary>Opens a web address in the player's browser. Where there is none, it can be copied.</summary>
    public static void OpenURLWithExteralExplore(string url)
    {
        if (Activity("OpenBrowser", url) is true || !UtilityTools.IsWebAddress(url))
            return;
        NewAlert.Confirm(StrUtil.GetStr("没有找到浏览器，可以复制网址"), () => CopyToClipBoard(url), OkBtnText: StrUtil.GetStr("复制"));
    }

    static object? Activity(string method, params object[] arguments) => Inst.Host.Call(IHost.MainActivity, method, arguments);
}
