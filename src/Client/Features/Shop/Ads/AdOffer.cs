using static Mochuan.Client.Features.Shop.AdwatchRequestType;
using AdScene = proto.adwatch.SceneType;

namespace Mochuan.Client.Features.Shop;

/// <summary>A screen's offer of an advert, from its showing to its reward: offer = Object.Add(new AdOffer(scene, OnAward)).</summary>
/// <param name="awarded">Gets the server's words for the reward.</param>
public sealed class AdOffer(AdScene scene, Action<string> awarded) : Component
{
    /// <summary>The video was watched, and its reward is still to come.</summary>
    bool bIsAdvPlayDone;

    long endOfVideo;

    /// <summary>Tells a screen when the connection is lost (true) and when it is back, so that it offers no video meanwhile.</summary>
    public Action<bool>? ShowOffline { get; init; }

    public void ReportShown() => AdvController.Inst.AdWatchRequest(AdwatchPopupReportRequest, scene);

    /// <summary>The offer's button. A video that is still unrewarded need not be watched again.</summary>
    public void Watch()
    {
        if (bIsAdvPlayDone)
        {
            ReportWatched();
            return;
        }
        AdvController.Inst.AdWatchRequest(AdwatchClickReportRequest, scene);
        AdvController.Inst.LoadAdvertise(scene);
    }

    protected override void OnCreated()
    {
        var adverts = AdvController.Inst;
        adverts.OnAdvertiseResultAction += OnVideoEnded;
        adverts.OnAdvertiseAwardAction += OnAward;
        WhenDestroyed(() =>
        {
            adverts.OnAdvertiseResultAction -= OnVideoEnded;
            adverts.OnAdvertiseAwardAction -= OnAward;
        });
        this.Listen(eEventType.OnQGWChannelDisConnected, _ => ShowOffline?.Invoke(true));
        this.Listen(eEventType.OnQGWChannelConnected, _ =>
        {
            ShowOffline?.Invoke(false);
            ReportWatched();
        });
    }

    void OnVideoEnded()
    {
        if (AdvController.Inst.currentSceneType != scene)
            return;
        (bIsAdvPlayDone, endOfVideo) = (true, UtilityTools.GetTimeStamp());
        ReportWatched();
    }

    void ReportWatched()
    {
        if (bIsAdvPlayDone)
            AdvController.Inst.AdWatchRequest(AdWatchReportRequest, scene, endOfVideo);
    }

    void OnAward(AdScene granted, string words)
    {
        if (granted != scene || !bIsAdvPlayDone || IsGone)
            return;
        bIsAdvPlayDone = false;
        awarded(words);
    }
}
