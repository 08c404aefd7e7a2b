namespace Mochuan.Online;

/// <summary>Names and badges as screens show them.</summary>
public sealed partial class User
{
    /// <summary>True while the account has still to register its names.</summary>
    public bool IsRegistered => userName.Length == 0 && englishname.Length == 0;

    /// <summary>The one of the two names that the signed-in user reads.</summary>
    public string nickName => UserInfoHelp.GetUserShowName(country, userName, englishname);

    public string GRADE_UI_DISPLAY => UIHelper.GetGradeString(dan);

    public string FLY_OCCUPATION_UI_DISPLAY => UIHelper.GetFlyCutGradeString(flyCutOccupation);

    /// <summary>The address of the certification badge or, without one, of the membership's; empty when there is neither.</summary>
    public string OCCUPATION_UI_DISPLAY =>
        StringHelper.Either(UserInfoHelp.GetAttestationSprite(occupation, dan, ai, gender, ye6), UserInfoHelp.GetVipIcon(Viptype));

    /// <summary>The address of the certification badge alone; empty without one. The strongest AI has one of its own here.</summary>
    public string AuthenticationSpriteName =>
        IsAI && occupation == 2 && dan >= 110 ? "ui://CommonRes/4doge" : UserInfoHelp.GetAttestationSprite(occupation, dan, ai, gender, ye6);

    public string AuthenticationSpriteNamePlus => UserInfoHelp.AuthenticationSpriteNamePlus(occupation, occupation_additional, ai, gender, ye6);

    public bool IsAI => ai > 0;

    /// <summary>A professional or a champion.</summary>
    public bool IsAccupation => !IsAI && occupation is 1 or 2 or 4;

    /// <summary>The code by which chat, red packets, records and AI know the signed-in user's kind of client.</summary>
    public static int clientType => (CorvinCommon.PlatformInfo.AccountType, (ClientType)CorvinCommon.PlatformInfo.ClientType) switch
    {
        (2, ClientType.IOS or ClientType.Mac) => 2,
        (2, ClientType.Andorid) => 4,
        (1, ClientType.IOS or ClientType.Mac) => 5,
        (1, ClientType.Andorid) => 3,
        _ => 6,
    };
}
