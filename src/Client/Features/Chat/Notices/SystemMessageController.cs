using proto.system_notice;

namespace Mochuan.Client.Features.Chat;

/// <summary>The tab of system messages. Looking at it marks them read.</summary>
public sealed partial class SystemMessageController(PagedList list) : Component
{
    const int LongestNotice = 1000;

    static SystemNoticesData Notices => SystemNoticesData.Inst;

    public async void Load()
    {
        // The server may have counted before it marked them.
        if (await SystemNotifyCommand.GetSystemNoticeTotalListRequest(markRead: true).In(list) is { } reply)
            Notices.SetList(reply.notice, unread: 0);
    }

    /// <summary>Of a notice's own tags only its links to pages count; colours and sizes are dropped, all else shows as written.</summary>
    public static string Markup(string content)
    {
        var markup = "";
        var rest = StylePattern().Replace(StringHelper.Cut(content, LongestNotice), "");
        while (LinkPattern().Match(rest) is { Success: true } link)
        {
            markup += QivChatHelp.DecodeRichText(rest[..link.Index]) + $"[url={link.Groups["page"]}]{RichText.Escape(link.Groups["words"].Value)}[/url]";
            rest = rest[(link.Index + link.Length)..];
        }
        return markup + QivChatHelp.DecodeRichText(rest);
    }

    internal static void ShowNotices(PagedList list, IReadOnlyList<Notice> notices) => list.ShowRows(notices, "ui://FriendPage/NoticeRow", ShowNotice);

    protected override void OnCreated()
    {
        list.MoreWanted += Load;
        this.Listen(eEventType.SYSTEM_NOTICE_LIST_REFRESH, _ =>
        {
            Show();
            if (Notices.TotalUnreadNum > 0 && list.IsEffectivelyVisible)
                Load();
        });
        Show();
    }

    void Show()
    {
        if (Notices.Totallist is { } notices)
            ShowNotices(list, notices);
    }

    static void ShowNotice(Template row, Notice notice)
    {
        row.Say("title", StringHelper.CutName(notice.type_name ?? ""));
        row.Say("time", UtilityTools.GetDateTime(notice.time ?? 0));
        var text = row.Child<RichText>("text");
        text.Markup = Markup(notice.notice_content ?? "");
        // A row may be filled more than once.
        text.LinkTapped -= ChatLink.Open;
        text.LinkTapped += ChatLink.Open;
    }

    [GeneratedRegex(@"\[/?(?:b|u|color|size)(?:=[^\]]*)?\]")]
    private static partial Regex StylePattern();

    [GeneratedRegex(@"\[url=[^\]]*?link_href[^\]]*?(?<page>https?://[^\]]+)\](?<words>.*?)\[/url\]")]
    private static partial Regex LinkPattern();
}
