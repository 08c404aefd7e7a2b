namespace Mochuan.Client.Ui;

/// <summary>Measures the shape of the window every few frames and announces when it has changed.</summary>
public sealed partial class ScreenController : SingletonMono<ScreenController>
{
    const int TallRatio = 199, FramesBetweenChecks = 10;

    /// <summary>Height to width, in whole percent.</summary>
    public int CurAppSceneRatio { get; private set; } = Ratio(Stage.Units);

    public SceneScale CurSceneScale => CurAppSceneRatio switch
    {
        >= TallRatio => SceneScale.Portrait_18_9,
        >= 159 => SceneScale.Portrait_16_9,
        >= 100 => SceneScale.Portrait_4_3,
        _ => SceneScale.Landscape_3_4,
    };

    public bool Is2_1Screen => CurAppSceneRatio >= TallRatio;

    protected override void OnStarted()
    {
        ScreenRatioCheck();
        AnnounceMode();
        this.Listen(eEventType.ForceRefreshScreenScale, _ => ScreenRatioCheck());
    }

    protected override void OnUpdate()
    {
        if (World.FrameCount % FramesBetweenChecks == 0)
            ScreenRatioCheck();
    }

    void ScreenRatioCheck()
    {
        var surface = AppUIManager.Inst.Stage.Bounds.Size;
        if (surface.Width <= 0 || Ratio(surface) == CurAppSceneRatio)
            return;
        var formerScale = CurSceneScale;
        CurAppSceneRatio = Ratio(surface);
        AnnounceMode();
        if (CurSceneScale != formerScale)
            Msgs.Inst.Fire(eEventType.ScreenScaleChanged, CurSceneScale);
    }

    void AnnounceMode()
    {
        Msgs.Inst.Fire(eEventType.ScreenOritationChanged, SceneDisplayState.Portrait_18_9);
        Msgs.Inst.Fire(eEventType.LeagcyUIScreenScaleChanged, Is2_1Screen ? SceneDisplayState.Portrait_18_9 : SceneDisplayState.Portrait_16_9);
    }

    static int Ratio(Size surface) => (int)(100 * surface.Height / surface.Width);
}
