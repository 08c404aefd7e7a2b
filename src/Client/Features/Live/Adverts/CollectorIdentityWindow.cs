namespace Mochuan.Client.Features.Live;

/// <summary>Opens the pages that adverts and shops link to.</summary>
public static class CollectorIdentityWindow
{
    /// <param name="channel">Where in the client the link stood.</param>
    public static void OpenShopUrl(string url, int? channel = null) => UNIWebView.OpenUrl(ShopUrl(url, channel));

    /// <summary>The address with user, time and source added. Only the service's own hosts get these, since they include the login token.</summary>
    public static string ShopUrl(string url, int? channel)
    {
        if (!ServiceSettings.Inst.IsOwn(url))
            return url;
        var fields = new Dictionary<string, object?>
        {
            ["uid"] = UserInfoData.Inst.Self.uid,
            ["createtime"] = UtilityTools.GetUtcTimeStamp(),
            ["token"] = CorvinCommon.Inst.Sign,
        };
        if (channel is not null)
            fields["channel"] = channel;
        var address = new Uri(url);
        var others = address.Query.TrimStart('?').Split('&', StringSplitOptions.RemoveEmptyEntries).Where(pair => !fields.ContainsKey(pair.Split('=')[0]));
        return address.GetLeftPart(UriPartial.Path) + string.Join('&', others.Prepend(WireText.Query(fields))) + address.Fragment;
    }
}
