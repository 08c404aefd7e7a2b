namespace Mochuan.Client.Login;

/// <summary>What every login request shares: the device, the addresses and the texts for refusals.</summary>
public static class LoginCommonHelp
{
    static readonly FrozenDictionary<int, string> LoginErrorCode = new Dictionary<int, string>
    {
        [130016] = "发送验证码失败",
        [130017] = "验证码已发送",
        [130018] = "验证码请求太频繁",
        [130019] = "验证码错误，请重新输入",
        [130020] = "无效的客户端类型",
        [111217] = "更新用户信息uid非法",
        [111218] = "要绑定用户的openid不为空",
        [111219] = "手机号注册失败",
        [111220] = "生成新的 uid 失败",
        [111221] = "无效的登录方式",
        [111222] = "无效的token",
        [111223] = "需要完善注册信息",
        [111224] = "注册信息已完善",
        [111225] = "昵称不能为空",
        [111226] = "昵称已存在，被其他用户注册",
        [111227] = "昵称超过长度限制(最多5个汉字或10个字符)",
        [111228] = "昵称中有不合规字符",
        [111229] = "YP登录校验 access_token 失败",
        [111230] = "获取 YP 平台账号失败",
        [111231] = "用户名或密码错误",
        [111232] = "手机号或密码错误",
        [111233] = "注册失败，用户名被占用",
        [111234] = "游客id无效",
        [111235] = "手机号未绑定账号，提示用户用手机号注册",
        [111236] = "账户已经绑定手机号",
        [111237] = "超过最大手机号绑定数量",
        [111238] = "在其他设备登录，不能自动登录",
        [111239] = "账号被注销，再次登录生成新的账号",
    }.ToFrozenDictionary();

    /// <summary>The id by which the service recognises this device.</summary>
    public static string device_id_md5 => UtilityTools.MD5_32(CommonTool.GetDeviceID());

    /// <summary>Asks a page of the login service.</summary>
    public static Task<string> Ask(string page, Dictionary<string, object?> fields, HttpRequest.RequestType type = HttpRequest.RequestType.Post) =>
        Ask(() => $"{DynamicIPConfigManger.Inst.GetHttpHeader()}/cgi/{page}", fields, type);

    /// <summary>Sends nothing before the service can be reached: only then its address is known. Empty when it does not answer.</summary>
    public static async Task<string> Ask(
        Func<string> url, Dictionary<string, object?> fields, HttpRequest.RequestType type = HttpRequest.RequestType.Post) =>
        await AppRoot.Inst.FindService() ? await HttpRequest.Request(type, url(), fields) : "";

    /// <summary>What the code means; null for one without a text.</summary>
    public static string? ErrorText(int code) => LoginErrorCode.TryGetValue(code, out var text) ? StrUtil.GetStr(text) : null;

    /// <summary>Stands above the form: in the usual place it would cover the button that was just pressed.</summary>
    public static void LoginTip(string text) => Tips.Show(
        text,
        countdownTime: 3,
        position: IsShown<NewPasswordView>() ? TipsPositionEnum.Top : IsShown<QLoginView>() ? TipsPositionEnum.AboveForm : TipsPositionEnum.Normal);

    static bool IsShown<T>() => AppUIManager.Inst.ShownViews.OfType<T>().Any();

    /// <summary>Empty for a user without a picture.</summary>
    public static string GetAvatarUrl(User user) => UserInfoHelp.GetUserAvatarUrl(user.uid, user.avatarid, $"{user.avatar_md5}");

    /// <summary>Opens the page behind a link of the agreement sentence.</summary>
    public static void OpenAgreement(string link)
    {
        var page = link switch
        {
            "AgreementButton" => GameUrlConfigManager.Inst.AgreementUrl,
            "PrivacyButton" => GameUrlConfigManager.Inst.IntimateUrl,
            "ShareAboutButton" => GameUrlConfigManager.Inst.ShareAboutUrl,
            _ => null,
        };
        if (page is not null)
            UNIWebView.OpenUrl(page);
    }

    /// <summary>Asks whether today's login brings a day of membership. The event carries the membership held before.</summary>
    public static async void RequestGetDayVip()
    {
        var reply = JsonFields.ReadJson(await Ask("CheckLoginAward", new()
        {
            ["client_type"] = CorvinCommon.GetClientType,
            ["uid"] = CorvinCommon.Inst.Uid,
            ["token"] = CorvinCommon.Inst.Sign,
        }).For(UserSession.Current));
        if (reply.GetJsonResult() == 0 && reply.GetJsonInt("first_login_mcwq_mobile_award") == 1)
            Msgs.Inst.Fire(eEventType.USerDayVIP, reply.GetJsonInt("old_member_type"));
    }

    /// <summary>Tells how the request for a code went.</summary>
    public static void DisPlayErrorTip(int code, string serverText = "") => LoginTip(
        code == 0 ? StrUtil.GetStr("验证码发送成功")
        : serverText.Length > 0 ? StrUtil.GetStr(serverText)
        : ErrorText(code) ?? StrUtil.GetStr(" 请稍后再试 :{0}", code));

    public static bool IsTelephone(string text) =>
        long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number > 6;
}
