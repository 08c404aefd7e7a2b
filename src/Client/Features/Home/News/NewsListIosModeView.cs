/*
 * Shows the news as a scrolling list with a row of tabs. The ListWindow calls the controller with
 * the first index it needs, the controller stores the items and calls NewsListShow, and that draws
 * the rows of the current Tab. OnCreated has to run before NewsListShow or Choose, since it sets
 * the fields they use.
 */
namespace Mochuan.Client.Features.Home;

/// <summary>The home page's news.</summary>
public sealed class NewsListIosModeView(Template panel) : Component
{
    const double RefreshSeconds = 300;

    /// <summary>Height of a row in the template.</summary>
    const double RowHeight = 152;

    NewsListIosModeController controller = null!;
    ScrollViewer scroll = null!;
    ListWindow window = null!;

    public ListNotice Notice { get; } = panel.Child<ListNotice>("notice");

    public int Tab { get; private set; }

    public void NewsListShow()
    {
        var items = controller.GetNewslistByType(Tab).List;
        Notice.ShowCount(items.Count);
        panel.Child<ItemsControl>("AllList").ShowRows(items, "ui://MainPage/NewsRow", RefreshListItem);
    }

    protected override void OnCreated()
    {
        scroll = panel.Child<ScrollViewer>("scroll");
        controller = Object.Add(new NewsListIosModeController(this));
        // Tab is read at each call, so after a switch the same window asks for the new tab.
        window = Object.Add(new ListWindow(
            scroll, panel.Child<ItemsControl>("AllList"), RowHeight, RefreshSeconds, first => controller.RequestNewsList(first, Tab)));
        Notice.Retry += window.Refresh;
        _ = new Choice(panel.Child<UniformGrid>("kinds"), Choose);
    }

    static void RefreshListItem(Template row, News news)
    {
        row.Say("ZX_Detial", StrUtil.GetStr(news.Title));
        row.Say("ZX_Nick", StrUtil.GetStr(news.Author));
        row.Say("ZX_Date", news.CreateTime);
        // Whole division cuts and does not round: 1999 shows as 1K, 19999 as 1W.
        row.Say("ZX_Hot", ShortCount(news.Click));
        row.Say("ZX_Comment", ShortCount(news.CommentCount));
        row.Child<StackPanel>("reads").IsVisible = news.Click > 0;
        row.Child<StackPanel>("comments").IsVisible = news.CommentCount > 0;
        row.Child<Picture>("ZX_NewsImg").Address = news.Thumb;
        row.Pages("picture").Page = news.Thumb.Length > 0 ? 1 : 0;
        // The address is built at the click, so its time and proof are fresh.
        row.OnClick("Button", () => UNIWebView.OpenUrl(news.Page()));
    }

    /// <summary>Thousands as K, ten thousands as W.</summary>
    static string ShortCount(uint count) => count switch
    {
        < 1000 => $"{count}",
        < 10_000 => $"{count / 1000}K",
        _ => $"{count / 10_000}W",
    };

    void Choose(int kind)
    {
        // Tab is set first because both the drawing and the request read it. Items already stored
        // for the new tab are drawn before the refresh.
        Tab = kind;
        scroll.ScrollToHome();
        NewsListShow();
        window.Refresh();
    }
}
