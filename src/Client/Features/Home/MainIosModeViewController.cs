using home_page_svr;
using Mochuan.Client.Features.Play;
using BannerItem = Mochuan.Client.Features.Live.BannerItem;

namespace Mochuan.Client.Features.Home;

/// <summary>Asks the servers for what the home page shows, and keeps its counts fresh while it is on the stage.</summary>
public sealed partial class MainIosModeViewController(MainIosModeView view) : Component
{
    const string HomePageButton = "HomePageButton";
    const double PeopleCountSeconds = 1, FieldCountSeconds = 60, SecondsAfterReconnect = 4;

    /// <summary>Less urgent requests are delayed until the page has its content.</summary>
    const double SecondsUntilPopups = 1, SecondsUntilAddresses = 4;

    const double FirstBannerPause = 30, LongestBannerPause = 1800;

    double bannerPause = FirstBannerPause;
    DelayedCall? fieldCounts;

    /// <summary>The home page's controller while the page is shown.</summary>
    public static MainIosModeViewController? Instance => MainIosModeView.Instance?.Controller;

    /// <summary>The number of players in one group of the play types.</summary>
    public static long GetPeopleNumber(PlayTypeItem.ChoiceSceneType group) =>
        GameConfigMgr.Inst.GameChoiceConfigListByType(group).Sum(type => type.typeInfos.Sum(info => (long)info.OnlineNum));

    protected override void OnCreated()
    {
        this.Listen(eEventType.NEW_HALL_ALL_PEOPLE_NUM_NETWORK_RSP, OnRequestAllPeopleNumber);
        this.Listen(eEventType.OnQGWChannelConnected, OnConnSuccess);
        view.SetIsShowPermitCtrl(World.Preferences.GetText(HomePageButton) == "1");
    }

    protected override void OnStarted()
    {
        Repeat(0, PeopleCountSeconds, RequestAllPeopleNumber);
        GetHomePageBannerListAdInfo();
        Guess.GuessPanelController.Inst.RequestTerms();
        AskForSeasonPass();
        fieldCounts = Repeat(0, FieldCountSeconds, RequestAllFieldInfo);
        Delay(SecondsUntilPopups, SystemPromptController.Inst.CheckIfAlreadyShowUserTheDiamondConfirmDialogInHomePage);
        Delay(SecondsUntilAddresses, () => DynamicIPConfigManger.Inst.PullAndSaveServerConfig().Forget());
    }

    void OnConnSuccess(object[] data)
    {
        fieldCounts?.Stop();
        fieldCounts = Repeat(SecondsAfterReconnect, FieldCountSeconds, RequestAllFieldInfo);
    }

    void RequestAllFieldInfo()
    {
        if (IsRunning)
            GameSvrMgrCommand.FetchAllScenePlayerNum();
    }

    void RequestAllPeopleNumber()
    {
        if (IsRunning)
            NetCommandsFactory.Inst.MiscCommands.RequestGetAllPeopleNumber();
    }

    void OnRequestAllPeopleNumber(object[] data)
    {
        if (data is [int count])
            view.ShowTotalGameOnlineNumber(count);
    }

    async void GetHomePageBannerListAdInfo() => SetAdBannerListInfo((await MainPageService.Inst.FetchBannerListRequest(this)).Reply);

    /// <summary>A service without banners is asked again, but less and less often.</summary>
    public void SetAdBannerListInfo(FetchBannerListResponse? reply)
    {
        if (reply is not null)
        {
            BannerItem[] banners = [.. reply.banner_item.Select(ReadBanner).OfType<BannerItem>()];
            view.ShowBanners(banners);
            if (banners.Length > 0)
                return;
        }
        Delay(bannerPause, GetHomePageBannerListAdInfo);
        bannerPause = Math.Min(2 * bannerPause, LongestBannerPause);
    }

    /// <summary>Null for a kind that this client does not know.</summary>
    static BannerItem? ReadBanner(home_page_svr.BannerItem banner)
    {
        var type = (BannerType)(banner.banner_type ?? 0);
        var picture = type switch
        {
            BannerType.BannerTypeAiVs => banner.item_ai_vs?.image_url,
            BannerType.BannerTypeQiFeng => banner.item_qi_feng?.image_url,
            BannerType.BannerTypeExerChallenge => banner.item_exer_challenge?.image_url,
            BannerType.BannerTypeGeneralWeb or BannerType.BannerTypeQuestionAnswer => banner.general_url?.image_url,
            BannerType.BannerTypeSeason => banner.season_match?.image_url,
            BannerType.BannerTypeAiCoachShop => banner.banner_url,
            _ => null,
        };
        return string.IsNullOrEmpty(picture) ? null : new BannerItem(type, picture, banner.general_url?.web_url ?? "");
    }

    async void AskForSeasonPass()
    {
        if (await MainPageService.Inst.HomePageButtonRequest(this) is not { Code: { } code })
            return;
        var isOffered = code == 0;
        World.Preferences.SetText(HomePageButton, isOffered ? "1" : "0");
        view.SetIsShowPermitCtrl(isOffered);
    }
}
