using home_page_svr;
using Mochuan.Client.Features.Home;
using BannerItem = Mochuan.Client.Features.Live.BannerItem;

namespace Mochuan.Tests.Features.Home;

public sealed class NewsTests : IDisposable
{
    readonly TestWorld world = new();

    public NewsTests() => File.WriteAllText(Path.Combine(world.Folder, "settings.json"), """{ "servers": { "main": "https://go.example", "news": "https://news.example" } }""");

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("", "")]
    [InlineData("pic/a.jpg", "https://news.example/pic/a.jpg")]
    [InlineData("/pic/a.jpg", "https://news.example/pic/a.jpg")]
    [InlineData("https://else.example/a.jpg", "https://else.example/a.jpg")]
    [InlineData("https://news.example/HTTP://else.example/a.jpg", "HTTP://else.example/a.jpg")]
    public void A_picture_is_found_however_its_address_is_written(string thumb, string address) =>
        Assert.Equal(address, News.Read(JsonFields.ReadJson($$"""{ "thumb": "{{thumb}}" }""")).Thumb);

    [Theory]
    [InlineData("https://news.example/1?x=1", true)]
    [InlineData("https://go.example/1", true)]
    [InlineData("http://news.example/1", false)]
    [InlineData("https://news.example.evil.example/1", false)]
    [InlineData("https://news.example@evil.example/1", false)]
    [InlineData("1", false)]
    public void Only_the_services_own_pages_learn_who_reads_them(string page, bool isOwn)
    {
        (UserInfoData.Inst.Self.uid, CorvinCommon.Inst.Sign) = (7, "a+b=");
        var news = new News(1, "", "", "", "", page).Page();
        var advert = new BannerItem(BannerType.BannerTypeGeneralWeb, "", page).Page();
        if (!isOwn)
        {
            Assert.Equal((page, page), (news, advert));
            return;
        }
        Assert.Matches(@"^[^?]+\?(x=1&)?uid=7&t=\d+&knit=\w{32}&", news);
        Assert.Matches(@"^[^?]+\?(x=1&)?uid=7&createtime=\d+&token=a%2Bb%3D$", advert);
    }
}
