using UserActionStatisticsSvr;

namespace Mochuan.Client.App;

/// <summary>Listens for what may come on any screen, and reports what the user does.</summary>
public sealed class GlobalView : SingletonMono<GlobalView>
{
    /// <summary>The invitation in the link that opened the client, until the user has seen it.</summary>
    public MsgCGIInvite? curDateInfo { get; set; }

    /// <summary>Tells the service's statistics of a step that the user took.</summary>
    public async void StartHttpReport(UActionType11 type)
    {
        var reply = await LoginCommonHelp.Ask(() => GameUrlConfigManager.Inst.ReportUrl, new()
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
        }, HttpRequest.RequestType.PostJson);
        if (reply.Length == 0)
            Log.Error("ReportUserActionInfoRequest return is null");
    }

    protected override void OnCreated()
    {
        this.Listen(eEventType.RequestPermissionsResult, SceneBottomFunctionHandler.OnPermissionDecided);
        this.Listen(eEventType.DEVICE_VIBRATE, _ => NativeUtilsWrapper.SetDeviceVibrator(milliseconds: 30));
    }
}
