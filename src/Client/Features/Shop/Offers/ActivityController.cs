using proto.shop;

namespace Mochuan.Client.Features.Shop;

/// <summary>Shows the home page's offers one after the other, and then lets its other pop-ups go on.</summary>
public sealed class ActivityController : SessionSingleton<ActivityController>
{
    Queue<HomePagePopupCfg> homePagePopupCfgs = [];

    /// <summary>How many offers the last reply held.</summary>
    public int ShowCount { get; private set; }

    public async void M_GetHomePagePopupGoodsCfgRequest()
    {
        var offers = (await ShopCommand.M_GetHomePagePopupGoodsCfgRequest(this).Quietly()).Reply?.popup_info ?? [];
        homePagePopupCfgs = new(offers.Where(offer => offer.goods is not null && !string.IsNullOrEmpty(offer.popup_url)));
        ShowCount = homePagePopupCfgs.Count;
        if (ShowCount > 0)
            NextPage();
        else
            FirstPagePopupManager.Inst.Next();
    }

    public void NextPage()
    {
        if (homePagePopupCfgs.TryDequeue(out var offer))
            FirstPagePopupManager.Inst.Show(() => AppUIManager.Inst.OpenFGUIByWindow(new ActivityView(offer)));
    }
}
