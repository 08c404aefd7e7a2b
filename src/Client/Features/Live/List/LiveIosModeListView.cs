using Avalonia.Collections;
using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.Lad;
using Mochuan.Client.Features.Tasks;
using proto.broadcast_svr_mgr;
using BannerType = home_page_svr.BannerType;

namespace Mochuan.Client.Features.Live;

/// <summary>The home page's list of broadcast games, led by a slide show of the most watched ones and the adverts.</summary>
public sealed class LiveIosModeListView(Template panel) : Component
{
    /// <summary>Tabs of the list. The first and the last are tabs of the home page, too.</summary>
    public const int AllGames = 0, MatchGames = 1, ServiceGames = 2;

    const int _reqCount = 50;
    const int MostPages = 4;
    const double RefreshSeconds = 20, SecondsOnLastPage = 5, SecondsOnAdvert = 3;

    /// <summary>Height of a row in the template.</summary>
    const double RowHeight = 126;

    /// <summary>Where the banners lead that have no web page.</summary>
    static readonly Dictionary<BannerType, Action> BannerActions = new()
    {
        [BannerType.BannerTypeAiVs] = () => AiPassController.Inst.ShowPanel(),
        [BannerType.BannerTypeNews] = () => Entrances.Open.News(),
        [BannerType.BannerTypeQiFeng] = ChessStyleController.ShowStart,
        [BannerType.BannerTypeExerChallenge] = () => AppUIManager.Inst.OpenFGUIByWindow(new ChallengeLevelView()),
        [BannerType.BannerTypeSeason] = () => PermitController.ShowPermitView(PermitView.TasksTab),
        [BannerType.BannerTypeAiCoachShop] = () => Entrances.Open.CoachMembership(),
    };

    LiveListIosModeController controller = null!;
    ScrollViewer scroll = null!;
    ItemsControl rows = null!;
    Carousel hotSlideShowList = null!;
    Panel hotSlideShow = null!;
    Choice kinds = null!;
    Pages c2 = null!;
    ListNotice notice = null!;
    readonly AvaloniaList<Template> slides = [];
    IReadOnlyList<BannerItem> banners = [];
    DelayedCall? backToFirst;
    ListWindow window = null!;
    int tab;
    bool needShowAd, showsTwo;

    /// <summary>With two slides in sight, the last but one brings the last with it.</summary>
    int LastPage => slides.Count - (showsTwo ? 2 : 1);

    BroadcastRoomList Rooms => controller.GetRoomlistByType(LiveListIosModeController.roomType(tab));

    /// <summary>Shows the games of another tab of the home page. Only that of all games leaves a choice.</summary>
    public void OnParentTabChange(int index)
    {
        kinds.Page = index;
        panel.Child<Panel>("kinds").IsVisible = index == AllGames;
        ShowTab(index);
    }

    public void ShowBanners(IReadOnlyList<BannerItem> adverts)
    {
        banners = adverts;
        ShowSlides();
    }

    public void LiveListShow()
    {
        rows.RefillRows(Rooms.m_lisRoomList, "ui://MainPage/LiveRow", ShowRow);
        ShowSlides();
        if (Rooms.IsKnown)
            notice.ShowCount(rows.ItemCount + slides.Count);
    }

    public void ShowNoAnswer()
    {
        if (!Rooms.IsKnown)
            notice.ShowNoAnswer();
    }

    protected override void OnCreated()
    {
        scroll = panel.Child<ScrollViewer>("scroll");
        rows = panel.Child<ItemsControl>("AllList");
        hotSlideShow = panel.Child<Panel>("hotSlideShow");
        hotSlideShowList = panel.Child<Carousel>("hotSlideShowList");
        kinds = new(panel.Child<Panel>("kinds"), ShowTab);
        c2 = panel.Pages("c2");
        notice = panel.Child<ListNotice>("notice");
        controller = Object.Add(new LiveListIosModeController(this));
        window = Object.Add(new ListWindow(scroll, rows, RowHeight, RefreshSeconds, first => controller.RequestRoomList(tab, first, _reqCount)));
        notice.Retry += Refresh;
        notice.ShowLoading();

        hotSlideShowList.ItemsSource = slides;
        hotSlideShowList.SelectionChanged += (_, _) => OnPageShown();
        hotSlideShow.SizeChanged += (_, _) => FitSlides();
        hotSlideShow.AddHandler(InputElement.KeyDownEvent, LeaveSlides, RoutingStrategies.Tunnel);
        hotSlideShow.AddHandler(InputElement.KeyDownEvent, OnSlideKey, handledEventsToo: true);
        for (var page = 0; page < MostPages; page++)
        {
            var target = page;
            panel.OnClick($"select{page}", () => hotSlideShowList.SelectedIndex = target);
        }
        this.Listen(eEventType.MAIN_HOT_LIST_AD, OnShowAdEvent);
    }

    /// <summary>
    /// Who comes back from watching or playing sees the last slide, an advert, for a moment. With two slides in sight one is there anyway,
    /// and none has to move from under the pointer.
    /// </summary>
    protected override void OnEnabled()
    {
        if (!needShowAd || showsTwo || banners.Count == 0)
            return;
        needShowAd = false;
        hotSlideShowList.SelectedIndex = LastPage;
        GoBackAfter(SecondsOnAdvert);
    }

    void ShowTab(int index)
    {
        tab = index;
        scroll.ScrollToHome();
        LiveListShow();
        Refresh();
    }

    void Refresh()
    {
        if (!Rooms.IsKnown)
            notice.ShowLoading();
        window.Refresh();
    }

