namespace Mochuan.Client.Login;

/// <summary>Asks for consent to the user agreement and the privacy policy. A phone must have it before any server is contacted.</summary>
public sealed class StandShowView(Action<bool> answered) : FGUIWindowBaseView
{
    const string HasAgreed = "StandShowScene";

    protected override string TemplateAddress => "ui://Login/UserAgreement";

    /// <summary>Goes on at once where no consent is due; a refusal quits.</summary>
    public static void AfterConsent(Action goOn, Action quit)
    {
        if (!NativeUtilsWrapper.IsPhone || World.Current.Preferences.GetInt(HasAgreed) == 1)
        {
            goOn();
            return;
        }
        AppUIManager.Inst.OpenFGUIByWindow(new StandShowView(agrees =>
        {
            if (!agrees)
            {
                quit();
                return;
            }
            World.Current.Preferences.SetInt(HasAgreed, 1);
            NativeUtilsWrapper.RequestNotificationPermission();
            goOn();
        }));
    }

    public override void Back() => NewAlert.Confirm(StrUtil.GetStr("确定要退出应用？"), () => Answer(agrees: false));

    protected override void Bind(Template root)
    {
        var content = root.Child<RichText>("Content");
        content.Markup = StrUtil.GetStr("请阅读[url=Agreement]《用户协议》[/url]和[url=Privacy]《隐私政策》[/url]。\n同意后才会连接服务器；\n不同意将退出应用。");
        content.LinkTapped += target => LoginCommonHelp.OpenAgreement(target + "Button");
        root.OnClick("OkButton", () => Answer(agrees: true));
        root.OnClick("NoButton", () => Answer(agrees: false));
    }

    void Answer(bool agrees)
    {
        Close();
        answered(agrees);
    }
}
