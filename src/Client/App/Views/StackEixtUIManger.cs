namespace Mochuan.Client.App;

/// <summary>Decides what the back key (Escape) does.</summary>
public sealed class StackEixtUIManger : SingletonBase<StackEixtUIManger>
{
    /// <summary>Screens from which the back key leads to another one.</summary>
    static readonly FrozenDictionary<string, string> specialMap = new Dictionary<string, string>
    {
        [SceneType.GameModeSelect] = SceneType.MainScene,
        [SceneType.ZodereChooseScene] = SceneType.MainScene,
        [SceneType.GrandstandScene] = SceneType.MainScene,
        [SceneType.IosSettingScene] = SceneType.MainScene,
        [SceneType.QivPhotoRecognitionScene] = SceneType.MainScene,
        [SceneType.LevelCrashEndPage] = SceneType.MainScene,
        [SceneType.LevelCrashGamingPage] = SceneType.MainScene,
        [SceneType.ChessTestStyleResultPage] = SceneType.MainScene,
        [SceneType.GuideScene] = SceneType.LADScene,
        [SceneType.VipPrivilegePage] = SceneType.QivShopScene,
    }.ToFrozenDictionary();

    /// <summary>Screens on which the back key asks whether to quit.</summary>
    static readonly FrozenSet<string> quitList = new[]
    {
        SceneType.LoginScene,
        SceneType.MainScene,
        SceneType.ChessBookListScene,
        SceneType.OrlenScoreScene,
        SceneType.LADScene,
        SceneType.QivShopScene,
        SceneType.QivShopRevampScene,
        SceneType.TaskScene,
    }.ToFrozenSet();

    /// <summary>One press: what lies above the screen takes it, else the screen itself.</summary>
    public void DealHandler()
    {
        if (AppUIManager.Inst.HasPanel)
            AppUIManager.Inst.PopCloseUI();
        else
            SceneMgr.Inst.CurrentScene?.TakeBackKey();
    }

    /// <summary>What the back key does on a screen that has no rule of its own.</summary>
    public void LeaveScreen(string sceneName)
    {
        if (specialMap.TryGetValue(sceneName, out var target) && SceneType.IsQivShopScene(target))
            Entrances.Open.Shop();
        else if (target is not null)
            AppUIManager.Inst.CreatSceneUI(target);
        else if (quitList.Contains(sceneName))
            AskToQuit();
        else if (sceneName is SceneType.GamingScene or SceneType.RecordScene)
            Msgs.Inst.Fire(eEventType.EscapeKey);
    }

    static void AskToQuit() => NewAlert.Confirm(StrUtil.GetStr("确定要退出应用？"), AppRoot.Inst.Quit, title: StrUtil.GetStr("提示")).DefaultToCancel();
}
