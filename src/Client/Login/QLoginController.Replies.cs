using StatisticsHttp;

namespace Mochuan.Client.Login;

/// <summary>What the login service answers, and how it goes on from there.</summary>
public sealed partial class QLoginController
{
    /// <summary>The name that was typed for the login that is under way.</summary>
    string accountName = "";

    /// <param name="typed">The user name or phone number, where one was typed.</param>
    void HandleRespne(LoginType type, string text, string typed = "")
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
        if (reply.Result == LoginCommonHelp.ServerText)
            LoginCommonHelp.LoginTip(StrUtil.GetStr(reply.Text));
        else if (type == LoginType.LoginBySMSCode)
            LoginCommonHelp.DisPlayErrorTip(reply.Result);
        else if (reply.Result == LoginCommonHelp.SafeLoginNeeded)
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
            PorcessMultiAccount(type, reply);
            return;
        }
        QLoginView.instance?.SetLoding(false);
        if (reply.Result != LoginCommonHelp.ServerText)
            AutoLoginHelp.ClearAutoLogin();
        switch (reply.Result)
        {
            case LoginCommonHelp.ServerText:
                LoginCommonHelp.LoginTip(StrUtil.GetStr(reply.Text));
                break;
            case LoginCommonHelp.InvalidToken:
                LoginCommonHelp.LoginTip(StrUtil.GetStr("无效的token"));
                break;
            case LoginCommonHelp.OnOtherDevice:
                QLoginView.instance?.AskToLogInAgain(type);
                break;
            case LoginCommonHelp.SafeLoginNeeded:
                QLoginView.instance?.ShowSafeLogin();
                break;
            default:
                LoginCommonHelp.LoginTip(StrUtil.GetStr(" 自动登录失败： {0}", reply.Result));
                break;
        }
    }

    /// <summary>A phone number may have several accounts: the user chooses.</summary>
    void PorcessMultiAccount(LoginType type, LoginReply reply)
    {
        var account = reply.Accounts.FirstOrDefault() ?? reply.Account;
        if (account.IsUsable)
        {
            SignIn(type, account);
            return;
        }
        LegacyQivwq.Log.Error("The login reply names no account or holds no token");
        QLoginView.instance?.SetLoding(false);
        LoginCommonHelp.LoginTip(StrUtil.GetStr("登录失败，请稍后再试"));
    }

    /// <summary>Takes the account as the signed-in user and goes on to the gateway.</summary>
    public void SignIn(LoginType type, login_account_infos account)
    {
        var self = UserInfoData.Inst.Self;
        (self.uid, self.userName, self.englishname, self.AccountType) = (account.uid, account.username, account.englishname, (int)type);
        PlayerLoginDataMgr.Inst.LoginType = type;
        var login = CorvinCommon.Inst;
        (login.Uid, login.Sign, login.PCLoginCiphertext) = (account.uid, account.token, account.credential);
        (login.Phone, login.IsBindingPhone) = (account.phone_number, account.phone_number.Length > 0);
        if (type != LoginType.LoginByGuest)
            AutoLoginHelp.SetAutoLogin(Record(self, type));
        GoToState(LoginFSMStatus.LoginQGWServer);
        _ = DownloadConfigService.Inst.FetchCommonInfoConfig();
    }

    /// <summary>Keeps the account for the next visit to the login screen. Guests come and go.</summary>
    public void OfferOneClickLogin()
    {
        var self = UserInfoData.Inst.Self;
        if (PlayerLoginDataMgr.Inst.LoginType == LoginType.LoginByGuest || self.IsRegistered)
            return;
        var record = Record(self, LoginType.LoginByAccount);
        AutoLoginHelp.SetAccount(record);
        if (accountName.Length > 0)
            UserAccountHelp.SetAccount(accountName, record.AutoUrl);
        accountName = "";
    }

    static AutoLoginData Record(User user, LoginType type) => new()
    {
        AutoLoginType = type,
        AutoLoginUid = $"{user.uid}",
        AutoLoginNickName = user.userName,
        AutoLoginEnglishname = user.englishname,
        AutoLoginToken = CorvinCommon.Inst.Sign,
        AutoUrl = LoginCommonHelp.GetAvatarUrl(user.uid, user.avatarid, user.avatar_md5),
    };

    /// <summary>Null, after a word to the user, when there was no answer or none that can be understood.</summary>
    static LoginReply? Read(string text)
    {
        var json = CGIMaker.ReadJson(text);
        if (json.GetJsonResult() is { } result)
            return new LoginReply(result, json);
        QLoginView.instance?.SetLoding(false);
        LoginCommonHelp.LoginTip(StrUtil.GetStr("请检查网络后重试哦"));
        return null;
    }
}
