namespace Mochuan.Client.Features.Profile;

/// <summary>Asks the user to rate the client in the store, when the service wants that asked.</summary>
public sealed class StationCommentView(string app_store_review_url) : FGUIWindowBaseView
{
    enum ReviewType
    {
        ReviewTypeUnknown = 0,
        ReviewTypeGood = 1,
        ReviewTypeBad = 2,
        ReviewTypeIgnore = 3,
    }

    protected override string TemplateAddress => "ui://Comment/CommentPage";

    public static async void CheckPromptAppStoreReview(Component screen)
    {
        var url = GameUrlConfigManager.Inst.app_store_review_url;
        var reply = JsonFields.ReadJson((await HttpRequest.Ask(screen, HttpRequest.RequestType.PostJson, url, Fields()).Quietly()).Reply);
        if (reply.GetJsonInt("prompt_app_store_review") == 1 && reply.GetJsonString("app_store_review_url") is { Length: > 0 } store)
            AppUIManager.Inst.OpenFGUIByWindow(new StationCommentView(store));
    }

    public override void Back() => ReportReviewClick(ReviewType.ReviewTypeIgnore);

    protected override void Bind(Template root)
    {
        root.OnClick("commentCancel", Back);
        root.OnClick("commentOk", () =>
        {
            ReportReviewClick(ReviewType.ReviewTypeGood);
            OpenStore();
        });
        root.OnClick("commentNo", () =>
        {
            ReportReviewClick(ReviewType.ReviewTypeBad);
            AppUIManager.Inst.OpenFGUIByWindow(new FeedbackFguiView());
        });
    }

    static Dictionary<string, object?> Fields() => new()
    {
        ["uid"] = CorvinCommon.Inst.Uid,
        ["token"] = CorvinCommon.Inst.Sign,
        ["client_type"] = CorvinCommon.GetClientType,
        ["device_id_md5"] = LoginCommonHelp.device_id_md5,
        ["channel_id"] = $"{UtilityTools.CurChannelId}",
        ["client_version"] = UtilityTools.CurVersion,
    };

    /// <summary>A phone has the market of its channel.</summary>
    void OpenStore()
    {
        const string App = NativeUtilsWrapper.AppId;
        switch (NativeUtilsWrapper.IsPhone ? UtilityTools.CurChannelId : 0)
        {
            case 10000001:
                NativeUtilsWrapper.LaunchAndroidAppStoreDetial("com.huawei.appmarket", "com.huawei.appmarket.intent.action.AppDetail");
                break;
            case 1008:
                NativeUtilsWrapper.LaunchCommonAndroidAppStoreDetial("com.hihonor.appmarket", $"market://app_details?id={App}");
                break;
            case 50000001:
                NativeUtilsWrapper.LaunchCommonAndroidAppStoreDetial("com.halcyra.android.ypdownloader", $"market://details?id={App}");
                break;
            default:
                NativeUtilsWrapper.OpenURLWithExteralExplore(app_store_review_url);
                break;
        }
    }

    async void ReportReviewClick(ReviewType answer)
    {
        Close();
        var fields = new Dictionary<string, object?>(Fields()) { ["review_type"] = (int)answer };
        var reply = await HttpRequest.Request(HttpRequest.RequestType.PostJson, GameUrlConfigManager.Inst.report_review__url, fields);
        if (JsonFields.ReadJson(reply).GetJsonInt("result") is not 0 and var result)
            Log.Error($"StationCommentView ReportReviewClick error:{result}");
    }
}
