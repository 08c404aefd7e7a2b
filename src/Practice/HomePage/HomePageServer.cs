using home_page_svr;

namespace Mochuan.Practice.HomePage;

/// <summary>The home page's banners, its season-pass entry and its notices.</summary>
public sealed class HomePageServer(Func<string> site) : IFeatureServer
{
    public int ServerType => 20083;

    public void Receive(Session from, int messageId, ReadOnlyMemory<byte> body)
    {
        switch ((ClientMsgID)messageId)
        {
            case ClientMsgID.MIT_FETCH_BANNER_LIST:
                var banner = new BannerItem
                {
                    banner_type = (int)BannerType.BannerTypeGeneralWeb,
                    general_url = new GeneralWeb { image_url = site() + "/pictures/banner.png", web_url = site() + "/news/article?id=1" },
                };
                from.Send(ServerType, messageId, new FetchBannerListResponse { result = 0, banner_item = { banner } });
                break;
            case ClientMsgID.MIT_HOME_PAGE_BUTTON:
                from.Send(ServerType, messageId, new HomePageButtonResponse { result = (int)ErrCode.MIT_ERR_NOT_BUTTON });
                break;
            case ClientMsgID.MIT_HOME_PAGE_CONFIRM_POPUP:
                from.Send(ServerType, messageId, new HomePageConfirmPopupResponse { result = 0 });
                break;
        }
    }
}
