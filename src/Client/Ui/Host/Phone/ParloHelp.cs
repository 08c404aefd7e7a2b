namespace Mochuan.Client.Ui;

/// <summary>The host's plug-ins for Parlo, Google, PayPal, Kakao and Line. Logins and payments answer through <see cref="HostCallbacks"/>.</summary>
public static partial class ParloHelp
{
    const string Google = "com.qivwq.mcwq.google.GoogleLogin", Paypal = "com.qivwq.mcwq.Paypal.PayPalCheck";
    const string Kakao = "com.qivwq.mcwq.Kakao.KakaoLogin", Line = "com.qivwq.mcwq.Line.LineLogin";

    public enum ParloScene
    {
        Session,
        Timeline,
        Favorite,
    }

    public enum MiniProgramType
    {
        MiniProgramTypeRelease,
        MiniProgramTypeTest,
        MiniProgramTypePreview,
    }

    static IHost Host => NativeUtilsWrapper.Inst.Host;

    public static bool IsInstallParlo() => Host.Call(IHost.Parlo, "IsInstallParlo") is true;

    public static void OnOpenParloLogin() => Host.Call(IHost.Parlo, "ParloLogin");

    public static void OnOpenParloGetOpenId(string code) => Host.Call(IHost.Parlo, "ParloGetOpenId", code);

    public static void OnOpenParloLoginOut() => Host.Call(IHost.Parlo, "ParloLoginOut");

    public static void OnOpenParloPay(string appId, string partnerId, string prepayId, string package, string nonce, string timeStamp, string sign) =>
        Host.Call(IHost.Parlo, "ParloPay", appId, partnerId, prepayId, package, nonce, timeStamp, sign);

    public static void OnOpenParloPayContract(string preEntrustId) => Host.Call(IHost.Parlo, "ParloPayContract", preEntrustId);

    public static void OpenParloMiniProgram(string userName, string path, MiniProgramType type) =>
        Host.Call(IHost.Parlo, "OpenParloMiniProgram", userName, path, (int)type);

    public static void OnOpenParloShareImage(ParloScene scene, byte[] image, byte[] thumbnail) =>
        Host.Call(IHost.Parlo, "ParloShareImage", (int)scene, image, thumbnail);

    public static void OnOpenParloShareImageByPath(ParloScene scene, string path, byte[] thumbnail) =>
        Host.Call(IHost.Parlo, "ParloShareImageByPath", (int)scene, path, thumbnail);

    public static void OnOpenParloShareUrl(ParloScene scene, string url, string title, string description, byte[] thumbnail) =>
        Host.Call(IHost.Parlo, "ParloShareUrl", (int)scene, url, title, description, thumbnail);

    public static void OnOpenGoogleLogin() => Host.Call(Google, "googleLogin");

    public static void OnOpenGooglePay(string orderId, string productId) => Host.Call(IHost.GooglePay, "pay", orderId, productId);
}
