namespace Mochuan.Client.Features.Share;

/// <summary>Runs the share commands of the service's web pages.</summary>
static class PageShare
{
    const string EventPicture = "/Public/Images/special/20251002/1.png";

    static readonly Dictionary<string, SharePlatform> Platforms = new(StringComparer.OrdinalIgnoreCase)
    {
        ["parlo"] = SharePlatform.PL,
        ["pl"] = SharePlatform.PL,
        ["timeline"] = SharePlatform.PLZone,
        ["yp"] = SharePlatform.YP,
        ["ypzone"] = SharePlatform.YPZone,
    };

    public static void Run(string action, string message)
    {
        var command = JsonFields.ReadJson(message);
        var target = command.GetJsonString("platform").Trim();
        var isKnown = Platforms.TryGetValue(target, out var platform);
        switch (action)
        {
            case "shareToMC":
            case "share" when target.ToUpperInvariant() is "APP" or "MC":
                ShareToAPP_YearOfPlayer();
                break;
            case "share" when isKnown:
                ShareManager.ShareWithPhotoPath(platform, command.GetJsonString("picPath"), command.GetJsonString("thumbPath")).Forget();
                break;
            case "shareUrl" when isKnown:
                ShareManager.ShareWithUrl(platform, command.GetJsonString("title"), command.GetJsonString("desc"), command.GetJsonString("url")).Forget();
                break;
            case "shareToYP":
                ShareManager.ShareWithPhotoPath(SharePlatform.YP, ServiceSettings.Inst.Host(WebHost.Main) + EventPicture).Forget();
                break;
            default:
                Log.Info($"A web page's {action} names nothing to share");
                break;
        }
    }

    static void ShareToAPP_YearOfPlayer() => Chat.SystemNotifyCommand.SendNoticeToLobbyRequest(
        proto.system_notice.NoticeLobbyType.NoticeLobbyTypeQuestionAnswer, NewYearGreetings.Pick(World.Current.Chance), GameUrlConfigManager.Inst.YearOfEventShare);
}
