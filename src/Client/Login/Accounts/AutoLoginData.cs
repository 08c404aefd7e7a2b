namespace Mochuan.Client.Login;

/// <summary>An account that has logged in on this device, with the token that lets it in again.</summary>
public sealed record AutoLoginData
{
    /// <summary>Its place in the store, from 1; 0 until it is stored.</summary>
    public int AutoLoginID { get; init; }

    /// <summary>A record of <see cref="LoginType.LoginBySMSCode"/> stands for a phone number with several accounts.</summary>
    public LoginType AutoLoginType { get; init; }

    public string AutoLoginUid { get; init; } = "";

    /// <summary>The user name, or the phone number of such a record.</summary>
    public string AutoLoginNickName { get; init; } = "";

    public string AutoLoginEnglishname { get; init; } = "";

    public string AutoLoginToken { get; init; } = "";

    /// <summary>The device that the token was given to.</summary>
    public string AutoLoginDeviceID { get; init; } = "";

    /// <summary>Address of the avatar.</summary>
    public string AutoUrl { get; init; } = "";

    public DateTime AutoLastTime { get; init; }

    /// <summary>The phone number behind which this account is listed; such an account has no entry of its own.</summary>
    public string AutoPhone { get; init; } = "";

    public bool IsSub { get; init; }

    /// <summary>Whether this record stands for the phone number that an account is listed behind.</summary>
    public bool IsPhoneOf(AutoLoginData account) =>
        AutoLoginType == LoginType.LoginBySMSCode && account.IsSub && account.AutoPhone == AutoLoginNickName;
}
