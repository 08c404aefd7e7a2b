using main_svr_adaptor;

namespace Mochuan.Client.Login;

/// <summary>Asks the main server's adaptor to delete the signed-in account.</summary>
public sealed class MainSvrAdapterService : SessionSingleton<MainSvrAdapterService>
{
    public async void LogOffCurrentAccount()
    {
        var reply = await ChannelMgr.Inst.Ask<UnregisterAccountRequest, UnregisterAccountResponse>(
            this, (int)ClientMessageID.MTID_UNREGISTER_ACCOUNT, new(), ServerType.SVR_TYPE_MAINSVR_ADAPTOR);
        if (reply?.result != 0)
        {
            Tips.Show(StrUtil.GetStr("注销失败"), countdownTime: 3);
            return;
        }
        QLoginController.Inst.LogOut();
        Tips.Show(StrUtil.GetStr("15天不登录自动注销成功"), countdownTime: 5);
    }
}
