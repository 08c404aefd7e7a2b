namespace Mochuan.Client.Ui;

/// <summary>What only a phone answers.</summary>
public sealed partial class NativeUtilsWrapper
{
    /// <summary>The name that the app markets know this client by.</summary>
    public const string AppId = "com.qivwq.mcwq";

    const string BadgeManager = "com.qivwq.mcwq.uikit.BadgeManager";
    const int LastSdkWithoutPhotoPicker = 32;

    public enum CameraOrGallery
    {
        Cammera,
        Gallery,
    }

    public static bool UseAndroidPhotoPicker => Inst.Host.Call("android.os.Build$VERSION", "SDK_INT") is > LastSdkWithoutPhotoPicker;

    public static void OpenNativeCameraView(CameraOrGallery kind, string receiver, string method, string path, int resolution, int maxKB, bool isSquare)
    {
        if (kind == CameraOrGallery.Cammera)
            Activity("_OpenCamera", receiver, method, path, resolution, maxKB);
        else
            Activity("_OpenGallery", receiver, method, path, resolution, maxKB, isSquare ? 1 : 0);
    }

    public static void SaveImageToGallery(string path, int resolution, int maxKB) =>
        Activity("_SaveImageToGallery", path, Path.GetFileName(path), resolution, maxKB);

    /// <summary>From 0 to 255; null where the screen cannot be dimmed.</summary>
    public static int? TryGetBrightness() => Inst.Host.Call("android.provider.Settings$System", "getInt", "screen_brightness") as int?;

    public static void SetActivityBrightness(int brightness) => Activity("setAppScreenBrightness", brightness);

    public static void LaunchAndroidAppStore(string market, string webUrl) => Activity("LaunchAndroidAppStore", AppId, market, webUrl);

    public static void LaunchAndroidAppStoreDetial(string market, string page) => Activity("LaunchAndroidAppStoreDetial", AppId, market, page);

    public static void LaunchCommonAndroidAppStoreDetial(string market, string page) =>
        Activity("LaunchCommonAndroidAppStoreDetial", AppId, market, page);
}
