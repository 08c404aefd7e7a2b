namespace Mochuan.Client.App;

/// <summary>Where features switch screens and open windows.</summary>
public sealed class AppUIManager : SingletonBase<AppUIManager>
{
    public Stage Stage { get; set; } = null!;

    /// <summary>A window is open above the screen.</summary>
    public bool HasPanel => WindowManger.Inst.Top is not null;

    /// <summary>Opens a window: OpenFGUIByWindow(new ShareView(data)).</summary>
    public void OpenFGUIByWindow(FGUIWindowBaseView window) => WindowManger.Inst.Open(window);

    /// <summary>Switches to a screen of <see cref="SceneType"/>. Every window closes first.</summary>
    public void CreatSceneUI(string sceneName)
    {
        ClearAddPanel();
        SceneMgr.Inst.Show(sceneName);
    }

    /// <summary>Closes everything above the screen.</summary>
    public void ClearAddPanel() => WindowManger.Inst.CloseAll();

    /// <summary>While set, nothing on the stage takes taps.</summary>
    public void SetMaskShow(bool show) => Stage.Masked = show;
}
