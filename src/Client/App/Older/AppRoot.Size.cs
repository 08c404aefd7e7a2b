namespace Mochuan.Client.App;

public sealed partial class AppRoot
{
    /// <summary>Gives the window this many pixels. One that fills the screen has them when it no longer does.</summary>
    public void SetResoultion(int width, int height)
    {
        if (Window is { } window)
            (window.Width, window.Height) = (width / window.DesktopScaling, height / window.DesktopScaling);
    }
}