    /// <param name="data">The name of the screen that is being left.</param>
    void OnShowAdEvent(object[] data)
    {
        needShowAd = data is [SceneType.GrandstandScene or SceneType.GameModeSelect or SceneType.ZodereChooseScene];
        if (!needShowAd && IsRunning)
            hotSlideShowList.SelectedIndex = 0;
    }

    void ShowRow(Template row, SortedRoomBriefInfo entry)
    {
        LiveRoomText.Show(row, entry.room_info);
        LiveRoomText.ShowState(row, entry.room_info, isFirst: string.IsNullOrEmpty(row.Child<TextBlock>("title").Text));
        var kind = LiveRoomText.Kind(entry.room_info);
        row.Say("kind", kind);
        row.Child<Border>("kindTag").IsVisible = kind.Length > 0;
        row.Child<IconText>("takesStakes").IsVisible = LiveRoomText.OffersSupport(entry.room_info);
        row.OnClick("Button", () => controller.EnterRoom(tab, entry));
    }

    /// <summary>The slides are reused, so that a refresh does not change the one shown.</summary>
    void ShowSlides()
    {
        object[] pages = [.. Rooms.m_hotRoomList.Concat<object>(banners).Take(MostPages)];
        hotSlideShow.IsVisible = pages.Length > 0;
        while (slides.Count < pages.Length)
        {
            var slide = Template.Load("ui://MainPage/LiveSlide");
            (slide.Width, slide.HorizontalAlignment) = (PageColumns.Width, HorizontalAlignment.Left);
            slides.Add(slide);
        }
        while (slides.Count > pages.Length)
            slides.RemoveAt(slides.Count - 1);
        foreach (var (slide, page) in slides.Zip(pages))
            ShowSlide(slide, page);
        FitSlides();
    }

    /// <summary>A wide page shows two slides at once, each on a card of its own.</summary>
    void FitSlides()
    {
        showsTwo = PageColumns.CountIn(hotSlideShow.Bounds.Width, PageColumns.Gap) > 1 && slides.Count > 1;
        var (gap, step) = showsTwo ? (PageColumns.Gap, PageColumns.Width + PageColumns.Gap) : (0, 0);
        panel.Child<Grid>("slideCards").ColumnDefinitions =
            new(hotSlideShow.Bounds.Width > PageColumns.Width ? $"{PageColumns.Width},{PageColumns.Gap},*" : "*,0,0");
        panel.Child<Border>("secondCard").IsVisible = showsTwo;
        panel.Child<Panel>("slideView").Margin = new(0, 0, -gap, 0);
        // The chosen slide stands in the carousel's middle: what is left of it lies out of sight.
        hotSlideShowList.Margin = new(-step, 0, 0, 0);
        hotSlideShowList.ViewportFraction = showsTwo ? 1 / 3.0 : 1;
        for (var page = 0; page < MostPages; page++)
            panel.Child<Button>($"select{page}").IsVisible = LastPage > 0 && page <= LastPage;
        if (hotSlideShowList.SelectedIndex > LastPage)
            hotSlideShowList.SelectedIndex = LastPage;
    }

    /// <summary>From the first page, the left arrow leads on to what stands beside the slides.</summary>
    void LeaveSlides(object? sender, KeyEventArgs e)
    {
        if (e.Key == Key.Left && hotSlideShowList.SelectedIndex == 0)
            ArrowKeys.Use(e);
    }

    /// <summary>The arrow keys turn the pages: the focus goes along.</summary>
    void OnSlideKey(object? sender, KeyEventArgs e)
    {
        if (e.Key is not (Key.Left or Key.Right) || !hotSlideShow.IsKeyboardFocusWithin || hotSlideShowList.SelectedItem is not Template slide)
            return;
        hotSlideShowList.UpdateLayout();
        slide.Child<Button>("Button").Focus(NavigationMethod.Directional);
    }

    /// <summary>Returns from the last slide to the first after a while.</summary>
    void OnPageShown()
    {
        if (hotSlideShowList.SelectedIndex > LastPage)
            hotSlideShowList.SelectedIndex = LastPage;
        c2.Page = Math.Max(0, hotSlideShowList.SelectedIndex);
        backToFirst?.Stop();
        if (hotSlideShowList.SelectedIndex > 0 && hotSlideShowList.SelectedIndex == LastPage)
            GoBackAfter(SecondsOnLastPage);
    }

    /// <summary>A slide stays for as long as the pointer rests on it: a click must not meet the next one.</summary>
    void GoBackAfter(double seconds)
    {
        backToFirst?.Stop();
        backToFirst = Delay(seconds, () =>
        {
            if (hotSlideShow.IsPointerOver)
                GoBackAfter(SecondsOnAdvert);
            else
                hotSlideShowList.SelectedIndex = 0;
        });
    }

    void ShowSlide(Template slide, object page)
    {
        slide.Pages("Kind").Page = page is BannerItem ? 1 : 0;
        if (page is BannerItem banner)
        {
            slide.Child<Picture>("ad").Address = banner.image_url;
            slide.OnClick("Button", () => OnClickBannerAd(banner));
        }
        else if (page is SortedRoomBriefInfo entry)
        {
            LiveRoomText.Show(slide, entry.room_info);
            LiveRoomText.ShowState(slide, entry.room_info, isFirst: entry.room_info.ob_count is not > 0);
            LiveRoomText.ShowQuestion(slide, entry.room_info);
            LiveRoomText.DrawBoard(slide.Child<MiniBoard>("MiniBoard"), entry.room_info);
            slide.OnClick("Button", () => controller.EnterRoom(tab, entry));
        }
    }

    static void OnClickBannerAd(BannerItem banner)
    {
        if (banner.Page() is { Length: > 0 } page)
            UNIWebView.OpenUrl(page);
        else
            BannerActions.GetValueOrDefault(banner.type)?.Invoke();
    }
}
