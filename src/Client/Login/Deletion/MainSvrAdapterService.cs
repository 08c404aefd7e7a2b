using main_svr_adaptor;

namespace Mochuan.Client.Login;

/// <summary>Asks the main server's adaptor to delete the signed-in account, or to complete a new one.</summary>
public sealed partial class MainSvrAdapterService : SessionSingleton<MainSvrAdapterService>
{
    public async void LogOffCurrentAccount()
    {
        var reply = await ChannelMgr.Inst.AskOld<UnregisterAccountRequest, UnregisterAccountResponse>(
            this, (int)ClientMessageID.MTID_UNREGISTER_ACCOUNT, new(), ServerType.SVR_TYPE_MAINSVR_ADAPTOR);
        if (reply?.result != 0)
        {
            Tips.Show(StrUtil.GetStr("注销失败"), countdownTime: 3);
            return;
        }
        AutoLoginHelp.Forget($"{UserInfoData.Inst.Self.uid}");
        QLoginController.Inst.LogOut();
        Tips.Show(StrUtil.GetStr("15天不登录自动注销成功"), countdownTime: 5);
    }

    async void FillRegisterInfo(FillRegisterInfoRequest request)
    {
        var reply = await ChannelMgr.Inst.AskOld<FillRegisterInfoRequest, FillRegisterInfoResponse>(
            this, (int)ClientMessageID.MTID_FILL_REGISTER_INFO, request, ServerType.SVR_TYPE_MAINSVR_ADAPTOR);
        if (reply is null)
        {
            Log.Error("MTID_FILL_REGISTER_INFO rsp is null");
            return;
        }
        QLoginController.Inst.GoToState(QLoginController.LoginFSMStatus.LoadMainScene);
        Msgs.Inst.Fire(eEventType.UPDATE_CHANGE_NICKNAME_ERROR_CODE, reply.result ?? 0);
    }
}
