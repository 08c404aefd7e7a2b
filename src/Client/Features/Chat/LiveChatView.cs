/*
 * Wires one room's chat panel to the shared IOSChatHallController and keeps one of three pages in
 * front: the lines, the phrases or the pictures. SetGComponent has to run first, since it fills
 * the fields that the other methods use. Text leaves through Send or a click on a phrase and goes
 * to the controller; what the controller's Lines collection holds is drawn row by row in ShowLine.
 * Keys and clicks on the board close the panel or hand the focus back.
 */
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Media;

namespace Mochuan.Client.Features.Chat;

/// <summary>The chat area below a board: the lines, what can be said with one click, and the field.</summary>
public sealed class LiveChatView : Component
{
    const string ProfileLink = "user:";
    // The pages of the switch "EmojiPanelState".
    const int OnlyLines = 0, Phrases = 1, Pictures = 2;

    /// <summary>
    /// Each passes through StrUtil.GetStr when the list is bound, and a click sends that result, so
    /// the user says exactly what the button shows.
    /// </summary>
    static readonly string[] phrases =
    [
        "请多指教", "谢谢指教", "好棋", "下得真好", "请稍等", "抱歉，点错了", "请下快一点", "再来一局吧", "我先走了，再见",
    ];

    Control board = null!;
    TextBox input = null!;
    Pages emojiPanelState = null!;
    IOSChatHallController chat = null!;

    /// <summary>The line that was sent from the field last; empty after a phrase.</summary>
    string sentLine = "";

    /// <summary>The phrases or the pictures cover the lines.</summary>
    public bool IsPanelOpen => emojiPanelState.Page != OnlyLines;

    /// <param name="board">Gets the keyboard focus back when the user leaves the chat.</param>
    public void SetGComponent(Template panel, Control board)
    {
        this.board = board;
        chat = IOSChatHallController.Inst;
        chat.LineRefused += TakeLineBack;
        input = panel.Child<TextBox>("ChatInputText");
        emojiPanelState = panel.Pages("EmojiPanelState");
        panel.Child<ItemsControl>("HallList").ShowRows(chat.Lines, "ui://Chat/ChatLine", ShowLine);
        panel.Child<ItemsControl>("PhraseList").ShowRows(phrases.Select(phrase => StrUtil.GetStr(phrase)), "ui://Chat/Phrase", ShowPhrase);
        panel.Child<ItemsControl>("EmojiQivList").ShowRows(ChatCSVData.Emoji, "ui://Chat/EmojiCell", ShowEmoji);
        panel.Child<ScrollViewer>("HallScroll").ScrollChanged += KeepNewestInSight;
        panel.OnClick("MenuBtn", () => Open(Phrases));
        panel.OnClick("EmojiBtn", () => Open(Pictures));
        panel.OnClick("ChateSend", Send);
        // Tunnelling lets the panel see Enter and Escape before the text box inside it does.
        panel.AddHandler(InputElement.KeyDownEvent, OnKey, RoutingStrategies.Tunnel);
        // The board may mark the press as handled; without handledEventsToo the panel would then
        // stay open.
        board.AddHandler(InputElement.PointerPressedEvent, (_, _) => ClosePanel(), handledEventsToo: true);
    }

    public void Focus() => input.Focus();

    public void ClosePanel() => emojiPanelState.Page = OnlyLines;

    /// <summary>
    /// The controller is shared and outlives this view; a handler left on it would keep the view
    /// alive and still call it.
    /// </summary>
    protected override void OnDestroyed() => chat.LineRefused -= TakeLineBack;

    static void ShowLine(Template row, ChatInfo line)
    {
        var sender = line.m_chatPlayerInfo;
        var name = ChatUtlity.GetNameJieShuo(sender.member_type, StrUtil.GetStr("{0}：", UserInfoHelp.GetReadableName(sender.szNick, sender.userName)));
        // A sender without a positive uid has no profile to open, so the name stays plain text.
        if (sender.dwUid > 0)
            name = $"[url={ProfileLink}{sender.dwUid}]{name}[/url]";
        var text = row.Child<RichText>("Text");
        text.FontWeight = line.txt_bold ? FontWeight.Bold : FontWeight.Normal;
        text.Markup = $"{ChatUtlity.GetUserTitleIcon(sender)}{name}[color={InkOf(line)}]{line.msg_content}{line.addtional_msg_content}[/color]";
        // A row may be filled more than once.
        text.LinkTapped -= OpenLink;
        text.LinkTapped += OpenLink;
    }

