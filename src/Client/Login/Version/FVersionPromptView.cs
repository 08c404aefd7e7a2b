namespace Mochuan.Client.Login;

/// <summary>Offers or demands a new version, downloads its package and hands that to the host. Nothing is started from here.</summary>
public sealed class FVersionPromptView : EventViewSceneBase
{
    const double Kilo = 1024;

    ProgressBar progress = null!;
    double kilobytesThisSecond;

    public override string SceneName => SceneType.VersionScene;

    static FetchVersionUpdateResponse Offer => VersionControlMgr.Inst.VersionControlInfo;

    public void ShowProgress(long bytes, long total)
    {
        Root.Child<StackPanel>("DownloadGroup").IsVisible = true;
        (progress.Maximum, progress.Value) = (Math.Max(1, total), bytes);
        Root.Say("DownloadedText", $"{Size(bytes / Kilo)}/{Size(total / Kilo)}");
    }

    protected override void Bind(Template root)
    {
        progress = root.Child<ProgressBar>("progress");
        root.Say("VersionText", "V" + Offer.target_version);
        root.Say("ContentText", Offer.update_content);
        root.Child<Button>("NoUpdateButton").IsVisible = Offer.update_type == UpdateType.Optional;
        root.OnClick("NoUpdateButton", VersionControlMgr.Inst.PutUpdateOff);
        root.OnClick("UpdateButton", () => WithSafeAddress(Update));
        root.OnClick("HelpButton", () => WithSafeAddress(NativeUtilsWrapper.OpenURLWithExteralExplore));
        ListenToDownload(HttpDownloadHelper.Inst);
    }

    static string Size(double kilobytes) => kilobytes < Kilo
        ? string.Create(CultureInfo.InvariantCulture, $"{kilobytes:0.0}KB")
        : string.Create(CultureInfo.InvariantCulture, $"{kilobytes / Kilo:0.0}MB");

    /// <summary>A download without encryption could be tampered with.</summary>
    static void WithSafeAddress(Action<string> fetch)
    {
        if (ServiceSettings.IsSafe(Offer.install_url))
            fetch(Offer.install_url);
        else
            NewAlert.ShowAlert(StrUtil.GetStr("暂时没有可用的下载地址，请稍后再试"), AlertType.Ok);
    }

    void ListenToDownload(HttpDownloadHelper download)
    {
        download.DownloadPackageTotalSize += OnTotalSize;
        download.DownloadCurSize += OnCurSize;
        download.DownloadSpeedEvent += OnChunk;
        download.DownloadFailedEvent += OnFailed;
        download.DownloadSuccessEvent += OnSuccess;
        Repeat(1, 1, ShowSpeed);
        WhenDestroyed(() =>
        {
            download.CancelDownloadApkAsyn();
            download.DownloadPackageTotalSize -= OnTotalSize;
            download.DownloadCurSize -= OnCurSize;
            download.DownloadSpeedEvent -= OnChunk;
            download.DownloadFailedEvent -= OnFailed;
            download.DownloadSuccessEvent -= OnSuccess;
        });
    }

    void Update(string address)
    {
        if (Offer.appstore_url is not { } market)
        {
            SetDownloading(true);
            HttpDownloadHelper.Inst.DownloadApkAsyn(address, FileManager.GetFilePath("DownloadFile"));
        }
        else if (NativeUtilsWrapper.IsPhone)
            NativeUtilsWrapper.LaunchAndroidAppStore(market, address);
        else
            NativeUtilsWrapper.OpenURLWithExteralExplore(address);
    }

    void SetDownloading(bool isRunning) => Root.Child<Button>("UpdateButton").IsEnabled = !isRunning;

    void OnTotalSize(long total) => ShowProgress(0, total);

    void OnCurSize(long bytes) => ShowProgress(bytes, (long)progress.Maximum);

    void OnChunk(float kilobytes) => kilobytesThisSecond += kilobytes;

    void ShowSpeed()
    {
        Root.Say("SpeedText", kilobytesThisSecond > 0 ? Size(kilobytesThisSecond) + "/s" : "");
        kilobytesThisSecond = 0;
    }

    void OnFailed(string step)
    {
        Log.Error($"The download of the new version has failed {step}");
        SetDownloading(false);
        NewAlert.ShowAlert(StrUtil.GetStr("升级失败，请确认网络连接和存储权限"), AlertType.Ok);
    }

    void OnSuccess()
    {
        SetDownloading(false);
        NewAlert.ShowAlert(StrUtil.GetStr("您已经下载了最新版本,请确定安装！"), AlertType.Ok, _ => HttpDownloadHelper.Inst.Install_apk(Offer.install_url));
    }
}
