/*
 * Hands out over the web the leaderboard, the news, the agreements and the pictures of the home
 * page. AddTo ties the addresses to their handlers. News lists the articles with links to the page
 * that Read answers, and Read raises the counter whose total News shows as clicks. An article's id
 * is its place in Article.News, counted from 1, in links, pictures and counters alike.
 */
namespace Mochuan.Practice.HomePage;

/// <summary>The lists of the home page that come over the web: the players of the month, and news about the client itself.</summary>
sealed class HomePages(PracticeContext practice)
{
    /// <summary>
    /// Everybody stands in for a uid in the counters, so that reads by different visitors add up in
    /// one place.
    /// </summary>
    const int PlayersListed = 30, Everybody = 0;

    public static void AddTo(PracticeContext practice)
    {
        var (web, pages) = (practice.Web, new HomePages(practice));
        foreach (var (page, agreement) in Article.Agreements)
            web.AddHtml($"/complex/{page}.html", call => agreement.Write(call.Language));
        web.Add("/rank/monthsortapp", _ => pages.Leaderboard());
        web.Add("/news/getnews", pages.News);
        web.AddHtml("/news/article", pages.Read);
        web.AddHtml("/mochuannews/mochuanBVideo.html", call => new Article("练习服务没有视频", "").Write(call.Language));
        web.AddHtml("/redEnvelope2025/home", call => new Article("练习服务没有这项活动", "").Write(call.Language));
        web.AddPicture("/pictures/banner.png", call => BoardPhoto.Take(1008, 426, lines: 19, lead: (int)call.Number("id")));
        // Banner.Draw keeps its pictures by language and headline. Two banners with the same
        // headline would therefore show the same picture, whatever their invitation or photo
        // number.
        web.AddPicture("/pictures/welcome.png", call => Banner.Draw(call.Language, "初来墨川？", "一分钟了解练习服务", 3));
        web.AddPicture("/pictures/ai-pass.png", call => Banner.Draw(call.Language, "AI闯关", "两手棋，哪一手更好？", 1));
        web.AddPicture("/pictures/style.png", call => Banner.Draw(call.Language, "棋风测试", "你的棋像谁？", 2));
        web.AddPicture("/pictures/challenge.png", call => Banner.Draw(call.Language, "死活闯关", "限时作答，逐级通关", 4));
        web.AddPicture("/pictures/coach.png", call => Banner.Draw(call.Language, "AI私教", "每局一份报告", 1));
        web.AddPicture("/pictures/season.png", call => Banner.Draw(call.Language, "赛季奖励", "下棋得积分，升级领奖励", 5));
        web.AddPicture("/pictures/payments.png", call => Banner.Draw(call.Language, "支付都是模拟的", "不会扣除真实的钱", 3));
        web.AddPicture("/pictures/news.png", call => BoardPhoto.Take(240, 180, lines: 9, lead: (int)call.Number("id")));
    }

    /// <summary>
    /// Accounts without a nickname and those that hide their rank are left out. The sort is stable,
    /// so players with equal popularity keep the order of accounts.All.
    /// </summary>
    public static IEnumerable<Account> ByPopularity(AccountStore accounts) =>
        accounts.All.Where(account => account.HasNickname && !account.HidesRank).OrderByDescending(Popularity);

    JsonArray Leaderboard() => new([.. ByPopularity(practice.Accounts)
        .Take(PlayersListed)
        .Select(JsonNode (account) => new JsonObject
        {
            ["uid"] = account.Uid,
            ["grade"] = account.Grade,
            ["nickname"] = account.Nickname,
            ["englishname"] = account.GlobalName,
            ["avatar_url"] = practice.AvatarOf(account),
            ["occupation"] = 0,
            ["popularity"] = Popularity(account),
        })]);

    /// <summary>
    /// Three points for a win, one for a loss or a draw: 4 won, 2 lost and 1 drawn make 12 + 2 + 1
    /// = 15.
    /// </summary>
    public static long Popularity(Account account) => account.Won * 3 + account.Lost + account.Drawn;

    /// <summary>Everything is an article: the tab for videos stays empty.</summary>
    JsonArray News(WebCall call)
    {
        const int videos = 3, forChildren = 4;
        var type = call.Number("type");
        // Types 0, 1 and 2 share the full list, and 4 narrows it to articles for children.
        if (type is < 0 or videos or > forChildren)
            return [];
        // startindex counts from 1, so 1 skips nothing and 3 skips two. A start past the end
        // leaves an empty list.
        var first = (int)Math.Clamp(call.Number("startindex") - 1, 0, Article.News.Length);
        // Numbered before the filter, so an article keeps its id in the children's list: the one
        // at index 4 is still id 5. The skip comes after the filter and counts the articles that
        // remain.
        var items = Article.News.Index().Where(item => type != forChildren || item.Item.IsForChildren);
        return new([.. items.Skip(first).Select(JsonNode (item) => new JsonObject
        {
            ["id"] = item.Index + 1,
            ["title"] = item.Item.Title,
            ["create_time"] = item.Item.Date,
            ["click"] = practice.Counters.Total(Everybody, Reads(item.Index + 1)),
            ["share"] = 0,
            ["thumb"] = $"{practice.Web.Address}/pictures/news.png?id={item.Index + 1}",
            ["comment_count"] = 0,
            ["time_length"] = 0,
            ["author"] = "墨川围棋",
            ["url"] = $"{practice.Web.Address}/news/article?id={item.Index + 1}",
        })]);
    }

    /// <summary>
    /// The counter hangs on the article's place in Article.News, so moving an article would give it
    /// the reads of another.
    /// </summary>
    static string Reads(int article) => $"news.reads.{article}";

    /// <summary>
    /// Numbers outside the list give null before anything is counted.
    /// </summary>
    string? Read(WebCall call)
    {
        var id = (int)call.Number("id");
        if (id < 1 || id > Article.News.Length)
            return null;
        practice.Counters.Add(Everybody, Reads(id));
        return Article.News[id - 1].Write(call.Language, $"/pictures/banner.png?id={id}");
    }
}
