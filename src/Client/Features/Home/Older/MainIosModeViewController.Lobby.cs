namespace Mochuan.Client.Features.Home;

public sealed partial class MainIosModeViewController
{
    const double SecondsBeforeCamera = 0.1;
    const int CameraRequest = 113;

    /// <summary>Asks a phone for the camera, and says what for.</summary>
    public void OpenCamera()
    {
        if (NativeUtilsWrapper.CheckCameraPremission() == NativeUtilsWrapper.NeverAsked)
            UIToast.Show(StrUtil.GetStr("拍照数子会使用相机对棋盘进行识别"), eEventType.HIDE_DIALOG_TOAST);
        Delay(SecondsBeforeCamera, () =>
        {
            NativeUtilsWrapper.GetCameraPremissionGrant(CameraRequest);
            Msgs.Inst.Fire(eEventType.HIDE_DIALOG_TOAST);
        });
    }

    /// <summary>The older lobby has looked a player up: the record goes to the other seat of its table.</summary>
    static void ShowPersonInfo(MsgCGIChessPlayerInfo player)
    {
        if (player.uid == 0)
            NewAlert.ShowAlert(StrUtil.GetStr("无此用户"), AlertType.Ok);
        else
            PlayerDataMgr.Inst.AddPlayerByViewSeat(1, PlayerDataVO.From(player));
    }

    internal static void ListenToTheLobby() => UserSession.Current.Listen<MsgCGIChessPlayerInfo>(WEventType.ShowPersonInfo, ShowPersonInfo);

    /// <summary>Tells the statistics which of the offers for new players this user gets.</summary>
    public async void ReportNewPlayerLoginRequest()
    {
        var user = UserInfoData.Inst;
        user.IsTestUser();
        var report = new Dictionary<string, object?>
        {
            ["uid"] = user.Self.uid,
            ["grade"] = user.Self.dan,
            ["regist_time"] = user.Self.registertime,
            ["smallboard_style"] = (int)user.MyType,
            ["yueqi_button_visible"] = user.IsShowJinNang() ? 1 : 0,
        };
        var answer = await HttpRequest.Ask(
            this, HttpRequest.RequestType.PostJson, GameUrlConfigManager.Inst.ReportNewPlayerLoginRequestUrl, report).Quietly();
        if (answer.Code != 0)
            Log.Error($"ReportNewPlayerLoginRequest result: {answer.Code}");
    }
}
