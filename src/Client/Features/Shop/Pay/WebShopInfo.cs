namespace Mochuan.Client.Features.Shop;

/// <summary>The web page that sells a course or a coach, to which the user goes back afterwards.</summary>
/// <param name="url">Of a coach's page: {0} takes the user and {1} the time.</param>
public sealed record WebShopInfo(bool IsCourse, int goods_id, string url)
{
    /// <summary>As a course's page knows them.</summary>
    public enum Outcome
    {
        Closed = 1,
        Failed = 2,
        Paid = 3,
    }

    public void GoBack(Outcome outcome)
    {
        var uid = UserInfoData.Inst.Self.uid.ToString(CultureInfo.InvariantCulture);
        if (IsCourse)
            UNIWebView.OpenUrl(ShopHelp.NetLessonUrl((int)outcome, goods_id), fullScreen: true);
        else if (outcome != Outcome.Paid && url.Replace("{0}", uid).Replace("{1}", UtilityTools.GetTimeStampString()) is var page
            && ServiceSettings.Inst.IsOwn(page))
            UNIWebView.OpenUrl(page, fullScreen: true);
    }
}
