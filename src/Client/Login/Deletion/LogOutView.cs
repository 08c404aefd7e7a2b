using Avalonia.Controls;

namespace Mochuan.Client.Login;

/// <summary>Deletes the account in three steps: proof of the phone number, the notes, a reason.</summary>
public sealed class LogOutView : FGUIWindowBaseView
{
    const int Proof = 0, Notes = 1, Reasons = 2;
    const int OtherReason = 2;

    Pages step = null!;
    CodeFields codes = null!;
    Button AuthOkButton = null!;
    TextBox ownReason = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Login/LogOut";

    /// <summary>A guest has nothing to prove.</summary>
    public static void Begin()
    {
        if (PlayerLoginDataMgr.Inst.LoginType == LoginType.LoginByGuest)
            MainSvrAdapterService.Inst.LogOffCurrentAccount();
        else
            AppUIManager.Inst.OpenFGUIByWindow(new LogOutView());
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
        var bind = root.Child<Button>("BindButton");
        bind.IsVisible = CorvinCommon.Inst.Phone.Length == 0;
        root.OnClick("BindButton", () => AppUIManager.Inst.OpenFGUIByWindow(new BindingPhoneView(() => bind.IsVisible = false)));
    }

    async void Prove()
    {
        if (!AuthOkButton.IsEnabled)
            return;
        AuthOkButton.IsEnabled = false;
        var isProven = await QLoginController.Inst.ProvePhone(codes.Region, codes.PhoneNumber, codes.Code).For(this);
        AuthOkButton.IsEnabled = codes.IsFilled;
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
