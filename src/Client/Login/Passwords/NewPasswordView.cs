namespace Mochuan.Client.Login;

/// <summary>Takes a new password, and a verification code.</summary>
public abstract class NewPasswordView : FGUIWindowBaseView
{
    const int ShortestPassword = 6, LongestPassword = 15;

    TextBox password = null!, repeated = null!;
    Button save = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Login/NewPassword";

    protected CodeFields Codes { get; private set; } = null!;

    /// <summary>The password has to be typed a second time.</summary>
    protected virtual bool AsksTwice => false;

    protected virtual string WrongLength => "新密码需要6-15位";

    /// <summary>Sends the password; false when it was not taken.</summary>
    protected abstract Task<bool> Save(string newPassword);

    protected override void Bind(Template root)
    {
        Codes = Object.Add(new CodeFields(root.Child<Template>("Codes")));
        password = root.Child<TextBox>("NewPassWord");
        repeated = root.Child<TextBox>("Password2");
        repeated.IsVisible = AsksTwice;
        save = root.Child<Button>("SaveLoginButton");
        Codes.Changed += ShowState;
        password.TextChanged += (_, _) => ShowState();
        Codes.Entered += () => password.Focus();
        password.OnEnter(AsksTwice ? () => repeated.Focus() : Send);
        repeated.OnEnter(Send);
        ShowState();
        root.OnClick("SaveLoginButton", Send);
        root.OnClick("Back", Back);
    }

    protected void ShowState() => save.IsEnabled = Codes.IsFilled && !string.IsNullOrEmpty(password.Text);

    async void Send()
    {
        if (!save.IsEnabled)
            return;
        var text = password.Text?.Trim() ?? "";
        if (text.Length is < ShortestPassword or > LongestPassword)
        {
            LoginCommonHelp.LoginTip(StrUtil.GetStr(WrongLength));
            return;
        }
        if (AsksTwice && text != repeated.Text?.Trim())
        {
            LoginCommonHelp.LoginTip(StrUtil.GetStr("两次密码不一致"));
            return;
        }
        save.IsEnabled = false;
        if (await Save(text))
            Close();
        else
            ShowState();
    }
}
