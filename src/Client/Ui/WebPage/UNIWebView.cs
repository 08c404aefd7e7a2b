namespace Mochuan.Client.Ui;

/// <summary>Where every feature opens a web page.</summary>
public static class UNIWebView
{
    /// <summary>Shows the page inside the client; where the system has no engine for that, in the player's browser.</summary>
    /// <param name="url">A web address, or the file name of a packaged page.</param>
    public static void OpenUrl(string url) => OpenUrl(url, fullScreen: false);

    /// <summary>The same; a full-screen page has no title bar and brings its own way back.</summary>
    public static async void OpenUrl(string url, bool fullScreen)
    {
        url = InReadersLanguage(url);
        if ((UtilityTools.IsWebAddress(url) ? url : await PackagedPage.Unpack(url).For(World.Current.Root)) is not { } address)
            Log.Error("A page is neither on the web nor packaged");
        else if (WindowManger.Inst.Find<IOSUNIWebView>() is { } open)
            open.Open(address, fullScreen);
        else if (ServiceSettings.Inst.IsPractice && ServiceSettings.Inst.IsOwn(address) && await ArticleView.Fetch(address).For(World.Current.Root) is { } article)
            AppUIManager.Inst.OpenFGUIByWindow(article);
        else
            AppUIManager.Inst.OpenFGUIByWindow(new IOSUNIWebView(address, fullScreen, () => NativeUtilsWrapper.OpenURLWithExteralExplore(address)));
    }

    /// <summary>The JSON inside a text, from its first brace to its last; empty when there is none.</summary>
    public static string GetRemoveSuffixString(string text) =>
        text.IndexOf('{') is >= 0 and var start && text.LastIndexOf('}') is var end && end > start ? text[start..(end + 1)] : "";

    /// <summary>The practice service has each page in every language, and some are read before anybody has logged in.</summary>
    public static string InReadersLanguage(string url) =>
        ServiceSettings.Inst.IsPractice ? OwnPages.WithReader(url, $"language={LanguageLoader.GetSeverDefineLanguageCode()}") : url;
}
