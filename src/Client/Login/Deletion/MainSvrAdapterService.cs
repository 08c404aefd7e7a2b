using main_svr_adaptor;

namespace Mochuan.Client.Login;

/// <summary>Asks the main server's adaptor to delete the signed-in account, or to complete a new one.</summary>
public sealed partial class MainSvrAdapterService : SessionSingleton<MainSvrAdapterService>
{
    public async void LogOffCurrentAccount()
    {
        var answer = await ChannelMgr.Inst.Ask<UnregisterAccountRequest, UnregisterAccountResponse>(
            this, (int)ClientMessageID.MTID_UNREGISTER_ACCOUNT, new(), ServerType.SVR_TYPE_MAINSVR_ADAPTOR).Saying(_ => StrUtil.GetStr("注销失败"));
        if (answer.Reply is null)
            return;
        AutoLoginHelp.Forget($"{UserInfoData.Inst.Self.uid}");
        QLoginController.Inst.LogOut();
        Tips.Show(StrUtil.GetStr("15天不登录自动注销成功"), countdownTime: 5);
    }

    async void FillRegisterInfo(FillRegisterInfoRequest request)
    {
        var answer = await ChannelMgr.Inst.Ask<FillRegisterInfoRequest, FillRegisterInfoResponse>(
            this, (int)ClientMessageID.MTID_FILL_REGISTER_INFO, request, ServerType.SVR_TYPE_MAINSVR_ADAPTOR).Quietly();
        if (answer.Code is not { } code)
            return;
        QLoginController.Inst.GoToState(QLoginController.LoginFSMStatus.LoadMainScene);
        Msgs.Inst.Fire(eEventType.UPDATE_CHANGE_NICKNAME_ERROR_CODE, code);
    }
}
