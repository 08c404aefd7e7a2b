namespace Mochuan.Client.Features.Chat;

/// <summary>The chat area below a board: the lines, what can be said with one click, and the field.</summary>
public sealed class LiveChatView : Component
{
    static readonly string[] Phrases =
    [
        "请多指教", "谢谢指教", "好棋", "下得真好", "请稍等", "抱歉，点错了", "请下快一点", "再来一局吧", "我先走了，再见",
    ];

    Control board = null!;
    ChatField chatField = null!;
    IOSChatHallController chat = null!;

    /// <summary>The phrases or the pictures cover the lines.</summary>
    public bool IsPanelOpen => chatField.IsPanelOpen;

    /// <param name="board">Gets the keyboard focus back when the user leaves the chat.</param>
    public void SetGComponent(Template panel, Control board)
    {
        this.board = board;
        chat = IOSChatHallController.Inst;
        chat.LineRefused += TakeLineBack;
        chatField = new ChatField(panel, chat.SendMessage);
        chat.Lines.CollectionChanged += chatField.OnLines;
        panel.ShowChat(chat);
        panel.Child<ItemsControl>("PhraseList").ShowRows(Phrases.Select(phrase => StrUtil.GetStr(phrase)), "ui://Chat/Phrase", ShowPhrase);
        panel.OnClick("MenuBtn", () => chatField.Toggle(ChatField.Phrases));
        panel.AddHandler(InputElement.KeyDownEvent, LeaveOnEscape, RoutingStrategies.Bubble);
        board.AddHandler(InputElement.PointerPressedEvent, (_, _) => ClosePanel(), handledEventsToo: true);
        this.Listen(eEventType.LIVE_TELROOM_CHATWINDOW_CHANGE_STATE_EMOTIONGRID, _ => ClosePanel());
    }

    public void Focus() => chatField.Focus();

    public void ClosePanel() => chatField.ClosePanel();

    protected override void OnDestroyed()
    {
        chat.LineRefused -= TakeLineBack;
        chat.Lines.CollectionChanged -= chatField.OnLines;
    }

    void ShowPhrase(Template row, string phrase)
    {
        row.Child<Button>("Phrase").Content = phrase;
        row.OnClick("Phrase", () =>
        {
            ClosePanel();
            chat.SendMessage(phrase);
            board.Focus();
        });
    }

    /// <summary>What can be said with one click need not stand in the field.</summary>
    void TakeLineBack(string line)
    {
        if (!Phrases.Any(phrase => StrUtil.GetStr(phrase) == line))
            chatField.TakeBack(line);
    }

    /// <summary>Escape first closes what is open here, and then leaves the field.</summary>
    void LeaveOnEscape(object? sender, KeyEventArgs e)
    {
        if (e.Key != Key.Escape)
            return;
        board.Focus();
        e.Handled = true;
    }
}
