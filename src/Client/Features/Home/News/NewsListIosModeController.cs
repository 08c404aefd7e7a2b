/*
 * Keeps a list per tab and fills it in pages of 50 that the view's list window asks for. A reply
 * goes into the list of the tab it was asked for, and the view redraws only if that tab is still
 * on show.
 */
namespace Mochuan.Client.Features.Home;

/// <summary>Fetches the news page by page.</summary>
public sealed class NewsListIosModeController(NewsListIosModeView view) : Component
{
    const int Request_Count = 50;

    readonly Dictionary<int, OverlapList<News>> m_dicNewsList = [];

    /// <summary>The items of a tab: 0 all, 1 the best, 2 articles, 3 videos, 4 for children.</summary>
    public OverlapList<News> GetNewslistByType(int tab) =>
        m_dicNewsList.TryGetValue(tab, out var list) ? list : m_dicNewsList[tab] = new OverlapList<News>();

    public async void RequestNewsList(int startIndex, int tab)
    {
        // startIndex counts from 0, the address from 1.
        var url = string.Format(CultureInfo.InvariantCulture, GameConfigMgr.Inst.PullWebInfoURL, 0, tab, startIndex + 1, Request_Count);
        var list = GetNewslistByType(tab);
        if (await HttpRequest.Ask(this, HttpRequest.RequestType.Get, url).In(view.Notice, isFree: () => tab == view.Tab && list.List.Count == 0) is not { } reply)
            return;
        News[] items = [.. JsonFields.ReadJsonList(reply)?.Select(News.Read) ?? []];
        // An unchanged page needs no redraw. An empty one goes on, so that the view also hears of
        // a count of 0.
        if (items.SequenceEqual(list.List.Skip(startIndex)) && items.Length > 0)
            return;
        list.AddList(items, startIndex, 0);
        if (tab == view.Tab)
            view.NewsListShow();
    }
}
