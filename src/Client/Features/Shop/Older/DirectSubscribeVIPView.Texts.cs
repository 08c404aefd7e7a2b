namespace Mochuan.Client.Features.Shop;

public sealed partial class DirectSubscribeVIPView
{
    /// <summary>The web side's text about the user's subscriptions; empty when no answer comes.</summary>
    public static Task<string> GetSubscribeConfigAsyncHttp()
    {
        var time = UtilityTools.GetUtcTimeStamp();
        return HttpRequest.Request(
            HttpRequest.RequestType.PostJson,
            GameUrlConfigManager.Inst.HttpWebMainUrl + "/HttpFetchSubscribeInfo",
            new Dictionary<string, object?> { ["uid"] = $"{UserInfoData.Inst.Self.uid}", ["time_s"] = $"{time}", ["key"] = OwnPages.Proof(time, "requests") });
    }
}
