using System.Net;
using System.Text.Json.Nodes;
using Mochuan.Practice.Accounts;

namespace Mochuan.Practice.Web;

/// <summary>The lists of the home page that come over the web: the players of the month, and news about the client itself.</summary>
public sealed class HomePages(AccountStore accounts)
{
    const int PlayersListed = 30;

    static readonly (string Title, string Date, string Text)[] news =
    [
        ("练习服务已就绪：登录、匹配、对局都在本机完成", "2025-06-01",
            "练习服务随客户端一起启动，最后一个客户端关闭一分钟后自动退出。它只在本机运行，不连接任何外部服务器。"),
        ("想找对手？再开一个窗口就行", "2025-05-28",
            "用另一个配置名再启动一次客户端，两个窗口各登录一个账号，选择同一种友谊对局，就会匹配到一起。"),
        ("和 AI 下一盘：从 18 级到 5 段", "2025-05-20",
            "在“对弈”里选择 AI 对局，可以选棋盘大小、让子和执黑执白。安装了对弈引擎时棋力更强。"),
        ("数子、和棋、悔棋，都要双方同意", "2025-05-12",
            "提出申请后对方有 15 秒考虑。没有回应视为不同意，计时继续。升降级对局不能悔棋。"),
        ("断线了别着急", "2025-05-06",
            "对局中掉线会开始断线计时，重新连上后棋盘、用时和手数都会恢复。"),
    ];

    /// <summary>What the agreements of a service on the player's own machine come down to.</summary>
    static readonly (string Page, string Title, string Text)[] agreements =
    [
        ("qivwqhduseragreement", "用户协议", "练习服务供你在自己的电脑上下棋和练习，不收费，也不提供任何担保。"),
        ("qivwqhdprivacyprotectionguidelines", "隐私政策", "账号、对局和设置只保存在这台电脑上，不会发送到其他地方。"),
        ("gothirdpartyinformationsharinglist", "第三方信息共享清单", "练习服务不与任何第三方共享信息。"),
    ];

    readonly int[] reads = new int[news.Length];

    public void AddTo(WebSide web)
    {
        foreach (var (page, title, text) in agreements)
            web.AddHtml($"/complex/{page}.html", _ => Document(title, "", text));
        web.Add("/rank/monthsortapp", _ => Leaderboard(web.Address));
        web.Add("/news/getnews", call => News(call, web.Address));
        web.AddHtml("/news/article", Article);
        web.AddPicture("/pictures/banner.png", _ => BoardPhoto.Take(1008, 426, lines: 19, lead: 3));
        web.AddPicture("/pictures/news.png", call => BoardPhoto.Take(240, 180, lines: 9, lead: (int)call.Number("id")));
    }

    JsonArray Leaderboard(string site) => new([.. accounts.Accounts
        .Where(account => account.IsRegistered && !account.HidesRank)
        .OrderByDescending(Popularity)
        .Take(PlayersListed)
        .Select(JsonNode (account) => new JsonObject
        {
            ["uid"] = account.Uid,
            ["grade"] = account.Grade,
            ["nickname"] = account.Nickname,
            ["avatar_url"] = site + account.AvatarPath,
            ["occupation"] = 0,
            ["popularity"] = Popularity(account),
        })]);

    static long Popularity(Account account) => account.Won * 3 + account.Lost + account.Drawn;

    /// <summary>Everything is an article: the tabs for videos and for children stay empty.</summary>
    JsonArray News(WebCall call, string site)
    {
        const int everything = 0, essence = 1, articles = 2;
        if (call.Number("type") is not (everything or essence or articles))
            return [];
        var first = (int)Math.Clamp(call.Number("startindex") - 1, 0, news.Length);
        return new([.. news.Index().Skip(first).Select(JsonNode (item) => new JsonObject
        {
            ["id"] = item.Index + 1,
            ["title"] = item.Item.Title,
            ["create_time"] = item.Item.Date,
            ["click"] = reads[item.Index],
            ["share"] = 0,
            ["thumb"] = $"{site}/pictures/news.png?id={item.Index + 1}",
            ["comment_count"] = 0,
            ["time_length"] = 0,
            ["author"] = "墨川围棋",
            ["url"] = $"{site}/news/article?id={item.Index + 1}",
        })]);
    }

    string? Article(WebCall call)
    {
        var id = (int)call.Number("id");
        if (id < 1 || id > news.Length)
            return null;
        reads[id - 1]++;
        var (title, date, text) = news[id - 1];
        return Document(title, date, text);
    }

    static string Document(string title, string date, string text) => $"""
        <!doctype html><html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
        <title>{WebUtility.HtmlEncode(title)}</title>
        <body style="max-width:40em;margin:2em auto;padding:0 1em;font:1.1em/1.8 sans-serif;background:#f3f4f1;color:#1c2429">
        <h2>{WebUtility.HtmlEncode(title)}</h2><p style="color:#5f6b73">{date}</p><p>{WebUtility.HtmlEncode(text)}</p>
        """;
}
