using Avalonia;

namespace Mochuan.Client.Ui;

/// <summary>
/// Knows the shape of the surface that screens are laid out on, and announces when it changes.
/// The stage is a tall one, in any window.
/// </summary>
public sealed class ScreenController : SingletonBase<ScreenController>
{
    const int TallRatio = 199;

    /// <summary>Height to width, in whole percent.</summary>
    public int CurAppSceneRatio { get; private set; } = Ratio(Stage.Units);

    public SceneDisplayState CurAppSceneMode => IsTall ? SceneDisplayState.Portrait_18_9 : SceneDisplayState.Portrait_4_3;

    public SceneScale CurSceneScale => CurAppSceneRatio switch
    {
        >= TallRatio => SceneScale.Portrait_18_9,
        >= 159 => SceneScale.Portrait_16_9,
        >= 100 => SceneScale.Portrait_4_3,
        _ => SceneScale.Landscape_3_4,
    };

    /// <summary>The units that fill the surface: a wider one is as high as a tall one.</summary>
    public Size DesignSize => IsTall ? Stage.Units : Stage.Units.WithWidth(Math.Floor(Stage.Units.Height * 100 / CurAppSceneRatio));

    bool IsTall => CurAppSceneRatio >= TallRatio;

    public void ScreenRatioCheck(Size surface)
    {
        if (Ratio(surface) == CurAppSceneRatio)
            return;
        CurAppSceneRatio = Ratio(surface);
        Msgs.Inst.Fire(eEventType.ScreenOritationChanged, SceneDisplayState.Portrait_18_9);
        Msgs.Inst.Fire(eEventType.LeagcyUIScreenScaleChanged, IsTall ? SceneDisplayState.Portrait_18_9 : SceneDisplayState.Portrait_16_9);
    }

    static int Ratio(Size surface) => (int)(100 * surface.Height / surface.Width);
}
