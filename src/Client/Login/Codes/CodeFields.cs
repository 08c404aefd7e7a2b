namespace Mochuan.Client.Login;

/// <summary>The fields in which a code proves who owns a phone number or an address, wherever that is asked.</summary>
public sealed partial class CodeFields : Component
{
    const string China = "86";
    const int ShortestEmailCode = 3, PhoneCodeLength = 6;

    readonly Pages type;
    readonly TextBlock region;
    readonly TextBox phone, phoneCode, email, emailCode;
    readonly (Control Button, TextBlock Time)[] codeButtons;

    public CodeFields(Template fields)
    {
        type = fields.Pages("type");
        region = fields.Child<TextBlock>("Region");
        (phone, phoneCode) = (Field("CodePhoneNumber"), Field("CodePassword"));
        (email, emailCode) = (Field("EmailHeader"), Field("VerificationCode"));
        codeButtons =
        [
            (fields.Child<Button>("CodeGetButton"), fields.Child<TextBlock>("CodeTime")),
            (fields.Child<Button>("ValidationEmailAddressBtn"), fields.Child<TextBlock>("ValidationEmalCoolingTime")),
        ];
        region.Text = CountryInfo.currentCountryInfo.Code;
        if (ServiceSettings.Inst.IsPractice)
            phoneCode.PlaceholderText = emailCode.PlaceholderText = StrUtil.GetStr("任意六位数字");
        phone.TextChanged += (_, _) => GroupDigits();
        phoneCode.TextChanged += (_, _) => Write(phoneCode, string.Concat(PhoneNumbers.Digits(phoneCode.Text ?? "").Take(PhoneCodeLength)));
        fields.OnClick("Country", () => SelectCountryAllView.ShowSelectCountryAllView(OnSelectCountry));
        fields.OnClick("ClearCodePhoneNumber", phone.Empty);
        fields.OnClick("CodeGetButton", GetCode);
        fields.OnClick("ValidationEmailAddressBtn", GetEmailCode);

        TextBox Field(string name)
        {
            var field = fields.Child<TextBox>(name);
            field.TextChanged += (_, _) => Changed();
            field.OnEnter(OnEnter);
            return field;
        }
    }

    /// <summary>A field's text has changed; Enter was pressed with all fields filled.</summary>
    public event Action Changed = () => { }, Entered = () => { };

    public bool IsByEmail
    {
        get => type.Page == 1;
        set => type.Page = value ? 1 : 0;
    }

    /// <summary>The digits of the calling code; "+1-809" has its area code among them.</summary>
    public string Region => PhoneNumbers.Digits(region.Text ?? "");

    /// <summary>The digits alone: people group them as they like, and write the country again.</summary>
    public string PhoneNumber
    {
        get => PhoneNumbers.Digits(phone.Text ?? "", Region);
        set => phone.Text = value;
    }

    public string Email
    {
        get => email.Text?.Trim() ?? "";
        set => email.Text = value;
    }

    public string Code => (IsByEmail ? emailCode : phoneCode).Text?.Trim() ?? "";

    public bool IsFilled => IsByEmail
        ? Email.Length > 0 && Code.Length >= ShortestEmailCode
        : LoginCommonHelp.IsTelephone(PhoneNumber) && Code.Length >= PhoneCodeLength;

    /// <summary>Leads to the first field that is still empty.</summary>
    public void Focus()
    {
        var (owner, code) = IsByEmail ? (email, emailCode) : (phone, phoneCode);
        (string.IsNullOrEmpty(owner.Text) ? owner : code).Focus();
    }

    protected override void OnUpdate()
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

    /// <summary>Enter does what comes next: it asks for the code, leads to its field, or sends the form.</summary>
    void OnEnter()
    {
        if (IsFilled)
            Entered();
        else if (Code.Length > 0 || CodeCountdown.Inst.Seconds > 0)
            Focus();
        else if (IsByEmail)
            GetEmailCode();
        else
            GetCode();
    }

    void OnSelectCountry(CountryInfo country)
    {
        CountryInfo.currentCountryInfo = country;
        region.Text = country.Code;
        GroupDigits();
        phone.Focus();
    }

    /// <summary>Groups the digits as people say them: 138 2046 7715. With a country before it, the number itself chooses that.</summary>
    void GroupDigits()
    {
        var number = PhoneNumber;
        if (phone.Text is { } typed && PhoneNumbers.HasCountry(typed))
        {
            var digits = PhoneNumbers.Digits(typed).TrimStart('0');
            if (CountryInfo.OfNumber(digits) is not { } country)
                return;
            CountryInfo.currentCountryInfo = country;
            region.Text = country.Code;
            number = digits[Region.Length..];
        }
        Write(phone, Region == China ? PlacesOfSpaces().Replace(number, " ") : number);
    }

    /// <summary>Puts right what was typed; a caret at its end stays there.</summary>
    static void Write(TextBox field, string text)
    {
        if (text == (field.Text ?? ""))
            return;
        var isAtEnd = field.CaretIndex >= (field.Text ?? "").Length;
        field.Text = text;
        if (isAtEnd)
            field.CaretIndex = text.Length;
    }

    void GetCode()
    {
        if (PhoneNumber.Length == 0)
            LoginCommonHelp.LoginTip(StrUtil.GetStr("请输入手机号"));
        else if (!LoginCommonHelp.IsTelephone(PhoneNumber))
            LoginCommonHelp.LoginTip(StrUtil.GetStr("请输入正确手机号"));
        else
        {
            QLoginController.Inst.RequestGetSMSCode(Region, PhoneNumber);
            phoneCode.Focus();
        }
    }

    void GetEmailCode()
    {
        if (Email.Length == 0)
        {
            LoginCommonHelp.LoginTip(StrUtil.GetStr("请输入邮箱地址!"));
            return;
        }
        QLoginController.Inst.RequestEmailVerificationCode(Email);
        emailCode.Focus();
    }

    /// <summary>Behind the first three digits, then behind every four.</summary>
    [GeneratedRegex(@"(?<=^\d{3}(\d{4})*)(?=\d)")]
    private static partial Regex PlacesOfSpaces();
}
