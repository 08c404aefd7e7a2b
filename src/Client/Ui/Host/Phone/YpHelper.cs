namespace Mochuan.Client.Ui;

/// <summary>The host's plug-in for YP. Its kit must be told of the user's consent before each login and share.</summary>
public static class YpHelper
{
    const string Plugin = "com.qivwq.mcwq.YPSDK", Kit = "com.halcyra.vauth.Halcyra", YPPackageName = "com.halcyra.mobileyp";

    public enum YpScene
    {
        Session,
        Ypzone,
    }

    static IHost Host => NativeUtilsWrapper.Inst.Host;

    public static bool IsYPInstalled() => NativeUtilsWrapper.IsPhone && Host.Call(IHost.MainActivity, "getPackageInfo", YPPackageName, 0) is not null;

    public static void OnOpenYPLogin() => WithConsent("YPLogin");

    public static void YPLogout() => Host.Call(Plugin, "YPLoginout");

    public static void YpShareUrl(YpScene scene, string title, string summary, string url, string imageUrl, string appName)
    {
        if (scene == YpScene.Ypzone)
            WithConsent("YPShareUrlToYPZONE", title, summary, url, imageUrl);
        else
            WithConsent("YPShareUrlToYP", title, summary, url, imageUrl, appName);
    }

    public static void YpShareImage(YpScene scene, string path)
    {
        if (scene == YpScene.Ypzone)
            WithConsent("YPShareImageToYPZONE", StrUtil.GetStr("墨川少儿围棋"), path);
        else
            WithConsent("YPShareImageToYP", path, "");
    }

    static void WithConsent(string method, params object[] arguments)
    {
        if (NativeUtilsWrapper.IsPhone)
            Host.Call(Kit, "setIsPermissionGranted", true, Host.Call("android.os.Build", "MODEL") is string { Length: > 0 } model ? model : "Unknown");
        Host.Call(Plugin, method, arguments);
    }
}
