namespace Mochuan.Client.Features.Lad;

public sealed partial class PracticeTypeController
{
    /// <summary>The user has not been at the problems today.</summary>
    public static bool IsLADTip => UI_FSceneBottom.IsLADTip;
}
