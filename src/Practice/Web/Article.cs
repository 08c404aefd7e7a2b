using System.Net;

namespace Mochuan.Practice.Web;

/// <summary>A page to read, written for the client's panel but at home in any browser.</summary>
public sealed record Article(string Title, string Date, params string[] Paragraphs)
{
    /// <summary>About the client and this service.</summary>
    public static readonly Article[] News =
    [
        new("练习服务已就绪：登录、匹配、对局都在本机完成", "2025-06-01",
            "还不会下棋？“死活题”里的“围棋规则”从第一颗棋子讲起。会下了就点“对弈”，九路一盘只要几分钟。",
            "练习服务随客户端一起启动，最后一个客户端关闭十秒后自动退出。它只在本机运行，不连接任何外部服务器。",
            "任意手机号加六位数字，或者一个新名字加密码，第一次登录就会注册；也可以用游客身份先进来看看。账号和对局会留到下一次。",
            "首页的直播是陪练棋手之间的对局，随时有棋可看。"),
        new("想找对手？再开一个窗口就行", "2025-05-28",
            "用另一个配置名再启动一次客户端：启动时加上 --profile 名字。两个窗口各登录一个账号，选择同一种友谊对局，就会匹配到一起。",
            "没有人应战时，陪练棋手会按你的级别坐到对面。他们的名字都以“陪练”开头。"),
        new("和 AI 下一盘：从启蒙到高级", "2025-05-20",
            "在“对弈”里选择 AI 对局，可以选棋盘大小、让子和执黑执白。"),
        new("数子、和棋、悔棋，都要双方同意", "2025-05-12",
            "提出申请后对方有15秒考虑，这时双方的计时都停下。没有回应视为不同意，对局继续。",
            "升降级对局不能悔棋。"),
        new("断线了别着急", "2025-05-06",
            "对局中掉线会开始断线计时，重新连上后棋盘、用时和手数都会恢复。"),
        new("陪孩子下第一盘棋", "2025-05-02",
            "从九路棋盘开始，一盘只要几分钟。在“对弈”里选择 AI 对局和九路棋盘，让孩子执黑先走。",
            "规则可以边玩边学：“死活题”里的“围棋规则”从放下第一颗棋子讲起，每一课都能动手试。") { IsForChildren = true },
    ];

    /// <summary>What the agreements of a service on the player's own machine come down to, by the names of their pages.</summary>
    public static readonly Dictionary<string, Article> Agreements = new()
    {
        ["qivwqhduseragreement"] = new("用户协议", "",
            "练习服务供你在自己的电脑上下棋和练习，不收费，也不提供任何担保。",
            "对局中请尊重对手：认输、数子和离开之前，想一想对面坐着的人。"),
        ["qivwqhdprivacyprotectionguidelines"] = new("隐私政策", "",
            "账号、对局和设置只保存在这台电脑上，不会发送到其他地方。",
            "密码只保存加盐的散列值。删除练习服务的数据文件夹，就删除了全部记录。"),
        ["gothirdpartyinformationsharinglist"] = new("第三方信息共享清单", "",
            "练习服务不与任何第三方共享信息，所以这份清单是空的。"),
        ["leapchessvip"] = new("会员服务协议", "",
            "练习服务中的支付都是模拟的，不会扣除真实的钱。会员权益只在这台电脑的练习服务中有效。"),
        ["filing"] = new("备案信息查询", "",
            "练习服务只在本机运行，不是公开的网站，所以没有备案号。"),
    };

    public bool IsForChildren { get; private init; }

    /// <summary>A button above the last one: its words, and what it asks of the client.</summary>
    public (string Words, string Command)? Offer { get; init; }

    /// <param name="picture">Address of a picture for the head of the page; empty for none.</param>
    public string Write(UserLanguage language, string picture = "") => $$"""
        <!doctype html>
        <html lang="{{language.Tag}}">
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width, initial-scale=1">
        <title>{{WebUtility.HtmlEncode(language.Translate(Title))}}</title>
        <style>
          body { max-width: 36em; margin: 0 auto; padding: 28px 24px 48px; background: #f3f4f1; color: #1c2429;
            font: 17px/1.85 "Noto Sans CJK SC", "Noto Sans SC", "PingFang SC", "Microsoft YaHei", sans-serif }
          h1 { margin: 0; font: bold 25px/1.45 "Noto Serif CJK SC", "Songti SC", "Microsoft YaHei", "Noto Serif SC", serif; text-wrap: balance }
          time { color: #5f6b73; font-size: 15px }
          img { display: block; width: 100%; height: auto; margin: 20px 0 4px; border-radius: 8px }
          p { margin: 16px 0 }
          p:lang(en) { line-height: 1.6 }
          button { width: 100%; margin-top: 20px; padding: 12px; border: 0; border-radius: 8px; background: #1c2429; color: #fafaf7;
            font: inherit; font-weight: bold }
          button:hover { background: #2d383f }
          button:active { background: #10161a }
          article:has(button) + button { background: #fcfcfa; color: #1c2429; box-shadow: inset 0 0 0 1px #b7beba }
          article:has(button) + button:hover { background: #fff; box-shadow: inset 0 0 0 1px #46525a }
          article:has(button) + button:active { background: #e8eae6 }
        </style>
        <article>
        <h1>{{WebUtility.HtmlEncode(language.Translate(Title))}}</h1>
        {{(Date.Length > 0 ? $"<time>{Date}</time>" : "")}}
        {{(picture.Length > 0 ? $"<img src=\"{WebUtility.HtmlEncode(picture)}\" width=\"1008\" height=\"426\" alt=\"\" />" : "")}}
        {{string.Concat(Paragraphs.Select(text => $"<p>{WebUtility.HtmlEncode(language.Translate(text))}</p>"))}}
        {{(Offer is var (words, command) ? WriteOffer(words, command) : "")}}
        </article>
        <button hidden onclick="invokeCSharpAction('close')">{{language.Translate("知道了")}}</button>
        <script>
          // Only the client's panel listens to them.
          document.querySelectorAll('button').forEach(button => button.hidden = !window.invokeCSharpAction)
        </script>
        """;

    static string WriteOffer(string words, string command) => $"""
        <button hidden="" data-command="{WebUtility.HtmlEncode(command)}" onclick="invokeCSharpAction(this.dataset.command)">{WebUtility.HtmlEncode(words)}</button>
        """;
}
