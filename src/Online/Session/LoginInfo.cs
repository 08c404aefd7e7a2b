namespace Mochuan.Online;

/// <summary>What a login through an outside account brought along.</summary>
public sealed class LoginInfo
{
    public string OpenId { get; set; } = "";

    public string OpenKey { get; set; } = "";

    /// <summary>1 Parlo, 2 YP, 11 Google, 12 Apple, 14 Kakao, 15 Line.</summary>
    public int AccountType { get; set; } = 2;

    public int ClientType { get; set; } = (int)Mochuan.Online.ClientType.Andorid;

    public string Pf { get; set; } = "";

    public string PfKey { get; set; } = "";

    public string pay_token { get; set; } = "";

    public string accessToken { get; set; } = "";

    public string idToken { get; set; } = "";
}
