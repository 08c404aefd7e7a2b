using System.Text.Json.Nodes;
using proto.broadcast;

namespace Mochuan.Client.Features.Live;

/// <summary>The way from a broadcast to the fan shop. The web site says whether there is one; its answer is kept for a day.</summary>
sealed class LiveFanShop(Button icon) : Component
{
    const string PrefsKey = "LiveFanShop.ChessboardIcon";
    const int CacheTtlSec = 86400, AndroidBoard = 13;

    /// <summary>An answer holds for the web site that gave it: the practice service has another address at each start.</summary>
    readonly string source = ServiceSettings.Inst.Host(WebHost.News) + "/news/chessboardIcon";

    /// <summary>Null while the icon is to stay hidden.</summary>
    string? appWebpageUrl;

    protected override void OnCreated()
    {
        icon.Click += (_, _) => CollectorIdentityWindow.OpenShopUrl(appWebpageUrl!, AndroidBoard);
        var cache = JsonFields.ReadJson(World.Preferences.GetText(PrefsKey));
        var isKnown = cache.GetJsonString("source") == source;
        appWebpageUrl = isKnown ? LinkOf(cache) : null;
        if (!isKnown || UtilityTools.GetUTCTimeStampSecond() - cache.GetJsonLong("fetched_at") is < 0 or >= CacheTtlSec)
            LoadConfig();
    }

    protected override void OnUpdate() => icon.IsVisible = appWebpageUrl is not null && LiveInfo.Inst.PCRoomType == PCRoomType.RT_LIVE;

    static string? LinkOf(JsonElement config) =>
        config.GetJsonInt("visible") == 1 && config.GetJsonString("app_webpage_url") is var link && UtilityTools.IsWebAddress(link) ? link : null;

    /// <summary>An answer that is of no use leaves the former one in force.</summary>
    async void LoadConfig()
    {
        var answer = await HttpRequest.Ask(this, HttpRequest.RequestType.Get, source).Quietly();
        var config = JsonFields.ReadJson(answer.Reply);
        var (visible, link) = (config.GetJsonInt("visible"), LinkOf(config));
        if (config.GetJsonString("visible").Length == 0 || (visible == 1 && link is null))
            return;
        appWebpageUrl = link;
        var cache = new JsonObject
        {
            ["source"] = source,
            ["visible"] = visible,
            ["app_webpage_url"] = link,
            ["fetched_at"] = UtilityTools.GetUTCTimeStampSecond(),
        };
        World.Preferences.SetText(PrefsKey, cache.ToJsonString());
    }
}
