namespace Mochuan.Client.Login;

/// <summary>Ties a phone number and a password to an account that has no number.</summary>
/// <param name="goOn">Runs when the number is bound, or when the user has put that off.</param>
/// <param name="isDuringLogin">The login waits for this window, which then offers to put the binding off for a day.</param>
public sealed class BindingPhoneView(Action? goOn = null, bool isDuringLogin = false) : NewPasswordView
{
    const long SecondsPutOff = 24 * 60 * 60;

    /// <summary>Whether a login through an outside account stops to ask for a number.</summary>
    public static bool IsDue => CorvinCommon.Inst.Phone.Length == 0
        && UtilityTools.GetUtcTimeStamp() - (Numbers.Read<long>(World.Current.Preferences.GetText(PutOffKey)) ?? 0) >= SecondsPutOff;

    static string PutOffKey => $"BindingPhone{CorvinCommon.Inst.Uid}";

    protected override string WrongLength => "密码需要6-15位";

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.Say("title", StrUtil.GetStr("绑定手机号"));
        root.Child<UniformGrid>("SelectRetrievePassword").IsVisible = false;
        root.Child<Button>("GoButton").IsVisible = isDuringLogin;
        root.Child<Button>("Back").IsVisible = !isDuringLogin;
        root.OnClick("GoButton", () =>
        {
            World.Preferences.SetText(PutOffKey, $"{UtilityTools.GetUtcTimeStamp()}");
            Close();
            goOn?.Invoke();
        });
    }

    protected override async Task<bool> Save(string newPassword)
    {
        if (!await QLoginController.Inst.RequestBindPhoneNumbe(Codes.Region, Codes.PhoneNumber, Codes.Code, newPassword).For(this))
            return false;
        Tips.Show(StrUtil.GetStr("绑定手机号成功"));
        goOn?.Invoke();
        return true;
    }
}
