using StatisticsHttp;

namespace Mochuan.Client.Login;

/// <summary>What the login service answers, and how it goes on from there.</summary>
public sealed partial class QLoginController
{
    /// <summary>The name that was typed for the login that is under way.</summary>
    string accountName = "";

    /// <param name="typed">The user name or phone number, where one was typed.</param>
    internal void HandleRespne(LoginType type, string text, string typed = "")
    {
        if (Read(text) is not { } reply)
            return;
        if (reply.Result == 0)
        {
            accountName = type == LoginType.LoginByAccount ? typed : "";
            if (type is LoginType.LoginByAccount or LoginType.LoginBySMSCode)
                World.Current.Preferences.SetText(QLoginView.LastLoginType, type == LoginType.LoginByAccount ? "Account" : "SMSCode");
            if (type == LoginType.LoginBySMSCode)
            {
                UserAccountHelp.SavePhoneNumber(typed);
                ReportUserAction(UserActionType.UserActionTypeLoginSuccessBySms, reply.Account.phone_number, reply.Account.uid);
            }
            PorcessMultiAccount(type, reply);
            return;
        }
        QLoginView.instance?.SetLoding(false);
        if (reply.Result == LoginErrors.ServerText)
            LoginCommonHelp.LoginTip(StrUtil.GetStr(reply.Text));
        else if (type == LoginType.LoginBySMSCode)
            LoginCommonHelp.DisPlayErrorTip(reply.Result);
        else if (reply.Result == LoginErrors.SafeLoginNeeded)
            QLoginView.instance?.ShowSafeLogin();
        else
            LoginCommonHelp.LoginTip(LoginCommonHelp.ErrorText(reply.Result) ?? StrUtil.GetStr(" 登录失败： {0}", reply.Result));
    }

    void HandleGuestAutoLoginRespne(LoginType type, string text)
    {
        if (Read(text) is not { } reply)
            return;
        if (reply.Result == 0)
        {
            PorcessMultiAccount(type, reply, asksForPhone: false);
            return;
        }
        QLoginView.instance?.SetLoding(false);
        if (reply.Result != LoginErrors.ServerText)
            AutoLoginHelp.ClearAutoLogin();
        switch (reply.Result)
        {
            case LoginErrors.ServerText:
                LoginCommonHelp.LoginTip(StrUtil.GetStr(reply.Text));
                break;
            case LoginErrors.InvalidToken:
                LoginCommonHelp.LoginTip(StrUtil.GetStr("无效的token"));
                break;
            case LoginErrors.OnOtherDevice:
                QLoginView.instance?.AskToLogInAgain(type);
                break;
            case LoginErrors.SafeLoginNeeded:
                QLoginView.instance?.ShowSafeLogin();
                break;
            default:
                LoginCommonHelp.LoginTip(StrUtil.GetStr(" 自动登录失败： {0}", reply.Result));
                break;
        }
    }

    /// <summary>A phone number may have several accounts: the user chooses.</summary>
    /// <param name="asksForPhone">False for a login by itself, which nothing is to hold up.</param>
    void PorcessMultiAccount(LoginType type, LoginReply reply, bool asksForPhone = true)
    {
        if (reply.Accounts.Length > 1)
        {
            QLoginView.instance?.SetLoding(false);
            var entries = reply.Accounts.Select(Entry).ToList();
            AppUIManager.Inst.OpenFGUIByWindow(
                new SelectUserAccountView(entries, chosen => TakeChosen(reply.Accounts, reply.Accounts[entries.IndexOf(chosen)])));
            return;
        }
        var account = reply.Accounts.FirstOrDefault() ?? reply.Account;
        if (account.IsUsable)
        {
            SignIn(type, account, asksForPhone);
            return;
        }
        Log.Error("The login reply names no account or holds no token");
        QLoginView.instance?.SetLoding(false);
        LoginCommonHelp.LoginTip(StrUtil.GetStr("登录失败，请稍后再试"));
    }

    /// <summary>Offers the phone number with all its accounts from now on, and goes on with the chosen one.</summary>
    void TakeChosen(login_account_infos[] all, login_account_infos account)
    {
        AutoLoginHelp.SetAccount(Record(account) with
        {
            AutoLoginType = LoginType.LoginBySMSCode,
            AutoLoginUid = account.phone_number,
            AutoLoginNickName = account.phone_number,
        });
        foreach (var one in all)
            AutoLoginHelp.SetAccount(Record(one) with { IsSub = true, AutoPhone = account.phone_number });
        SignIn(LoginType.LoginByAccount, account);
    }

