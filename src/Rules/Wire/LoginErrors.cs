namespace Mochuan.Rules;

/// <summary>Results of the pages on which users log in and change what belongs to their account.</summary>
public static class LoginErrors
{
    public const int CodeIsSent = 130017;
    public const int CodesTooOften = 130018;
    public const int WrongCode = 130019;
    public const int UnknownKindOfLogin = 111221;
    public const int InvalidToken = 111222;
    public const int WrongPassword = 111231;
    public const int NoDevice = 111234;
    public const int PhoneWithoutAccount = 111235;
    public const int OnOtherDevice = 111238;

    /// <summary>The service asks for a proof by phone.</summary>
    public const int SafeLoginNeeded = 111250;

    /// <summary>The reply brings its own text.</summary>
    public const int ServerText = 111254;

    /// <summary>The request must name one of the accounts that the reply lists.</summary>
    public const int SeveralAccounts = 111260;

    // Why a nickname is refused

    public const int NicknameForbidden = 104112;
    public const int NicknameTaken = 111226;
    public const int NicknameTooLong = 111227;
    public const int NicknameCharacters = 111228;
    public const int NicknameTooShort = 111246;
}
