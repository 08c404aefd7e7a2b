using home_page_svr;

namespace Mochuan.Client.Features.Home;

/// <summary>One advert of the home page's slide show.</summary>
public sealed record BannerItem(BannerType type, string image_url, string webUrl = "");
