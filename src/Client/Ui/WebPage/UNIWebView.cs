namespace Mochuan.Client.Ui;

/// <summary>Where every feature opens a web page.</summary>
public static class UNIWebView
{
    /// <summary>Shows the page inside the client; where the system has no engine for that, in the player's browser.</summary>
    public static void OpenUrl(string url)
    {
        if (!UtilityTools.IsWebAddress(url))
            LegacyQivwq.Log.Error("A page has no web address");
        else if (WindowManger.Inst.Find<IOSUNIWebView>() is { } open)
            open.Open(url);
        else if (IOSUNIWebView.HasEngine)
            AppUIManager.Inst.OpenFGUIByWindow(new IOSUNIWebView(url));
        else
            NativeUtilsWrapper.OpenURLWithExteralExplore(url);
    }
}
