using home_page_svr;

namespace Mochuan.Client.Features.Live;

/// <summary>One advert of the home page's slide show.</summary>
public sealed record BannerItem(BannerType type, string image_url, string webUrl = "")
{
    /// <summary>The web page that it leads to; empty when it has none. Only the service's own pages get the user's identity.</summary>
    public string Page()
    {
        var (self, time) = (UserInfoData.Inst.Self, UtilityTools.GetUtcTimeStamp());
        var token = Uri.EscapeDataString(CorvinCommon.Inst.Sign);
        return type switch
        {
            BannerType.BannerTypeGeneralWeb => OwnPages.WithReader(webUrl, $"uid={self.uid}&createtime={time}&token={token}"),
            BannerType.BannerTypeQuestionAnswer => OwnPages.WithReader(
                GameUrlConfigManager.Inst.YearOfEventShare,
                $"uid={self.uid}&openSource=1&session={token}&token={OwnPages.Proof(time, "requests")}&grade={self.dan}&time={time}"
                + $"&client_type={CorvinCommon.GetClientType}&device_id_md5={LoginCommonHelp.device_id_md5}"),
            _ => "",
        };
    }
}
