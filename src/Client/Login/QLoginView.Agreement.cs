namespace Mochuan.Client.Login;

/// <summary>The agreement box, which must be ticked to log in, and its links.</summary>
public sealed partial class QLoginView
{
    void BindAgreement(Template root)
    {
        agreement = root.Child<CheckBox>("CheckButton");
        agreement.IsChecked = World.Preferences.GetInt(HasReadAgreement) == 1;
        var text = root.Child<RichText>("UserNeedToKnowText");
        text.Markup = StrUtil.GetStr("我已阅读并同意[url=AgreementButton]《用户协议》[/url][url=PrivacyButton]《隐私政策》[/url]\n及[url=ShareAboutButton]《第三方信息共享清单》[/url]");
        text.LinkTapped += LoginCommonHelp.OpenAgreement;
        // With the tick set, Enter logs in.
        agreement.IsCheckedChanged += (_, _) =>
        {
            if (agreement.IsChecked == true)
                login.Focus();
        };
    }

    /// <summary>Remembers the tick, so that the next start shows it.</summary>
    bool CheckReadAgreement()
    {
        if (agreement.IsChecked == true)
        {
            World.Preferences.SetInt(HasReadAgreement, 1);
            return true;
        }
        LoginCommonHelp.LoginTip(StrUtil.GetStr("请阅读并勾选下方的协议"));
        agreement.Focus(NavigationMethod.Tab);
        return false;
    }
}
