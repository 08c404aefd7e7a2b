/*
 * Shows the hall's lines beside a column of recent talkers, with the input bar and some entrances.
 * The lines belong to ChatHallController, which lives on when the page closes, so Bind and
 * OnDestroyed must add and remove the same handlers. Typed text goes from the ChatField to
 * hall.SendMessage and comes back through LineRefused when it is not taken. A change of the lines
 * runs Refresh, which fills the talkers anew.
 */
using System.Collections.Specialized;

namespace Mochuan.Client.Features.Chat;

/// <summary>The page of the hall chat.</summary>
public sealed class ChatHallPanel : FGUIWindowBaseView
{
    const int MostTalkers = 7;

    readonly ChatHallController hall = ChatHallController.Inst;
    ChatField chatField = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Chat/ChatHall";

    protected override void Bind(Template root)
    {
        var bar = root.Child<Template>("ChatBar");
        chatField = new ChatField(bar, hall.SendMessage);
        root.ShowChat(hall);
        root.OnClick("BackBtn", Close);
        root.OnClick("NoticesBtn", () => FriendView.Show(FriendView.Notices));
        root.OnClick("sendRedPacket", () => QivRedPacketController.ShowSendRedPacket(ChatHallController.Room, isNewFrame: false));
        root.SetGObjectVisble("sendRedPacket", QivRedPacketController.IsOffered);
        // Null when there is nothing to open; the button is then hidden.
        var luckyBoxes = Entrances.Open.LuckyBoxes();
        root.OnClick("luckyBox", () => luckyBoxes?.Invoke());
        root.SetGObjectVisble("luckyBox", luckyBoxes is not null);

        hall.LineRefused += chatField.TakeBack;
        hall.Lines.CollectionChanged += OnLines;
        hall.Lines.CollectionChanged += chatField.OnLines;
        this.Listen(eEventType.NEW_HALL_ALL_PEOPLE_NUM_NETWORK_RSP, data => root.Say("people", StrUtil.GetStr("{0}人在线", data[0])));
        this.Listen(eEventType.SYSTEM_NOTICE_LIST_REFRESH, _ => Refresh());
        // Lines gathered while the page was closed raise no event now, so the first drawing is
        // done by hand.
        Refresh();
    }

    protected override void OnDestroyed()
    {
        // Left in place, these would keep a closed page in memory and have it redraw with each new
        // line.
        hall.LineRefused -= chatField.TakeBack;
        hall.Lines.CollectionChanged -= OnLines;
        hall.Lines.CollectionChanged -= chatField.OnLines;
    }

    void OnLines(object? sender, NotifyCollectionChangedEventArgs e) => Refresh();

    /// <summary>
    /// Walking from the newest line back lets DistinctBy keep each talker's latest: speakers 5, 8,
    /// 5 in order of time give 5, then 8. Lines of the service, with uid 0, and the user's own are
    /// left out.
    /// </summary>
    void Refresh()
    {
        Root.Child<ListNotice>("notice").ShowCount(hall.Lines.Count);
        Root.SetGObjectVisble("NoticesTip", SystemNoticesData.Inst.TotalUnreadNum > 0);
        // The latest line of each of the others.
        var latest = hall.Lines.Reverse()
            .Where(line => line.m_chatPlayerInfo.dwUid is > 0 and var uid && uid != UserInfoData.Inst.Self.uid)
            .DistinctBy(line => line.m_chatPlayerInfo.dwUid)
            .Take(MostTalkers).ToList();
        // Without talkers nothing would stand beside the lines.
        Stage.SetColumns(Root.Root, latest.Count > 0 ? 2 : 1);
        Root.Child<ItemsControl>("TalkerList").RefillRows(latest, "ui://Chat/TalkerRow", ShowTalker);
    }

    /// <summary>
    /// Name and grade come from the line itself, as they were when it was spoken.
    /// </summary>
    static void ShowTalker(Template row, ChatInfo line)
    {
        var talker = line.m_chatPlayerInfo;
        row.Say("name", UserInfoHelp.GetUserShowName(talker.country, talker.szNick, talker.userName));
        row.Say("grade", UIHelper.GetGradeString(talker.grade));
        row.OnClick("row", () => UserInfoData.Inst.ShowUserInfoPanel(talker.dwUid));
    }
}
