using Avalonia.Platform;

namespace Mochuan.Client.Ui;

/// <summary>The panel that shows a web page, drawn by the engine that the system has.</summary>
/// <param name="url">The first page.</param>
/// <param name="fullScreen">Whether the page brings its own way back.</param>
/// <param name="withoutEngine">Runs after the panel has closed because the system has no engine, or one that does not start.</param>
public sealed class IOSUNIWebView(string url, bool fullScreen, Action withoutEngine) : FGUIWindowBaseView
{
    /// <summary>An engine that fails says nothing. One that works takes this long only on a slow machine's first start.</summary>
    const double LongestStart = 15;

    const string EscapePressed = "Escape";

    /// <summary>Key presses inside a page do not reach the window, so the page reports Escape.</summary>
    const string ReportEscape = $"addEventListener('keydown', e => {{ if (e.key == '{EscapePressed}') invokeCSharpAction('{EscapePressed}') }})";

    readonly OnJSCallBack _onJSCallBack = new();
    NativeWebView? webViewObject;
    Uri address = null!;
    LayoutTransformControl page = null!;
    bool isLoaded, isFullScreen;

    public event Action<Uri>? PageLoaded;

    protected override string TemplateAddress => "ui://CommonRes/WebPage";

    public void Open(string address, bool fullScreen)
    {
        isFullScreen = fullScreen;
        Root.Child<Panel>("Panel").IsVisible = true;
        this.address = new Uri(address);
        webViewObject?.Navigate(this.address);
    }

    protected override void Bind(Template root)
    {
        page = root.Child<LayoutTransformControl>("page");
        root.OnClick("close", Close);
        root.OnClick("refresh", () => webViewObject?.Refresh());
        this.Listen(eEventType.CLOSE_WEB_VIEW, CloseWebView);
        this.Listen(eEventType.MAC_BROWER_STATUS_HIDE, CloseWebView);
        Open(url, fullScreen);
        StartEngine();
    }

    /// <summary>
    /// The engine draws over everything else in the window, so it makes room for an alert;
    /// and it knows no scale but the desktop's.
    /// </summary>
    protected override void OnUpdate()
    {
        var isSeen = Tips.Inst.KeepsToTitleBar = isLoaded && AppUIManager.Inst.GetForwardUI() == this;
        webViewObject?.IsVisible = isSeen;
        var unscaled = (TopLevel.GetTopLevel(page)?.RenderScaling ?? 1) / Stage.GetScale(page);
        if (page.LayoutTransform?.Value.M11 != unscaled)
            page.LayoutTransform = new ScaleTransform(unscaled, unscaled);
    }

    protected override void OnDisabled() => Tips.Inst.KeepsToTitleBar = false;

    /// <summary>The first time, the engine takes far longer to load than this panel to open: that is drawn meanwhile.</summary>
    async void StartEngine()
    {
        if (!await Task.Run(HasEngine).For(this))
        {
            GiveUp();
            return;
        }
        var start = Delay(LongestStart, GiveUp);
        webViewObject = new NativeWebView();
        webViewObject.EnvironmentRequested += (_, environment) => UsePrivateMode(environment);
        webViewObject.AdapterCreated += (_, _) => start.Stop();
        webViewObject.NavigationStarted += (_, page) => _onJSCallBack.OnPageStarts(page.Request!.AbsoluteUri);
        webViewObject.NavigationCompleted += (_, page) => OnPageEnds(page.Request!, page.IsSuccess);
        webViewObject.NewWindowRequested += (_, page) =>
        {
            page.Handled = true;
            UNIWebView.OpenUrl(page.Request!.AbsoluteUri);
        };
        webViewObject.WebMessageReceived += (_, message) => OnMessage(message.Body ?? "");
        PageKeys.PassTo(webViewObject);
        page.Child = webViewObject;
        webViewObject.Navigate(address);
    }

    void GiveUp()
    {
        Close();
        withoutEngine();
    }

    static bool HasEngine() => WebViewAdapterInfo.GetAdapterInfo(
        OperatingSystem.IsWindows() ? WebViewAdapterType.WebView2
        : OperatingSystem.IsMacOS() ? WebViewAdapterType.WkWebView
        : WebViewAdapterType.WebKitGtk).IsInstalled;

    /// <summary>The next user must not inherit cookies or storage.</summary>
    static void UsePrivateMode(WebViewEnvironmentRequestedEventArgs environment)
    {
        switch (environment)
        {
            case GtkWebViewEnvironmentRequestedEventArgs gtk:
                gtk.EphemeralDataManager = gtk.ForceX11GdkBackend = true;
                break;
            case WindowsWebView2EnvironmentRequestedEventArgs windows:
                windows.IsInPrivateModeEnabled = true;
                windows.UserDataFolder = Path.Combine(World.Current.Folders.Cache, "web");
                break;
            case AppleWKWebViewEnvironmentRequestedEventArgs apple:
                apple.NonPersistentDataStore = true;
                break;
        }
    }

    async void OnPageEnds(Uri address, bool isSuccess)
    {
        isLoaded = true;
        // A page that failed, or one of another site, has no button to leave by: the title bar stays.
        Root.Child<Panel>("Panel").IsVisible = !(isFullScreen && isSuccess && OnJSCallBack.IsOwn(address.AbsoluteUri));
        _onJSCallBack.OnPageEnds(address.AbsoluteUri, isSuccess);
        _ = webViewObject!.InvokeScript(ReportEscape);
        PageLoaded?.Invoke(address);
        // A title can be forged: pages of other sites are shown by their host.
        var title = OnJSCallBack.IsOwn(address.AbsoluteUri) ? await ReadTitle() : null;
        Root.Say("status", StringHelper.Either(title, address.Host));
    }

    async Task<string?> ReadTitle()
    {
        try
        {
            return await webViewObject!.InvokeScript("document.title");
        }
        catch (Exception) when (webViewObject is not { IsLoaded: true })
        {
            // The page was closed while the script ran.
            return null;
        }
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
