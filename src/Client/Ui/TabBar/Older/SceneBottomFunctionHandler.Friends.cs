namespace Mochuan.Client.Ui;

/// <summary>A button that the bar has no more.</summary>
public static partial class SceneBottomFunctionHandler
{
    public static void FollowClickHandler() => Entrances.Open.Friends();
}
