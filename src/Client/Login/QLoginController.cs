using StatisticsHttp;

namespace Mochuan.Client.Login;

/// <summary>Signs the user in and out: the web login, then the gateway, then the main screen.</summary>
public sealed partial class QLoginController : SingletonBase<QLoginController>
{
    public enum LoginFSMStatus
    {
        Idel = 0,
        KickOut = 1,
        CheckLoginInfo = 2,
        FetchPlayerTokenFromBexaSvr = 3,
        CheckUserRegisterInfo = 4,
        ShowNewUserRegister = 5,
        LoginQGWServer = 6,
        LoadMainScene = 7,
        CheckNeedModifyUserName = 8,
        LogOut = 9,
    }

    readonly StateMachine<LoginFSMStatus> fsm = new();

    /// <summary>Enters the state, also when it is the present one.</summary>
    public void GoToState(LoginFSMStatus state)
    {
        Log.Info($"loginview GoToState : {state}");
        fsm.Set(state);
    }

    /// <summary>The configuration may have changed since the last login.</summary>
    public void LoadClientConfigFile() => DownloadConfigService.Inst.FetchCommonInfoConfig().Forget();

    /// <summary>Ends the signed-in period and leads back to the login screen. Nothing that fails on the way stops the rest.</summary>
    public void LogOut()
    {
        Log.Info("LoginView LogOut!");
        World.Guard(AutoLoginHelp.ClearAutoLogin);
        World.Guard(ParloHelp.OnOpenParloLoginOut);
        World.Guard(YpHelper.YPLogout);
        World.Guard(AccountService.LogOut);
        // The views go first: their requests end with the connections, which is no failure to tell the user of.
        World.Guard(AppRoot.Inst.ClearStage);
        UserSession.End();
        World.Guard(AppRoot.Inst.ShowFirstScreen);
    }

    /// <summary>Tells the service's statistics of a step on the way into the client.</summary>
    public async void ReportUserAction(UserActionType action, string phone = "", uint uid = 0)
    {
        // The first hash loads the system's cryptography, for which the first picture need not wait.
        await AppRoot.Inst.FindService();
        var reply = await LoginCommonHelp.Ask(() => GameUrlConfigManager.Inst.ReportUserActionUrl, new(Device.ReportFields())
        {
            ["action_type"] = (int)action,
            ["device_id"] = LoginCommonHelp.device_id_md5,
            ["uid"] = uid,
            ["phone_num"] = phone,
        });
        if (reply.Length == 0)
            Log.Error($"ReportUserAction {action}: no answer");
    }

    /// <summary>Asks whether the login screen offers the choice of a language.</summary>
    public async void AppLoginLanguageRequest()
    {
        var reply = await LoginCommonHelp.Ask(() => GameUrlConfigManager.Inst.AppLoginLanguageRequestUrl, RegionFields());
        if (reply.Length == 0)
            return;
        LanguageLoader.inst.isShowSelectLanguage = JsonFields.ReadJson(reply).GetJsonInt("is_ios_language");
        QLoginView.instance?.SetIsLanguageSelectCtrl(LanguageLoader.inst.isShowSelectLanguage);
    }

    public async void IosAppStoreDownloadAreaRequest()
    {
        var reply = await LoginCommonHelp.Ask(() => GameUrlConfigManager.Inst.IosAppStoreDownloadAreaRequestUrl, RegionFields());
        if (reply.Length > 0)
            LanguageLoader.inst.is_ios_overseas = JsonFields.ReadJson(reply).GetJsonInt("is_ios_overseas");
    }

    static Dictionary<string, object?> RegionFields() => new(Device.ReportFields())
    {
        ["region"] = LanguageLoader.inst.IAPStoreRegion,
        ["device_id_md5"] = LoginCommonHelp.device_id_md5,
        ["language"] = LanguageLoader.GetSystemLanguageString(),
        ["system_area"] = LanguageLoader.GetRegion(),
        ["app_language"] = LanguageLoader.GetDeviceLanguageString(),
    };

    protected override void Init()
    {
        fsm.Add(LoginFSMStatus.Idel)
            .Add(LoginFSMStatus.LoginQGWServer, enter: LoginQGWServer)
            .Add(LoginFSMStatus.LoadMainScene, enter: LoadMainScene)
            .Add(LoginFSMStatus.LogOut, enter: LogOut);
        fsm.Set(LoginFSMStatus.Idel);
        // The login by an outside page ends with an outside account, which then logs in like any other.
        _ = AccountService.Inst;
        Msgs.Inst.Reg(eEventType.MAC_LOGIN_ACCOUNT_AUTH_FINISHED_FSM_CHECK_STATUS, _ =>
            LogInByToken(PlayerLoginDataMgr.Inst.LoginType, CorvinCommon.Inst.H5_OpenID, CorvinCommon.Inst.H5_Accesstoken));
    }

    static void LoginQGWServer()
    {
        NetworkManager.Inst.StartConnectPCChatServer();
        NetworkManager.Inst.StartConnectTransitServer();
        NetworkManager.Inst.StartConnectQgwServer();
    }

    async void LoadMainScene()
    {
        AppUIManager.Inst.CreatSceneUI(SceneType.MainScene);
        UserInfoData.Inst.IsTestUser();
        // Says that this account has been used on this device.
        World.Current.Preferences.SetText($"{UserInfoData.Inst.Self.uid}", "in");
        // Decided by the names in the login reply, since the profile request may fail.
        if (UserInfoData.Inst.Self.IsRegistered)
            AppUIManager.Inst.OpenFGUIByWindow(new RegisterFGUIView(accountName));
        else
            LoginCommonHelp.RequestGetDayVip();
        // The login screen offers the account under the name and with the picture that it has now.
        UserInfoData.Inst.Watch(UserSession.Current, OfferOneClickLogin);
        // Only the record tells the user's country, and by that which of their names players show.
        UserInfoData.Inst.UpdateSelfInfo();
    }
}
