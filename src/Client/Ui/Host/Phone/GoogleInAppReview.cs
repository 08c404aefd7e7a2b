namespace Mochuan.Client.Ui;

/// <summary>Asks the store to show its prompt for a rating. Where none appears, the app's page in the store opens.</summary>
public sealed class GoogleInAppReview : SingletonBase<GoogleInAppReview>
{
    const string ReviewManager = "com.qivwq.mcwq.google.ReviewManager", NoError = "0";

    /// <summary>The store does not say that it has skipped the prompt: it only answers sooner than anybody could.</summary>
    const double ShortestPrompt = 1;

    string marketUrl = "";
    double launchedAt;

    public void RequestReview(string marketurl)
    {
        marketUrl = marketurl;
        Start("requestReviewFlow");
    }

    internal void OnReviewRequested(string error)
    {
        launchedAt = World.Current.Time;
        if (error == NoError)
            Start("launchReviewFlow");
        else
            OpenPlayStoreFallback($"Request error: {error}");
    }

    internal void OnReviewLaunched(string error)
    {
        if (error != NoError)
            OpenPlayStoreFallback($"Launch error: {error}");
        else if (World.Current.Time - launchedAt < ShortestPrompt)
            OpenPlayStoreFallback("The prompt was skipped");
    }

    void Start(string step)
    {
        if (NativeUtilsWrapper.Inst.Host.Call(ReviewManager, step) is not true)
            OpenPlayStoreFallback("The host has no store");
    }

    void OpenPlayStoreFallback(string reason)
    {
        Log.Info($"[SmartReview] {reason}");
        NativeUtilsWrapper.OpenURLWithExteralExplore(marketUrl);
    }
}
