namespace Mochuan.Client.Login;

/// <summary>New passwords, and the phone number of an account. Each request returns whether it succeeded, and shows its own errors.</summary>
public sealed partial class QLoginController
{
    /// <param name="ofSelf">For the signed-in account; else the user chooses where several are behind the number.</param>
    public Task<bool> RequestPhoneChangePassword(string nationCode, string phone, string code, string password, bool ofSelf = false)
    {
        Dictionary<string, object?> fields = new()
        {
            ["client_type"] = CorvinCommon.GetClientType,
            ["nation_code"] = nationCode,
            ["phone_num"] = phone,
            ["code"] = code,
            ["password"] = UtilityTools.MD5_32(password),
        };
        if (ofSelf)
            (fields["uid"], fields["token"]) = (CorvinCommon.Inst.Uid, CorvinCommon.Inst.Sign);
        return Change("PhoneChangePassword", "登录失败：{0}", fields, HttpRequest.RequestType.Get);
    }

    public Task<bool> RequestChangeEmailPassword(string email, string code, string password) =>
        Change("EmailCodeChangePassword", "登录失败：{0}", new()
        {
            ["client_type"] = CorvinCommon.GetClientType,
            ["email"] = email,
            ["code"] = code,
            ["password"] = UtilityTools.MD5_32(password),
        });

    /// <summary>Ties the phone number to the signed-in account, which gets this password.</summary>
    public async Task<bool> RequestBindPhoneNumbe(string nationCode, string phone, string code, string password)
    {
        var isBound = await Change("AccountBindPhoneNumber", "  绑定手机号失败： {0}", new()
        {
            ["client_type"] = CorvinCommon.GetClientType,
            ["uid"] = CorvinCommon.Inst.Uid,
            ["token"] = CorvinCommon.Inst.Sign,
            ["nation_code"] = nationCode,
            ["phone_num"] = phone,
            ["code"] = code,
            ["password"] = UtilityTools.MD5_32(password),
        });
        if (isBound)
            (CorvinCommon.Inst.Phone, CorvinCommon.Inst.IsBindingPhone) = (phone, true);
        return isBound;
    }

    /// <summary>Null when the user has closed the list.</summary>
    static Task<login_account_infos?> Choose(login_account_infos[] accounts)
    {
        var choice = new TaskCompletionSource<login_account_infos?>();
        var entries = accounts.Select(Entry).ToList();
        var list = new SelectUserAccountView(entries, chosen => choice.TrySetResult(accounts[entries.IndexOf(chosen)]));
        AppUIManager.Inst.OpenFGUIByWindow(list);
        list.WhenDestroyed(() => choice.TrySetResult(null));
        return choice.Task;
    }

    static async Task<bool> Change(
        string page, string refusal, Dictionary<string, object?> fields, HttpRequest.RequestType type = HttpRequest.RequestType.Post)
    {
        var reply = JsonFields.ReadJson(await LoginCommonHelp.Ask(page, fields, type));
        if (reply.GetJsonResult() is not { } result)
            LoginCommonHelp.LoginTip(StrUtil.GetStr("请检查网络后重试哦"));
        else if (result == 0)
            return true;
        else if (result == LoginErrors.SeveralAccounts)
        {
            if (await Choose(new LoginReply(result, reply).Accounts) is not { } account)
                return false;
            (fields["uid"], fields["token"]) = (account.uid, account.token);
            return await Change(page, refusal, fields, type);
        }
        else if (result == LoginErrors.SafeLoginNeeded && QLoginView.instance is { } screen)
        {
            AppUIManager.Inst.ClearAddPanel();
            screen.ShowSafeLogin();
        }
        else
            LoginCommonHelp.LoginTip(result switch
            {
                LoginErrors.PhoneWithoutAccount => StrUtil.GetStr("手机号没绑定账号"),
                LoginErrors.WrongCode => StrUtil.GetStr("验证码无效"),
                _ => LoginCommonHelp.ErrorText(result) ?? StrUtil.GetStr(refusal, result),
            });
        return false;
    }
}
