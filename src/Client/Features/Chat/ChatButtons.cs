/*
 * Opens friends and the chat hall from the home page and keeps the unread marks current. Enabling
 * the component or a chat connection asks for fresh counts, and the update events redraw both
 * marks from the shared data.
 */
namespace Mochuan.Client.Features.Chat;

/// <summary>The home page's buttons for friends and hall, with their marks for what is unread.</summary>
public sealed class ChatButtons(Template home) : Component
{
    const double RedPacketSeconds = 3;

    protected override void OnCreated()
    {
        // Decided at each click from the current count: unread private messages lead to the
        // conversations, otherwise the follows open.
        home.OnClick("friendsBtn", () => FriendView.Show(ShortMessageData.Inst.TotalPrivateNum > 0 ? FriendView.Conversations : FriendView.Follows));
        home.OnClick("ChatButton", ChatHallController.FirstOpenChatHallPanel);
        this.Listen(WEventType.UpdateAllNoRead, ShowDots);
        this.Listen(eEventType.SYSTEM_NOTICE_LIST_REFRESH, _ => ShowDots());
        this.Listen(eEventType.OnQGWChannelConnected, _ => AskWhatIsUnread());
        this.Listen(eEventType.SMALL_RED_PACKET, _ =>
        {
            var redPacket = home.Child<Picture>("redpacketAni");
            redPacket.IsVisible = true;
            Delay(RedPacketSeconds, () => redPacket.IsVisible = false);
        });
        // Counts may already be there before any event arrives.
        ShowDots();
    }

    protected override void OnEnabled() => AskWhatIsUnread();

    static void AskWhatIsUnread()
    {
        ShortMessageData.Inst.RefreshUnread();
        SystemNoticesData.Inst.Refresh();
    }

    void ShowDots()
    {
        home.SetGObjectVisble("friendsTip", ShortMessageData.Inst.TotalPrivateNum > 0);
        home.SetGObjectVisble("ChatButtonTip", SystemNoticesData.Inst.TotalUnreadNum > 0);
    }
}
