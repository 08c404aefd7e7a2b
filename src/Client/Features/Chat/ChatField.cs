using System.Collections.Specialized;

namespace Mochuan.Client.Features.Chat;

/// <summary>Where a line is written: the field, its emoji and the button that sends it.</summary>
public sealed class ChatField
{
    // The pages of the switch "EmojiPanelState".
    public const int Closed = 0, Phrases = 1, Pictures = 2;

    readonly TextBox input;
    readonly Pages emojiPanelState;
    readonly Action<string> send;

    /// <summary>The refused lines with which the field begins.</summary>
    readonly List<string> takenBack = [];

    public ChatField(Template panel, Action<string> send)
    {
        this.send = send;
        input = panel.Child<TextBox>("ChatInputText");
        emojiPanelState = panel.Pages("EmojiPanelState");
        panel.OnClick("EmojiBtn", () =>
        {
            // Filled at each opening: a member has other pictures.
            panel.Child<ItemsControl>("EmojiQivList").ShowRows(ChatCSVData.Emoji(User.IsMember), "ui://Chat/EmojiCell", ShowEmoji);
            Toggle(Pictures);
        });
        panel.OnClick("ChateSend", () =>
        {
            Send();
            input.Focus();
        });
        panel.AddHandler(InputElement.KeyDownEvent, OnKey, RoutingStrategies.Tunnel);
    }

    public bool IsPanelOpen => emojiPanelState.Page != Closed;

    public void Focus() => input.Focus();

    public void Toggle(int page) => emojiPanelState.Page = emojiPanelState.Page == page ? Closed : page;

    public void ClosePanel() => emojiPanelState.Page = Closed;

    /// <summary>A refused line is back in the field, before whatever has been typed since.</summary>
    public void TakeBack(string line)
    {
        ForgetEdited();
        input.Text = (input.Text ?? "").Insert(takenBack.Sum(each => each.Length), line);
        input.CaretIndex = input.Text.Length;
        takenBack.Add(line);
    }

    public void OnLines(object? sender, NotifyCollectionChangedEventArgs e)
    {
        if (e.NewItems is [ChatInfo line] && line.m_chatPlayerInfo.dwUid == UserInfoData.Inst.Self.uid)
            OnSaid(line.msg_content);
    }

    /// <summary>A line of the user's that has come through late after all leaves the field again, or it would be said twice.</summary>
    /// <param name="markup">The line as it is shown.</param>
    public void OnSaid(string markup)
    {
        ForgetEdited();
        if (takenBack.FindIndex(each => markup == QivChatHelp.DecodeRichText(each)) is not (>= 0 and var index))
            return;
        var (start, length, caret) = (takenBack.Take(index).Sum(each => each.Length), takenBack[index].Length, input.CaretIndex);
        takenBack.RemoveAt(index);
        input.Text = input.Text!.Remove(start, length);
        input.CaretIndex = Math.Max(start, caret - length);
    }

    void ForgetEdited()
    {
        if (input.Text?.StartsWith(string.Concat(takenBack), StringComparison.Ordinal) != true)
            takenBack.Clear();
    }

    void ShowEmoji(Template cell, (string Code, string Address) emoji)
    {
        cell.Child<Picture>("Picture").Address = emoji.Address;
        cell.OnClick("Emoji", () => Insert(emoji.Code));
    }

    void Insert(string code)
    {
        var text = input.Text ?? "";
        if (text.Length + code.Length <= input.MaxLength)
            input.SelectedText = code;
        input.Focus();
    }

    void Send()
    {
        var line = input.Text;
        takenBack.Clear();
        input.CaretIndex = 0;
        input.Clear();
        ClosePanel();
        if (!string.IsNullOrWhiteSpace(line))
            send(line.Trim());
    }

    void OnKey(object? sender, KeyEventArgs e)
    {
        if (e.Key == Key.Enter && e.Source == input)
            Send();
        else if (e.Key == Key.Escape && IsPanelOpen)
            ClosePanel();
        else
            return;
        e.Handled = true;
    }
}
