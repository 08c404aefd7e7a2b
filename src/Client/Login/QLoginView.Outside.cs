namespace Mochuan.Client.Login;

/// <summary>The logins through outside accounts: by the host's plug-ins on a phone, by their web pages elsewhere.</summary>
public sealed partial class QLoginView
{
    void BindOutsideAccounts(Template root)
    {
        Object.Add<SampleWebView>();
        var isPhone = NativeUtilsWrapper.IsPhone;
        var hasHomeAccounts = !UtilityTools.IsGooglePlayChannel && (isPhone || SampleWebView.IsOffered);
        Offer("Google", isPhone && UtilityTools.IsGooglePlayChannel, ParloHelp.OnOpenGoogleLogin);
        Offer("Parlo", hasHomeAccounts, isPhone ? OnTovikLoginBtn : () => ShowPage(LoginType.LoginByTovik));
        Offer("YP", hasHomeAccounts, isPhone ? YpHelper.OnOpenYPLogin : () => ShowPage(LoginType.LoginByYP));

        void ShowPage(LoginType type) => Msgs.Inst.Fire(eEventType.MAC_LOGIN_ACCOUNT, type);

        void Offer(string name, bool isOffered, Action begin)
        {
            root.Child<Button>(name).IsVisible = isOffered;
            root.OnClick(name, () => LogIn(() =>
            {
                // The user may never come back from there.
                SetLoding(false);
                begin();
            }));
        }
    }

    static void OnTovikLoginBtn()
    {
        if (ParloHelp.IsInstallParlo())
            ParloHelp.OnOpenParloLogin();
        else
            NewAlert.ShowAlert(StrUtil.GetStr("飞笺未安装！"), AlertType.Ok);
    }
}
