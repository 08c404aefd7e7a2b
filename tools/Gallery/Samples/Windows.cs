using Mochuan.Client.App;

namespace Mochuan.Gallery;

/// <summary>For samples that fill a window once it is open.</summary>
static class Windows
{
    public static T Open<T>(T window) where T : FGUIWindowBaseView
    {
        AppUIManager.Inst.OpenFGUIByWindow(window);
        return window;
    }
}
