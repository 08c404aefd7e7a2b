namespace Mochuan.Client.Ui;

/// <summary>Where the tabs of the bottom bar, and the shortcuts of other screens, lead.</summary>
public static class SceneBottomFunctionHandler
{
    /// <summary>The code by which the host's decision about the camera is known.</summary>
    public const int HereCameraGrandCode = 1123;

    /// <summary>The reason for the question shows before it, and stays until the host has the answer.</summary>
    const double SecondsBeforeAsking = 0.1, SecondsToDecide = 60;

    const int UsualPanel = 0, FlyCutterPanel = 3;

    public static void MainClickHandler() => Open(SceneType.MainScene);

    public static void ChessClickHandler() => Open(SceneType.ChessBookListScene);

    public static void OrlenClickHandler() => Open(SceneType.OrlenScoreScene);

    public static void LADClickHandler() => Open(SceneType.LADScene);

    public static void TaskClickHandler() => Open(SceneType.TaskScene);

    public static void ShopClickHandler() => Entrances.Open.Shop();

    public static void GoPlayButtonClickHandler() => OpenPlay(UsualPanel, SceneType.GameModeSelect);

    public static void FlyCutterClickHandler() => OpenPlay(FlyCutterPanel, SceneType.ZodereChooseScene);

    public static void SetClickHandler() => Entrances.Open.Settings();

    /// <summary>Leads to the photo of a board; a player who was never asked for the camera is told why first.</summary>
    public static void ShowPhotoRecoginition()
    {
        if (NativeUtilsWrapper.CheckCameraPremission() != NativeUtilsWrapper.NeverAsked)
        {
            DelayOpenCamera();
            return;
        }
        Tips.Show(StrUtil.GetStr("为提供拍照分析盘面功能，向您申请相机权限"), countdownTime: SecondsToDecide, position: TipsPositionEnum.Top);
        World.Current.Root.Delay(SecondsBeforeAsking, () => NativeUtilsWrapper.GetCameraPremissionGrant(HereCameraGrandCode));
    }

    /// <summary>The host's decision is the request's code and the result, joined by ^.</summary>
    internal static void OnPermissionDecided(object[] data)
    {
        if (data is not [string decision] || !decision.StartsWith($"{HereCameraGrandCode}^", StringComparison.Ordinal))
            return;
        Msgs.Inst.Fire(eEventType.TIP_CLOSE);
        DelayOpenCamera();
    }

    public static void DelayOpenCamera()
    {
        if (NativeUtilsWrapper.CheckCameraPremission() == NativeUtilsWrapper.Granted)
        {
            Open(SceneType.QivPhotoRecognitionScene);
            return;
        }
        MainClickHandler();
        AlertWithTitle.ShowAlert(StrUtil.GetStr("如点击去设置无法跳转，\n请您前往系统设置更改应用权限"), StrUtil.GetStr("拍照数子功能需要使用摄像头"), answer =>
        {
            if (answer == BaseBox.EnumButtonClick.OK)
                NativeUtilsWrapper.ShowAppPrivicySettingPanel();
        });
    }

    static void OpenPlay(int panel, string screen)
    {
        AppData.Inst.currentPanel = panel;
        Open(screen);
    }

    /// <summary>The screen that is shown stays as it is, but for the windows above it.</summary>
    static void Open(string screen)
    {
        if (SceneMgr.Inst.CurSceneName == screen)
            AppUIManager.Inst.ClearAddPanel();
        else
            AppUIManager.Inst.CreatSceneUI(screen);
    }
}
