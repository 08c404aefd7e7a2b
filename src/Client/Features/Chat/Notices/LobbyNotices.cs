/*
 * Makes hall lines out of two kinds of server push, shared notices and trumpet announcements. Both
 * public Add methods decide whether the line is wanted and what a tap on it does, then pass it to
 * the private Add, which builds the ChatInfo and gives it to ChatHallController. A line with a tap
 * action has its words wrapped in a link.
 */
using proto.system_notice;
using static proto.system_notice.NoticeLobbyType;

namespace Mochuan.Client.Features.Chat;

/// <summary>Turns what players have shared or announced into lines of the hall that lead there.</summary>
static class LobbyNotices
{
    const int LongestText = 200;

    public static void Add(NoticeLobbyNotify notice)
    {
        var kind = (NoticeLobbyType)(notice.notice_type ?? 0);
        // A kind unknown to this client shows only when the server forces it; a missing kind is
        // taken as 0.
        if (notice.force_mobile_display == true || Enum.IsDefined(kind))
            Add(notice.sender, notice.text, () => Open(kind, notice));
    }

    /// <summary>Who watches the announced room already is not told of it.</summary>
    public static void Add(LobbyChatTrumpetAnnouncementNotify announcement)
    {
        // Without a room key the announcement is a plain line that leads nowhere.
        if (announcement.hyperlink?.hyperlink_room_key is not { } room)
            Add(announcement.sender, announcement.text, null);
        else if (!RoomManage.getLiveRoom.IsAt(room))
            Add(
                announcement.sender, announcement.text, () => Entrances.Open.LiveRoom(room.TransferRoomKey()),
                before: StrUtil.GetStr("直播间{0}：", $"{room.svr_id}-{room.room_id}"));
    }

    static void Add(TrumpetAnnouncementSender? sender, TrumpetAnnouncementText? text, Action? tapped, string before = "")
    {
        // A line needs a sender's uid and a text; lacking either, it is dropped.
        if (sender?.uid is not { } uid || text is null)
            return;
        // The limit of 200 applies to the player's text alone; the room prefix comes on top and is
        // not decoded.
        var words = before + QivChatHelp.DecodeRichText(StringHelper.Cut(text.text_content ?? "", LongestText), smileys: false);
        ChatHallController.Inst.SettleHallDetailInfoData(new()
        {
            iType = ChatInfo.Type.Text,
            m_chatPlayerInfo = new()
            {
                dwUid = uid,
                szNick = StringHelper.CutName(sender.nick_name ?? ""),
                userName = StringHelper.CutName(sender.english_name ?? ""),
                grade = sender.grade ?? 0,
                country = sender.country ?? 0,
                occupation = sender.occupation ?? 0,
                member_type = sender.member_type ?? 0,
                gender = sender.gender ?? 0,
                isAI = sender.ai_certification ?? 0,
                isYe6 = sender.amateur_certification ?? 0,
            },
            msg_content = tapped is null ? words : $"[url={ChatList.LineLink}][u]{words}[/u][/url]",
            txt_color = QivChatHelp.To_RGB(text.text_color ?? 0),
            txt_bold = text.text_bold == true,
            Tapped = tapped,
        });
    }

    static void Open(NoticeLobbyType kind, NoticeLobbyNotify notice)
    {
        // Every kind but this one is opened by the feature table. This one opens a web page, and
        // does nothing when the address is missing or not one of the service's own.
        if (kind != NoticeLobbyTypeQuestionAnswer)
            FeatureTable.Inst.OpenHallLine(kind, notice);
        // Any player can name the address.
        else if (notice.url is { } url && ServiceSettings.Inst.IsOwn(url))
            UNIWebView.OpenUrl(url);
    }
}
