using Avalonia.Controls;

namespace Mochuan.Client.Login;

/// <summary>The pages on which a code proves who owns a phone number or an address.</summary>
public sealed partial class QLoginView
{
    readonly List<(Control Button, TextBlock Time)> codeButtons = [];

    TextBlock region = null!;

    /// <summary>The calling code without its plus sign.</summary>
    string Region => region.Text!.TrimStart('+');

    /// <summary>The digits alone: people group them as they like.</summary>
    string PhoneNumber => string.Concat(Text(phone).Where(char.IsAsciiDigit));

    void BindCodes(Template root)
    {
        region = root.Child<TextBlock>("Region");
        region.Text = CountryInfo.currentCountryInfo.Code;
        root.OnClick("Country", () => AppUIManager.Inst.OpenFGUIByWindow(new SelectCountryAllView(country => region.Text = country.Code)));
        codeButtons.Add((root.Child<Button>("CodeGetButton"), root.Child<TextBlock>("CodeTime")));
        codeButtons.Add((root.Child<Button>("ValidationEmailAddressBtn"), root.Child<TextBlock>("ValidationEmalCoolingTime")));
        phone.TextChanged += (_, _) => GroupDigits();
        root.OnClick("CodeGetButton", GetCode);
        root.OnClick("ValidationEmailAddressBtn", GetEmailCode);
        root.OnClick("ClearCodePhoneNumber", () => phone.Text = "");
    }

    /// <summary>Groups the digits as people say them: 138 2046 7715.</summary>
    void GroupDigits()
    {
        var digits = PhoneNumber;
        var grouped = Region != "86" ? digits : string.Join(' ', new[] { digits[..Math.Min(3, digits.Length)] }.Concat(digits.Skip(3).Chunk(4).Select(group => new string(group))));
        if (grouped == (phone.Text ?? ""))
            return;
        var isAtEnd = phone.CaretIndex >= (phone.Text ?? "").Length;
        phone.Text = grouped;
        if (isAtEnd)
            phone.CaretIndex = grouped.Length;
    }

    void GetCode()
    {
        if (PhoneNumber.Length == 0)
            LoginCommonHelp.LoginTip(StrUtil.GetStr("请输入手机号"));
        else if (!LoginCommonHelp.IsTelephone(PhoneNumber))
            LoginCommonHelp.LoginTip(StrUtil.GetStr("请输入正确手机号"));
        else
        {
            Controller.RequestGetSMSCode(Region, PhoneNumber);
            code.Focus();
        }
    }

    void GetEmailCode()
    {
        if (Text(email).Length == 0)
        {
            LoginCommonHelp.LoginTip(StrUtil.GetStr("请输入邮箱地址!"));
            return;
        }
        Controller.RequestEmailVerificationCode(Text(email));
        emailCode.Focus();
    }

    void ShowCountdown()
    {
        var seconds = CodeCountdown.Inst.Seconds;
        foreach (var (button, time) in codeButtons)
        {
            button.IsVisible = seconds == 0;
            time.IsVisible = seconds > 0;
            if (seconds > 0)
                time.Text = StrUtil.GetStr("{0}s 后重新获取", seconds);
        }
    }
}
