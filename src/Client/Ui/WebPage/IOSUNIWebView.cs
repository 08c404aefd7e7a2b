using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Platform;

namespace Mochuan.Client.Ui;

/// <summary>The panel that shows a web page, drawn by the engine that the system has.</summary>
public sealed class IOSUNIWebView(string url) : FGUIWindowBaseView
{
    const string EscapePressed = "Escape";

    /// <summary>The engine keeps the keys of a page to itself.</summary>
    const string TellOfEscape = $"addEventListener('keydown', e => {{ if (e.key == '{EscapePressed}') invokeCSharpAction('{EscapePressed}') }})";

    readonly OnJSCallBack _onJSCallBack = new();
    readonly NativeWebView webViewObject = new();
    LayoutTransformControl page = null!;
    bool isThere;

    public static bool HasEngine => WebViewAdapterInfo.GetAdapterInfo(
        OperatingSystem.IsWindows() ? WebViewAdapterType.WebView2
        : OperatingSystem.IsMacOS() ? WebViewAdapterType.WkWebView
        : WebViewAdapterType.WebKitGtk).IsInstalled;

    protected override string TemplateAddress => "ui://CommonRes/WebPage";

    public void Open(string address) => webViewObject.Navigate(new Uri(address));

    protected override void Bind(Template root)
    {
        webViewObject.EnvironmentRequested += (_, environment) => KeepNothing(environment);
        webViewObject.NavigationStarted += (_, page) => _onJSCallBack.OnPageStarts(page.Request!.AbsoluteUri);
        webViewObject.NavigationCompleted += (_, page) => OnPageEnds(page.Request!, page.IsSuccess);
        webViewObject.NewWindowRequested += (_, page) =>
        {
            page.Handled = true;
            UNIWebView.OpenUrl(page.Request!.AbsoluteUri);
        };
        webViewObject.WebMessageReceived += (_, message) => OnMessage(message.Body ?? "");
        page = root.Child<LayoutTransformControl>("page");
        page.Child = webViewObject;
        root.OnClick("close", Close);
        root.OnClick("refresh", () => webViewObject.Refresh());
        this.Listen(eEventType.CLOSE_WEB_VIEW, CloseWebView);
        Open(url);
    }

    /// <summary>
    /// The engine draws over everything else in the window, so it makes room for an alert;
    /// and it knows no scale but the desktop's.
    /// </summary>
    protected override void OnUpdate()
    {
        Tips.Inst.KeepsToTitleBar = webViewObject.IsVisible = isThere && AppUIManager.Inst.GetForwardUI() == this;
        var unscaled = (TopLevel.GetTopLevel(page)?.RenderScaling ?? 1) / Stage.GetScale(page);
        if (page.LayoutTransform?.Value.M11 != unscaled)
            page.LayoutTransform = new ScaleTransform(unscaled, unscaled);
    }

    protected override void OnDisabled() => Tips.Inst.KeepsToTitleBar = false;

    /// <summary>What the pages of one user stored must not greet the next.</summary>
    static void KeepNothing(WebViewEnvironmentRequestedEventArgs environment)
    {
        switch (environment)
        {
            case GtkWebViewEnvironmentRequestedEventArgs gtk:
                gtk.EphemeralDataManager = gtk.ForceX11GdkBackend = true;
                break;
            case WindowsWebView2EnvironmentRequestedEventArgs windows:
                windows.IsInPrivateModeEnabled = true;
                break;
            case AppleWKWebViewEnvironmentRequestedEventArgs apple:
                apple.NonPersistentDataStore = true;
                break;
        }
    }

    async void OnPageEnds(Uri address, bool isSuccess)
    {
        isThere = true;
        _onJSCallBack.OnPageEnds(address.AbsoluteUri, isSuccess);
        _ = webViewObject.InvokeScript(TellOfEscape);
        // Anybody can call a page anything: only the service's own go by their titles.
        var title = OnJSCallBack.IsOwn(address.AbsoluteUri) ? await webViewObject.InvokeScript("document.title") : null;
        Root.Child<TextBlock>("status").Text = string.IsNullOrEmpty(title) ? address.Host : title;
    }

    void OnMessage(string message)
    {
        if (message == EscapePressed)
            Close();
        else
            _onJSCallBack.OnJSCall(message);
    }

    void CloseWebView(object[] data) => Close();
}
