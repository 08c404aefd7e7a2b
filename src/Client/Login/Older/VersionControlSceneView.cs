namespace Mochuan.Client.Login;

/// <summary>The older first screen, which waits for the version check before the login screen shows.</summary>
public sealed class VersionControlSceneView : EventViewSceneBase
{
    public override string SceneName => SceneType.VersionControlScene;

    public override void OnEscapeKeyBack() => NewAlert.Confirm(StrUtil.GetStr("确定要退出游戏？"), AppRoot.Inst.Quit);

    protected override void Bind(Template root)
    {
        this.Listen(eEventType.HIDE_VERSION_UPDATE_UI_DIALOG, _ => ShowLogin());
        this.Listen(eEventType.VERSION_CONTRORL_INFO_UPDATED, _ =>
        {
            if (!VersionControlMgr.Inst.ShowVersionUpdateDialog())
                ShowLogin();
        });
    }

    protected override void OnStarted() => VersionControlMgr.Inst.CheckVersionUpdate();

    protected override void OnUpdate()
    {
        if (VersionControlMgr.Inst.HasPassed)
            ShowLogin();
    }

    static void ShowLogin() => AppUIManager.Inst.CreatSceneUI(SceneType.LoginScene);
}