    static void OpenLink(string target)
    {
        // "user:42" opens the profile of 42; "user:abc" fails to parse and is treated like an
        // ordinary link.
        if (target.StartsWith(ProfileLink, StringComparison.Ordinal) && long.TryParse(target[ProfileLink.Length..], out var uid))
            Profile.RoomProfiles.Open(uid);
        else
            QivChatHelp.OpenLink(target);
    }

    /// <summary>
    /// Black counts as no colour of the line's own and takes a named ink instead. Red 255, green
    /// 128, blue 0 gives "#FF8000".
    /// </summary>
    internal static string InkOf(ChatInfo line) => line.txt_color switch
    {
        { R: 0, G: 0, B: 0 } => line.iSSystemNotify ? "ink-4" : "ink-2",
        var own => $"#{own.R:X2}{own.G:X2}{own.B:X2}",
    };

    void ShowPhrase(Template row, string phrase)
    {
        row.Child<Button>("Phrase").Content = phrase;
        row.OnClick("Phrase", () =>
        {
            ClosePanel();
            // Emptied so that TakeLineBack cannot put an older typed line into the field on
            // account of this phrase.
            sentLine = "";
            chat.SendMessage(phrase);
            board.Focus();
        });
    }

    void ShowEmoji(Template cell, (string Code, string Address) emoji)
    {
        cell.Child<Picture>("Picture").Address = emoji.Address;
        ToolTip.SetTip(cell.Child<Button>("Emoji"), emoji.Code[1..]);
        cell.OnClick("Emoji", () => Insert(emoji.Code));
    }

    /// <summary>
    /// Asking for the page that is already open goes back to the lines, so each button also closes
    /// its own page.
    /// </summary>
    void Open(int page) => emojiPanelState.Page = emojiPanelState.Page == page ? OnlyLines : page;

    void Insert(string code)
    {
        var text = input.Text ?? "";
        // A code goes in whole or not at all: with a MaxLength of 60, 57 characters and a code of
        // 4 leave the text as it is. Selected text still counts here, although the code replaces
        // it.
        if (text.Length + code.Length <= input.MaxLength)
            input.SelectedText = code;
        input.Focus();
    }

    void Send()
    {
        // A blank field sends nothing, but is cleared and closes the panel all the same. The text
        // is kept in sentLine before Clear wipes it.
        if (!string.IsNullOrWhiteSpace(input.Text))
            chat.SendMessage(sentLine = input.Text);
        input.Clear();
        ClosePanel();
    }

    /// <summary>A refused line is back in the field, before whatever has been typed since.</summary>
    void TakeLineBack()
    {
        input.Text = sentLine + input.Text;
        input.CaretIndex = input.Text.Length;
        sentLine = "";
    }

    /// <summary>Escape first closes what is open here, and then leaves the field.</summary>
    void OnKey(object? sender, KeyEventArgs e)
    {
        // Enter on a focused button is left alone, so that it still presses the button.
        if (e.Key == Key.Enter && e.Source is TextBox)
            Send();
        else if (e.Key == Key.Escape && IsPanelOpen)
            ClosePanel();
        else if (e.Key == Key.Escape)
            board.Focus();
        else
            return;
        e.Handled = true;
    }

    /// <summary>Follows new lines, unless the user is reading older ones.</summary>
    static void KeepNewestInSight(object? sender, ScrollChangedEventArgs e)
    {
        var scroll = (ScrollViewer)sender!;
        // The furthest offset before the content grew. With an extent of 1000 after growing by 20
        // and a viewport of 300 it is 680: an offset of 680 follows, one of 600 stays. The 1
        // absorbs rounding.
        var formerEnd = scroll.Extent.Height - e.ExtentDelta.Y - scroll.Viewport.Height;
        if (e.ExtentDelta.Y > 0 && scroll.Offset.Y > formerEnd - 1)
            scroll.ScrollToEnd();
    }
}
