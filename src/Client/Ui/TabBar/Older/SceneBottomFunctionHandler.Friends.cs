namespace Mochuan.Client.Ui;

/// <summary>The button of friends.</summary>
public static partial class SceneBottomFunctionHandler
{
    public static void FollowClickHandler() => Entrances.Open.Friends();
}
