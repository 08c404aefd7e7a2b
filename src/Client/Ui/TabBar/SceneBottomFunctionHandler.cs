namespace Mochuan.Client.Ui;

/// <summary>Where the tabs of the bottom bar, and the shortcuts of other screens, lead.</summary>
public static partial class SceneBottomFunctionHandler
{
    /// <summary>What <see cref="AppData.currentPanel"/> is for games on 19 lines, and for fly-cutter games.</summary>
    public const int UsualPanel = 0, FlyCutterPanel = 3;

    public static void MainClickHandler() => Open(SceneType.MainScene);

    public static void ChessClickHandler() => Open(SceneType.ChessBookListScene);

    public static void OrlenClickHandler() => OpenAndNote(SceneType.OrlenScoreScene);

    public static void LADClickHandler() => OpenAndNote(SceneType.LADScene);

    public static void JiaoxueClickHandler() => Open(SceneType.GuideScene);

    public static void TaskClickHandler() => Open(SceneType.TaskScene);

    public static void ShopClickHandler() => Entrances.Open.Shop();

    public static void GoPlayButtonClickHandler() => OpenPlay(UsualPanel, SceneType.GameModeSelect);

    public static void FlyCutterClickHandler() => OpenPlay(FlyCutterPanel, SceneType.ZodereChooseScene);

    public static void SetClickHandler() => Entrances.Open.Settings();

    /// <summary>Leads to the photo of a board; a player who was never asked for the camera is told why first.</summary>
    public static void ShowPhotoRecoginition()
    {
        if (!Permission.Camera.AskIfNew())
            DelayOpenCamera();
    }

    public static void DelayOpenCamera()
    {
        if (Permission.Camera.IsGranted)
        {
            Open(SceneType.QivPhotoRecognitionScene);
            XmlSetting.Inst.m_IsClickedPaizhaoShuzi = true;
            return;
        }
        MainClickHandler();
        Permission.Camera.OfferSettings();
    }

    static void OpenAndNote(string screen)
    {
        if (SceneMgr.Inst.CurSceneName != screen)
            XmlSetting.Inst.SaveOpenPoint();
        Open(screen);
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
