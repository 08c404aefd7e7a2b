namespace Mochuan.Client.Login;

/// <summary>Deletes the account in three steps: a proof, the notes, a reason. An account without a phone number is proven by its password.</summary>
public sealed class LogOutView : FGUIWindowBaseView
{
    const int Proof = 0, Notes = 1, Reasons = 2;
    const int OtherReason = 2;

    Pages step = null!;
    CodeFields codes = null!;
    Button AuthOkButton = null!, PasswordOkButton = null!;
    TextBox password = null!;
    TextBox ownReason = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Login/LogOut";

    string Password => password.Text?.Trim() ?? "";

    /// <summary>A guest has nothing to prove, but one click too many must not cost him his account or a game.</summary>
    public static void Begin()
    {
        if (PlayerLoginDataMgr.Inst.LoginType != LoginType.LoginByGuest)
            AppUIManager.Inst.OpenFGUIByWindow(new LogOutView());
        else if (SceneMgr.Inst.IsPlaying)
            AppRoot.AskToLeaveGame(AskGuest);
        else
            AskGuest();

        static void AskGuest() =>
            NewAlert.Confirm(StrUtil.GetStr("确定注销账号吗？账号会立即退出，15天内再次登录，注销即告取消。"), MainSvrAdapterService.Inst.LogOffCurrentAccount)
                .DefaultToCancel();
    }

    public override void Back()
    {
        if (step.Page == Proof)
            Close();
        else
            step.Page--;
    }

    protected override void Bind(Template root)
    {
        step = root.Pages("step");
        root.OnClick("Back", Back);
        BindPassword(root);
        BindProof(root);

        var isRead = root.Child<CheckBox>("ImpCheckButton");
        isRead.IsCheckedChanged += (_, _) => root.Child<Button>("ImpOkButton").IsEnabled = isRead.IsChecked == true;
        root.OnClick("ImpOkButton", () => step.Page = Reasons);
        root.OnClick("ImpPrivacyButton", () => UNIWebView.OpenUrl(GameUrlConfigManager.Inst.LogOutImpPrivacyUrl));

        ownReason = root.Child<TextBox>("LogReason3Text");
        _ = new Choice(root.Child<StackPanel>("ReasonList"), reason =>
        {
            ownReason.IsVisible = reason == OtherReason;
            root.Child<Button>("LoginOutButton").IsEnabled = true;
        });
        root.OnClick("LoginOutButton", Delete);
    }

    void BindProof(Template root)
    {
        codes = Object.Add(new CodeFields(root.Child<Template>("Codes")));
        AuthOkButton = root.Child<Button>("AuthOkButton");
        codes.Changed += () => AuthOkButton.IsEnabled = codes.IsFilled;
        codes.Entered += Prove;
        root.OnClick("AuthOkButton", Prove);
        root.OnClick("AuthHelpButton", () => NewAlert.ShowAlert(
            StrUtil.GetStr("注销前需要验证账号绑定的手机号。号码已停用或收不到验证码时，请在“帮助与反馈”里联系网管。"), AlertType.Ok));
    }

    void BindPassword(Template root)
    {
        var proof = root.Child<StackPanel>("ByPassword");
        proof.IsVisible = CorvinCommon.Inst.Phone.Length == 0;
        password = root.Child<TextBox>("Password");
        PasswordOkButton = root.Child<Button>("PasswordOkButton");
        password.TextChanged += (_, _) => PasswordOkButton.IsEnabled = Password.Length > 0;
        password.OnEnter(ProvePassword);
        password.Loaded += (_, _) => password.Focus();
        root.OnClick("PasswordOkButton", ProvePassword);
        root.OnClick("BindButton", () => AppUIManager.Inst.OpenFGUIByWindow(new BindingPhoneView(() => proof.IsVisible = false)));
    }

    void Prove() => Prove(AuthOkButton, () => QLoginController.Inst.ProvePhone(codes.Region, codes.PhoneNumber, codes.Code));

    void ProvePassword() => Prove(PasswordOkButton, () => QLoginController.Inst.ProvePassword(Password));

    async void Prove(Button next, Func<Task<bool>> ask)
    {
        if (!next.IsEnabled)
            return;
        next.IsEnabled = false;
        var isProven = await ask().For(this);
        next.IsEnabled = true;
        if (isProven)
            step.Page = Notes;
    }

    void Delete()
    {
        if (ownReason.IsVisible && string.IsNullOrWhiteSpace(ownReason.Text))
            LoginCommonHelp.LoginTip(StrUtil.GetStr("请输入原因"));
        else
            MainSvrAdapterService.Inst.LogOffCurrentAccount();
    }
}