    static SelectUserAccountView.Entry Entry(login_account_infos account) => new(
        Record(account), UIHelper.GetGradeString(account.grade), account.login_ret != 0 || !account.IsUsable ? account.login_ret_desc : null);

    /// <summary>Takes the account as the signed-in user and goes on to the gateway.</summary>
    void SignIn(LoginType type, login_account_infos account, bool asksForPhone = true)
    {
        var self = UserInfoData.Inst.Self;
        (self.uid, self.userName, self.englishname, self.AccountType) = (account.uid, account.username, account.englishname, (int)type);
        PlayerLoginDataMgr.Inst.LoginType = type;
        var login = CorvinCommon.Inst;
        (login.Uid, login.Sign, login.PCLoginCiphertext) = (account.uid, account.token, account.credential);
        (login.Phone, login.IsBindingPhone) = (account.phone_number, account.phone_number.Length > 0);
        if (asksForPhone && type is LoginType.LoginByTovik or LoginType.LoginByYP or LoginType.LoginByApple && BindingPhoneView.IsDue)
        {
            QLoginView.instance?.SetLoding(false);
            AppUIManager.Inst.OpenFGUIByWindow(new BindingPhoneView(() => GoToGateway(type, account), isDuringLogin: true));
        }
        else
            GoToGateway(type, account);
    }

    async void GoToGateway(LoginType type, login_account_infos account)
    {
        if (type != LoginType.LoginByGuest)
            AutoLoginHelp.SetAutoLogin(Record(account) with { AutoLoginType = type });
        // The token's first use ends the old one, so it has to be on disk by then.
        await World.Current.Preferences.Save();
        QLoginView.instance?.SetLoding(true);
        GoToState(LoginFSMStatus.LoginQGWServer);
        LoadClientConfigFile();
    }

    /// <summary>The service has replaced the token: the old one is replaced wherever it is stored.</summary>
    public void RenewToken(string token, byte[] credential)
    {
        (CorvinCommon.Inst.Sign, CorvinCommon.Inst.PCLoginCiphertext) = (token, credential);
        if (AutoLoginHelp.GetAutoLogin() is { } record)
            AutoLoginHelp.SetAutoLogin(record with { AutoLoginToken = token });
        OfferOneClickLogin();
    }

    /// <summary>Keeps the account for the next visit to the login screen. Guests are not kept.</summary>
    public void OfferOneClickLogin()
    {
        var self = UserInfoData.Inst.Self;
        if (PlayerLoginDataMgr.Inst.LoginType == LoginType.LoginByGuest || self.IsRegistered)
            return;
        AutoLoginHelp.SetAccount(new AutoLoginData
        {
            AutoLoginType = LoginType.LoginByAccount,
            AutoLoginUid = $"{self.uid}",
            AutoLoginNickName = self.userName,
            AutoLoginEnglishname = self.englishname,
            AutoLoginToken = CorvinCommon.Inst.Sign,
            AutoUrl = LoginCommonHelp.GetAvatarUrl(self),
        });
        if (accountName.Length > 0)
            UserAccountHelp.SetAccount(accountName);
        accountName = "";
    }

    static AutoLoginData Record(login_account_infos account) => new()
    {
        AutoLoginType = LoginType.LoginByAccount,
        AutoLoginUid = $"{account.uid}",
        AutoLoginNickName = account.username,
        AutoLoginEnglishname = account.englishname,
        AutoLoginToken = account.token,
        AutoUrl = UserInfoHelp.GetUserAvatarUrl(account.uid, account.avatarid, account.avatar_md5),
    };

    /// <summary>Null, with a toast, when there was no answer or an unreadable one.</summary>
    static LoginReply? Read(string text)
    {
        var json = JsonFields.ReadJson(text);
        if (json.GetJsonResult() is { } result)
        {
            var reply = new LoginReply(result, json);
            // Each account behind a phone number gets a new token, whichever of them is chosen.
            foreach (var account in reply.Accounts.Where(account => account.IsUsable))
                AutoLoginHelp.SetToken($"{account.uid}", account.token);
            return reply;
        }
        QLoginView.instance?.SetLoding(false);
        LoginCommonHelp.LoginTip(StrUtil.GetStr("请检查网络后重试哦"));
        return null;
    }
}
