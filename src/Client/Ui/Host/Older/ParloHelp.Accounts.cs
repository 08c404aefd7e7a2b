namespace Mochuan.Client.Ui;

/// <summary>Accounts and payments of a phone.</summary>
public static partial class ParloHelp
{
    public static void OnOpenParloShareText(ParloScene scene, string text) => Host.Call(IHost.Parlo, "ParloShareText", (int)scene, text);

    public static void OnInitGooglePay() => Host.Call(IHost.GooglePay, "getInstance");

    public static void OnInitPaypal() => Host.Call(Paypal, "Init", true);

    public static void OnOpenPaypal(string order, string price, string currency, string itemName) =>
        Host.Call(Paypal, "StartPayPalPayment", order, price, currency, itemName);

    public static void OnOpenKakaoLogin() => Host.Call(Kakao, "loginBykakaoTalk");

    public static void OnOpenKakaoLoginByAccount() => Host.Call(Kakao, "loginBykakaoAccount");

    public static bool IsKakaoTalkLoginAvailable() => Host.Call(Kakao, "isKakaoTalkLoginAvailable") is true;

    public static void UnlinkKakaoTalk() => Host.Call(Kakao, "unlink");

    public static void LineLogin() => Host.Call(Line, "loginByLine");
}
