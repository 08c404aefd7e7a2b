namespace Mochuan.Client.Login;

/// <summary>What the service may ask of the user on the way in.</summary>
public sealed partial class QLoginView
{
    /// <summary>A login on another device has ended the token: the user logs in as the last time.</summary>
    public void AskToLogInAgain(LoginType type)
    {
        LoginCommonHelp.LoginTip(StrUtil.GetStr("一键登录已过期，请手动重新登录"));
        SetChangeLoginCtrl(type switch
        {
            LoginType.LoginBySMSCode => LoginPage.Phone,
            LoginType.LoginByEmail => LoginPage.Email,
            _ => LoginPage.Account,
        });
    }

    /// <summary>The service wants a proof by phone before it lets the account in.</summary>
    public void ShowSafeLogin()
    {
        SetChangeLoginCtrl(LoginPage.Phone);
        (phone.Text, code.Text) = ("", "");
    }

    public void SetIsLanguageSelectCtrl(int isOffered) => Root.Pages("IsLanguageSelect").Page = isOffered;
}
