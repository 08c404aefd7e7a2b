namespace Mochuan.Client.Login;

/// <summary>Resets a forgotten password and logs in with the new one.</summary>
/// <param name="name">What was typed on the login screen; a phone number or an address is filled in.</param>
public sealed class RetrievePasswordView(string name = "") : NewPasswordView
{
    const int ByEmail = 1;

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.Say("title", StrUtil.GetStr("找回密码"));
        var kinds = new Choice(root.Child<UniformGrid>("SelectRetrievePassword"), kind =>
        {
            Codes.IsByEmail = kind == ByEmail;
            ShowState();
        });
        if (name.Contains('@'))
            (kinds.Page, Codes.IsByEmail, Codes.Email) = (ByEmail, true, name);
        else if (LoginCommonHelp.IsTelephone(name))
            Codes.PhoneNumber = name;
    }

    protected override async Task<bool> Save(string newPassword)
    {
        var request = Codes.IsByEmail
            ? QLoginController.Inst.RequestChangeEmailPassword(Codes.Email, Codes.Code, newPassword)
            : QLoginController.Inst.RequestPhoneChangePassword(Codes.Region, Codes.PhoneNumber, Codes.Code, newPassword);
        var isSaved = await request.For(this);
        if (isSaved)
            QLoginView.instance?.AccountLogin(Codes.IsByEmail ? Codes.Email : Codes.PhoneNumber, newPassword);
        return isSaved;
    }
}
