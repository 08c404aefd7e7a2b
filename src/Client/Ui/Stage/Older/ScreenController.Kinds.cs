namespace Mochuan.Client.Ui;

/// <summary>The screens of phones.</summary>
public sealed partial class ScreenController
{
    public SceneDisplayState CurAppSceneMode => Is2_1Screen ? SceneDisplayState.Portrait_18_9 : SceneDisplayState.Portrait_4_3;

    public bool Is16_9Screen => CurAppSceneRatio is >= 170 and < TallRatio;

    public bool IsLandScape => CurAppSceneRatio <= 100;
}
