namespace Mochuan.Client.Login;

/// <summary>Changes the signed-in user's password. An account without a phone number gets one at the same time.</summary>
public sealed class ChangePassView : NewPasswordView
{
    static bool HasPhone => CorvinCommon.Inst.Phone.Length > 0;

    /// <summary>The service may mask the rest of the number.</summary>
    static string LastDigits => string.Concat(CorvinCommon.Inst.Phone.TakeLast(2));

    protected override bool AsksTwice => true;

    public static void ShowChangePassView() => AppUIManager.Inst.OpenFGUIByWindow(new ChangePassView());

    protected override void Bind(Template root)
    {
        base.Bind(root);
        root.Say("title", StrUtil.GetStr("修改密码"));
        root.Child<UniformGrid>("SelectRetrievePassword").IsVisible = false;
        root.Child<TextBlock>("showTips").IsVisible = !HasPhone;
    }

    protected override async Task<bool> Save(string newPassword)
    {
        if (!Codes.PhoneNumber.EndsWith(LastDigits, StringComparison.Ordinal))
        {
            LoginCommonHelp.LoginTip(StrUtil.GetStr("这不是账号绑定的手机号"));
            return false;
        }
        var hadPhone = HasPhone;
        var isSaved = hadPhone
            ? await QLoginController.Inst.RequestPhoneChangePassword(Codes.Region, Codes.PhoneNumber, Codes.Code, newPassword, ofSelf: true)
            : await QLoginController.Inst.RequestBindPhoneNumbe(Codes.Region, Codes.PhoneNumber, Codes.Code, newPassword);
        if (isSaved)
            Tips.Show(StrUtil.GetStr(hadPhone ? "密码已修改" : "绑定手机号成功"));
        return isSaved;
    }
}
