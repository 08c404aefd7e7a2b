using System.Text.RegularExpressions;
using Mochuan.Client.Features.Home;
using Mochuan.Client.Features.Profile;
using Mochuan.Client.Features.Shop;

namespace Mochuan.Tests.App;

public sealed class LinkTests : ClientTests
{
    [AvaloniaFact]
    public void Every_link_that_the_client_opens_or_hands_out_leads_to_a_page()
    {
        var client = SignIn("青山");
        Assert.All(client.In(Links), link => Assert.DoesNotContain("这个链接已经失效", Follow(link)));
    }

    [AvaloniaFact]
    public void A_shared_link_to_something_that_is_gone_says_so()
    {
        string[] links = ["/aliveTrain/?eid=0", "/challenge/home?share_id=7", "/pass/run?id=7", "/news/article?id=0", "/getDiamondBill/index.html?uid=q0k0k0k0k0"];
        Assert.All(links, link => Assert.Contains("这个链接已经失效", Follow(Server.Address.Web + link)));
    }

    static string[] Links()
    {
        var (urls, self) = (GameUrlConfigManager.Inst, UserInfoData.Inst.Self);
        string[] formats =
        [
            urls.AgreementUrl, urls.IntimateUrl, urls.ShareAboutUrl, urls.beiAnUrl, urls.LogOutImpPrivacyUrl, urls.CoachRadarRuleUrl,
            urls.AutomaticRenewalUrl, urls.SeasonpassRuleUrl, urls.ChampionRuleUrl, urls.SupportUrl, urls.YearOfEventShare,
            urls.RorozeH5GamingShareURL, urls.ChessH5ShareURL, urls.UniH5LiveShareURL, urls.FriendGamingShareURL, urls.InviteH5ShareURL,
            urls.ShareAPPQRCodeShareURL, urls.ShareOrLenInviteUrl, urls.PhotoRecognitionH5ShareUrl,
            urls.GuessNextRuleWebUrl, urls.GuessNextCommissionRuleWebUrl,
        ];
        return
        [
            .. formats.Select(format => Regex.Replace(format, @"\{\d+\}", "1")),
            ShopHead.DiamondRecordUrl(),
            ShopHead.CoinRecordUrl(),
            ShopHelp.NetLessonUrl(openStudyStatus: 0, goodsId: 0),
            ShopHelp.NetLessonUrl(openStudyStatus: 3, goodsId: 1),
            VipAgreement.Address,
            ReportUser.GetReportUrl(self, "签名"),
            new News(1, "", "", "", "", "") { VideoLength = 1 }.Page(),
        ];
    }

    string Follow(string link)
    {
        var page = Service.Wait(Service.Http.GetStringAsync(link));
        Assert.Contains("<h1>", page);
        return page;
    }
}
