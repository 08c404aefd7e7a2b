/*
 * Puts three lists behind tabs: followed users, conversations and notices. Bind creates the lists
 * and the tab choice, OnStarted loads the first tab, and LoadTab turns the page and loads its list
 * again whenever a tab is chosen. The unread marks are drawn separately, from the message and
 * notice stores, when their events arrive.
 */
namespace Mochuan.Client.Features.Chat;

/// <summary>The page of the users whom one follows, of private conversations and of system messages.</summary>
public sealed class FriendView(int firstTab) : FGUIWindowBaseView
{
    /// <summary>
    /// These are tab positions: the loaders in LoadTab and the pages of the template must keep the
    /// same order.
    /// </summary>
    public const int Follows = 0, Conversations = 1, Notices = 2;

    ConversationList conversations = null!;
    SystemMessageController notices = null!;
    Choice tabs = null!;

    public FriendList Friends { get; private set; } = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://FriendPage/FriendPage";

    public static void Show(int tab) => AppUIManager.Inst.OpenFGUIByWindow(new FriendView(tab));

    protected override void Bind(Template root)
    {
        Layer.AnswersToEnter = false;
        Friends = Object.Add(new FriendList(root.Child<PagedList>("FollowList"), root.Child<TextBox>("FollowSearch")));
        conversations = Object.Add(new ConversationList(root.Child<PagedList>("ConversationList"), root.Child<TextBox>("ConversationSearch")));
        notices = Object.Add(new SystemMessageController(root.Child<PagedList>("NoticeList")));
        // LoadTab uses all three lists, so they are created before the choice that is given it.
        tabs = new Choice(root.Child<UniformGrid>("tabs"), LoadTab) { Page = firstTab };
        root.Pages("Tab").Page = firstTab;
        root.OnClick("BackBtn", Close);
        this.Listen(WEventType.UpdateAllNoRead, ShowUnread);
        this.Listen(eEventType.SYSTEM_NOTICE_LIST_REFRESH, _ => ShowUnread());
        // Shows the counts known so far; the two events above bring later ones.
        ShowUnread();
    }

    protected override void OnStarted()
    {
        ShortMessageData.Inst.RefreshUnread();
        LoadTab();
    }

    void LoadTab()
    {
        Root.Pages("Tab").Page = tabs.Page;
        Action[] loaders = [Friends.Load, conversations.Load, notices.Load];
        loaders[tabs.Page]();
    }

    void ShowUnread()
    {
        Root.Child<Badge>("PrivateCount").Count = ShortMessageData.Inst.TotalPrivateNum;
        Root.SetGObjectVisble("NoticeTip", SystemNoticesData.Inst.TotalUnreadNum > 0);
    }
}
