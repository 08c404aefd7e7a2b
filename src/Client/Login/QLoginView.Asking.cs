namespace Mochuan.Client.Login;

/// <summary>What the service may ask of the user on the way in.</summary>
public sealed partial class QLoginView
{
    /// <summary>A login on another device has ended the token: the user logs in as the last time.</summary>
    public void AskToLogInAgain(LoginType type) =>
        NewAlert.Confirm(StrUtil.GetStr("一键登录已过期，请手动重新登录"), () =>
        {
            userName.Text = oneClick.CurrentUser?.AutoLoginNickName ?? userName.Text;
            SetChangeLoginCtrl(type switch
            {
                LoginType.LoginBySMSCode => LoginPage.Phone,
                LoginType.LoginByEmail => LoginPage.Email,
                _ => LoginPage.Account,
            });
        }, OkBtnText: StrUtil.GetStr("重新登录"));

    /// <summary>The service wants a proof by phone before it lets the account in.</summary>
    public void ShowSafeLogin() =>
        NewAlert.Confirm(StrUtil.GetStr("为了账号安全，请用手机验证码登录"), () =>
        {
            codes.PhoneNumber = "";
            SetChangeLoginCtrl(LoginPage.Phone);
        });

    /// <summary>The service says whether the choice of a language is offered.</summary>
    public void SetIsLanguageSelectCtrl(int isOffered) => Root.Pages("IsLanguageSelect").Page = isOffered;
}
