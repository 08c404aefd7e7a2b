using System.Collections.ObjectModel;

namespace Mochuan.Client.Features.Chat;

/// <summary>Draws the lines of a chat, and follows the links in them.</summary>
public static class ChatList
{
    /// <summary>The target of a link whose line knows where it leads: <see cref="ChatInfo.Tapped"/>.</summary>
    public const string LineLink = "Common_href_DataIsHere";

    const string NameLink = "User_href";
    const int LongestChat = 100;

    public static void ShowChat(this Template panel, IChat chat)
    {
        panel.Child<ItemsControl>("HallList").ShowRows(chat.Lines, "ui://Chat/ChatLine", ShowLine);
        panel.Child<ScrollViewer>("HallScroll").KeepNewestInSight();
    }

    /// <summary>Adds a line to a chat; in a long one the oldest makes room.</summary>
    public static void AddLine(this ObservableCollection<ChatInfo> lines, ChatInfo line)
    {
        if (lines.Count == LongestChat)
            lines.RemoveAt(0);
        lines.Add(line);
    }

    /// <summary>For somebody whom the user does not want to hear any more.</summary>
    public static void RemoveLinesOf(this ObservableCollection<ChatInfo> lines, long uid) =>
        lines.RemoveLines(line => line.m_chatPlayerInfo.dwUid == uid);

    public static void RemoveLines(this ObservableCollection<ChatInfo> lines, Func<ChatInfo, bool> areGone)
    {
        foreach (var line in lines.Where(areGone).ToList())
            lines.Remove(line);
    }

    /// <summary>Follows new lines, also while the chat is hidden or gives way to something else, unless the user is reading older ones.</summary>
    public static void KeepNewestInSight(this ScrollViewer scroll)
    {
        var follows = true;
        scroll.ScrollChanged += (_, e) =>
        {
            // What changes the size may move the lines, too: only a change of their place alone is the reader's.
            var isReaders = e.ExtentDelta == default && e.ViewportDelta == default;
            follows = scroll.Offset.Y > scroll.ScrollBarMaximum.Y - 1 || follows && !isReaders;
            if (follows)
                scroll.ScrollToEnd();
        };
    }

    internal static string InkOf(ChatInfo line) => line.txt_color switch
    {
        { R: 0, G: 0, B: 0 } => line.iSSystemNotify ? "ink-4" : "ink-2",
        var own => $"#{own.R:X2}{own.G:X2}{own.B:X2}",
    };

    static void ShowLine(Template row, ChatInfo line)
    {
        var sender = line.m_chatPlayerInfo;
        var name = ChatUtlity.GetNameJieShuo(sender.member_type, StrUtil.GetStr("{0}：", UserInfoHelp.GetReadableName(sender.szNick, sender.userName)));
        if (sender.dwUid > 0)
            name = $"[url={NameLink}]{name}[/url]";
        var text = row.Child<RichText>("Text");
        text.FontWeight = line.txt_bold ? FontWeight.Bold : FontWeight.Normal;
        text.Markup = $"{ChatUtlity.GetUserTitleIcon(sender)}{name}[color={InkOf(line)}]{line.msg_content}{line.addtional_msg_content}[/color]";
        // A row may be filled more than once.
        if (text.Tag is null)
            text.LinkTapped += target => OpenLink((ChatInfo)text.Tag!, target);
        text.Tag = line;
    }

    static void OpenLink(ChatInfo line, string target)
    {
        if (target == NameLink)
            RoomProfiles.Open(line.m_chatPlayerInfo.dwUid);
        else if (target == LineLink)
            line.Tapped?.Invoke();
        else
            ChatLink.Open(target);
    }
}
