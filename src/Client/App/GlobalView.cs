using System.Globalization;
using UserActionStatisticsSvr;

namespace Mochuan.Client.App;

/// <summary>Listens for what may come on any screen, and reports what the user does.</summary>
public sealed class GlobalView : SingletonMono<GlobalView>
{
    const double PatienceSeconds = 30;
    const double UsualRingSeconds = 5;

    DelayedCall? patience;
    NewAlert? reconnectFailed;

    /// <summary>The invitation in the link that opened the client, until the user has seen it.</summary>
    public MsgCGIInvite? curDateInfo { get; set; }

    /// <summary>Tells the service's statistics of a step that the user took.</summary>
    public async void StartHttpReport(UActionType11 type)
    {
        var reply = await HttpRequest.Request(HttpRequest.RequestType.PostJson, GameUrlConfigManager.Inst.ReportUrl, new Dictionary<string, object?>
        {
            ["uid"] = UserInfoData.Inst.Self.uid,
            ["org_id"] = 0,
            ["org_role_id"] = 0,
            ["action_type"] = (int)type,
            ["action_sub_type"] = 0,
            ["server_type"] = 0,
            ["server_id"] = 0,
            ["client_type"] = CorvinCommon.PlatformInfo.ClientType,
            ["user_ip"] = CommonTool.GetIpAddress(),
            ["system_software"] = Device.OperatingSystem,
            ["system_hardware"] = Device.Model,
            ["network"] = "WIFI",
            ["screen_width"] = Device.Screen.Width,
            ["screen_height"] = Device.Screen.Height,
            ["device_id"] = CommonTool.GetDeviceID(),
            ["account_type"] = CorvinCommon.PlatformInfo.AccountType,
        });
        if (reply.Length == 0)
            LegacyQivwq.Log.Error("ReportUserActionInfoRequest return is null");
    }

    protected override void OnCreated()
    {
        Msgs.Inst.Reg(eEventType.OnQGWChannelDisConnected, OnQGWChannelDisConnected);
        Msgs.Inst.Reg(eEventType.OnQGWChannelConnected, OnQGWChannelConnected);
        Msgs.Inst.Reg(eEventType.ShowWaitRing, ShowWaitRing);
        Msgs.Inst.Reg(eEventType.HideWaitRing, HideWaitRing);
        Msgs.Inst.Reg(eEventType.RequestPermissionsResult, SceneBottomFunctionHandler.OnPermissionDecided);
    }

    /// <summary>Short cuts heal unseen; one that lasts is the user's to decide.</summary>
    void OnQGWChannelDisConnected(object[] data)
    {
        patience?.Stop();
        patience = Delay(PatienceSeconds, AskAboutConnection);
    }

    void OnQGWChannelConnected(object[] data)
    {
        patience?.Stop();
        reconnectFailed?.Close();
    }

    void AskAboutConnection()
    {
        // Nobody is signed in any more.
        if (UserInfoData.Inst.Self.uid == 0)
            return;
        reconnectFailed = NewAlert.ShowAlert(StrUtil.GetStr("重连失败，请检查网络连接"), AlertType.RELOGIN_OR_CONTINUE, answer =>
        {
            if (answer != BaseBox.EnumButtonClick.OK)
                QLoginController.Inst.LogOut();
        });
    }

    static void ShowWaitRing(object[] data) =>
        Ring.Show(data is [IConvertible seconds, ..] ? seconds.ToDouble(CultureInfo.InvariantCulture) : UsualRingSeconds);

    static void HideWaitRing(object[] data) => Ring.Close();
}
