namespace Mochuan.Client.App;

/// <summary>The names of the screens. Each is also the address of the screen's template.</summary>
public static class SceneType
{
    // Login and updates
    public const string LoginScene = "ScenePrefab/NewLoginScene";
    public const string VersionControlScene = "ScenePrefab/VersionControlScene";
    public const string VersionScene = "ScenePrefab/VersionScene";

    // Home and what its tabs lead to
    public const string MainScene = "FGUIPrefabs/NewIosMainScene";
    public const string TaskScene = "FGUIPrefabs/TaskScene";
    public const string GoldFarmScene = "FGUIPrefabs/GoldFarmScene";
    public const string IosSettingScene = "FGUIPrefabs/IosSetting";

    // Play
    public const string GameModeSelect = "ScenePrefab/GameModeSelect";
    public const string ZodereChooseScene = "ScenePrefab/ZodereChooseScene";
    public const string MatchingScene = "ScenePrefab/MatchingScene";
    public const string GamingScene = "FGUIPrefabs/GoGameScene";
    public const string GameEndScene = "FGUIPrefabs/GoGameEndScene";

    // Records, live rooms and AI
    public const string ChessBookListScene = "ScenePrefab/NewChessListView";
    public const string RecordScene = "FGUIPrefabs/GoNotationPage";
    public const string OlderRecordScene = "ScenePrefab/RecordScene";
    public const string GrandstandScene = "FGUIPrefabs/GrandstandScene";
    public const string OrlenScoreScene = "FGUIPrefabs/NewOrlenScoreScene";
    public const string QivPhotoRecognitionScene = "FGUIPrefabs/QivPhotoRecognitionScene";
    public const string ChessTestStyleResultPage = "FGUIPrefabs/ChessTestStyleResultPage";

    // Life-and-death problems
    public const string GuideScene = "ScenePrefab/GuideScene";
    public const string LADScene = "FGUIPrefabs/LADScene";
    public const string LADChoiceScene = "Ladquestion/LADChoiceScene";
    public const string LADMatchScene = "Ladquestion/LADMatchScene";
    public const string LADSetRuleScene = "Ladquestion/LADSetRuleScene";
    public const string LADInviteScene = "Ladquestion/LADInviteScene";
    public const string QustionGamingScene = "Ladquestion/QustionGamingScene";
    public const string LADEndScene = "Ladquestion/LADEndScene";
    public const string ZadaruvQuestionScene = "Ladquestion/ZadaruvQuestionScene";
    public const string QuestionStudyScene = "Ladquestion/QuestionStudyScene";
    public const string LADQuestionListScene = "ScenePrefab/LADQuestionListScene";
    public const string LADQuestionScene = "ScenePrefab/LADQuestionScene";
    public const string LevelCrashGamingPage = "FGUIPrefabs/LevelCrashGamingPage";
    public const string LevelCrashEndPage = "FGUIPrefabs/LevelCrashEndPage";

    // Shop
    public const string QivShopScene = "FGUIPrefabs/QivShop";
    public const string QivShopRevampScene = "FGUIPrefabs/QivShopRevamp";
    public const string BuyDiamondPage = "FGUIPrefabs/BuyDiamondPage";
    public const string VipPrivilegePage = "FGUIPrefabs/VipPrivilegePage";

    /// <summary>Where the play button of the home page leads, by the play panel chosen last.</summary>
    public static string GameChoiceScene => AppData.Inst.currentPanel switch
    {
        0 or 1 or 2 or 5 => GameModeSelect,
        3 => ZodereChooseScene,
        _ => MainScene,
    };

    public static bool IsQivShopScene(string sceneName) => sceneName is QivShopScene or QivShopRevampScene;
}
