namespace Mochuan.Online;

/// <summary>The ways to log in.</summary>
public enum LoginType
{
    LoginByPC = 0,
    LoginByTovik = 1,
    LoginByYP = 2,
    LoginByGuest = 3,
    LoginByAccount = 4,
    LoginBySMSCode = 5,
    LoginByEmail = 6,
    LoginByGoogle = 11,
    LoginByApple = 12,
    LoginByKakao = 14,
    LoginByLine = 15,
}
