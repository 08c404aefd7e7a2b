namespace Mochuan.Client.Login;

/// <summary>The desktop's login by an outside or guest account: keeps the account on this device, and answers the bus's request for a login.</summary>
public sealed class AccountService : SingletonBase<AccountService>
{
    const string Current = "AccountService_", Guest = "AccountService_guest_";
    const string Status = "AccountService_LogStatus", GuestExists = "AccountService_Key_Guest_OpenId_Already_Exist";

    public enum LoginStatus
    {
        Default,
        Log_in,
        Log_out,
    }

    public sealed record AccountInfo(string openId, string accessToken, LoginType accountType, LoginStatus loginStatus = LoginStatus.Default);

    static Preferences Store => World.Current.Preferences;

    public static bool IsGuestUserCreated() => Store.GetInt(GuestExists) == 1;

    public static AccountInfo GetLoginInfo() => Read(Current) with { loginStatus = (LoginStatus)Store.GetInt(Status) };

    public static AccountInfo GetGuestAccountInfo() => Read(Guest);

    public static void SaveAccountInfo(AccountInfo account)
    {
        Store.SetInt(Status, (int)LoginStatus.Log_in);
        Write(Current, account);
    }

    public static void SaveGuestAccountInfo(AccountInfo account)
    {
        Write(Guest, account);
        SaveAccountInfo(account);
        Store.SetInt(GuestExists, 1);
    }

    public static void LogOut() => Store.SetInt(Status, (int)LoginStatus.Log_out);

    /// <summary>Takes up the kept account, unless it has logged out.</summary>
    public static LoginStatus QuickLogin()
    {
        var account = GetLoginInfo();
        if (account.loginStatus == LoginStatus.Log_in)
        {
            (CorvinCommon.Inst.H5_OpenID, CorvinCommon.Inst.H5_Accesstoken) = (account.openId, account.accessToken);
            PlayerLoginDataMgr.Inst.LoginType = account.accountType;
            Msgs.Inst.Fire(eEventType.MAC_LOGIN_ACCOUNT_AUTH_FINISHED_FSM_CHECK_STATUS);
        }
        return account.loginStatus;
    }

    protected override void Init() => Msgs.Inst.Reg(eEventType.MAC_LOGIN_ACCOUNT, data => OnMacLoginAccount((LoginType)data[0]));

    static void OnMacLoginAccount(LoginType type)
    {
        switch (type)
        {
            case LoginType.LoginByTovik or LoginType.LoginByYP:
                Msgs.Inst.Fire(eEventType.MAC_LOGIN_ACCOUNT_GET_HTTP_AUTH, type);
                break;
            case LoginType.LoginByGuest when IsGuestUserCreated():
                SaveAccountInfo(GetGuestAccountInfo());
                QuickLogin();
                break;
            case LoginType.LoginByGuest:
                GuestUserService.MacGuestWWWRequestAuth();
                break;
            default:
                Log.Error($"OnMacLoginAccount accountType: {type}");
                break;
        }
    }

    static AccountInfo Read(string prefix) => new(
        Store.GetText(prefix + "openId"), Secrets.Open(Store.GetText(prefix + "accessToken")), (LoginType)Store.GetInt(prefix + "AccountType"));

    static void Write(string prefix, AccountInfo account)
    {
        Store.SetText(prefix + "openId", account.openId);
        Store.SetText(prefix + "accessToken", Secrets.Seal(account.accessToken));
        Store.SetInt(prefix + "AccountType", (int)account.accountType);
    }
}
