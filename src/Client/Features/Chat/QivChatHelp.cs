using System.Globalization;
using Avalonia.Media;

namespace Mochuan.Client.Features.Chat;

/// <summary>Tells who is a member, and turns what chat lines carry into what screens show.</summary>
public static class QivChatHelp
{
    /// <summary>Stands for the signed-in user's own membership.</summary>
    const int Own = -1;

    const int LongestName = 20;
    const string RoomLinkName = "Champion_href";

    static User Self => UserInfoData.Inst.Self;

    public static bool bIsVip(int member_type = Own, long member_expire_time = Own) =>
        (member_type == Own ? Self.member_type : member_type) != 0 && !VIPIsEnd(member_expire_time);

    /// <summary>Whether a membership that ends at this Unix second is over. Setting the clock back does not extend it.</summary>
    public static bool VIPIsEnd(long member_end_date = Own)
    {
        var end = member_end_date == Own ? Self.member_end_date : member_end_date;
        return end < 1 || end <= Math.Max(Self.server_time, UtilityTools.GetUtcTimeStamp());
    }

    /// <summary>Whether the signed-in user has the rights of a study member; every kind of membership includes them.</summary>
    public static bool bIsBrassVip() => !VIPIsEnd() || (Self.brass_member_type == 1 && !VIPIsEnd(Self.brass_member_end_date));

    /// <summary>Asks whether to go and get points for the AI's analyses.</summary>
    /// <param name="type">0 when there are too few, otherwise some wait to be collected.</param>
    /// <param name="callBack">Gets true after the user has agreed.</param>
    public static void GoOrLenTask(int type, Action<bool>? callBack = null) => NewAlert.Confirm(
        StrUtil.GetStr(type == 0 ? "澄弈积分不足,是否前往获取？" : "是否前往领取澄弈积分？"),
        () =>
        {
            Entrances.Open.AiTasks();
            callBack?.Invoke(true);
        });

    public static void OpenPrivateChat(long uid, string name, string avatar)
    {
        // The way from a chat to its partner's profile and back into the chat must not stack two of them.
        WindowManger.Inst.FindAll<PrivateChatView>().FirstOrDefault(view => view.Partner == uid)?.Close();
        AppUIManager.Inst.OpenFGUIByWindow(new PrivateChatView(uid, CutName(name), avatar));
    }

    /// <summary>Day and minute of a Unix time, by the user's clock.</summary>
    public static string TimeText(long? seconds) =>
        CommonTool.UnixToDataTime(seconds ?? 0).ToString("MM-dd HH:mm", CultureInfo.InvariantCulture);

    public static void ShowGender(this Icon mark, int? gender) => (mark.Kind, mark.IsVisible) = (gender == 1 ? "gender-female" : "gender-male", true);

    /// <summary>The target of a link that leads into a live room.</summary>
    public static string RoomLink(proto.game.RoomKey room) => RoomLinkName + CommonTool.GetRoomKeyString(room);

    /// <summary>Follows a link in a line. An address outside the service's own hosts is shown to the user first.</summary>
    public static void OpenLink(string target)
    {
        if (target.StartsWith(RoomLinkName, StringComparison.Ordinal) && NumbersIn(target) is [var type, var server, var room, var created])
            Entrances.Open.LiveRoom(new() { server_type = (int)type, server_id = (int)server, room_id = (int)room, create_time = created });
        else if (!UtilityTools.IsWebAddress(target))
            Log.Error("A link in a line leads neither to a room nor to a web page");
        else if (ServiceSettings.Inst.IsOwn(target))
            UNIWebView.OpenUrl(target);
        else
            NewAlert.Confirm(StrUtil.GetStr("即将打开外部网站 {0}，确定继续吗？", new Uri(target).IdnHost), () => UNIWebView.OpenUrl(target));
    }

    static long[] NumbersIn(string target) => [.. target.Split('_').Select(Numbers.Read<long>).OfType<long>()];

    /// <summary>The colour of a number that holds red in its lowest byte, then green, then blue; without any opacity.</summary>
    public static Color To_RGB(int color) => Color.FromArgb(0, (byte)color, (byte)(color >> 8), (byte)(color >> 16));

    /// <summary>Makes tagged text of what somebody wrote: brackets show as they are written, emoji as their pictures.</summary>
    public static string DecodeRichText(string text, bool smileys = true) =>
        smileys ? ChatCSVData.Inst.Draw(RichText.Escape(text)) : RichText.Escape(text);

    /// <summary>Keeps what others wrote on one line, in its direction and within a length.</summary>
    public static string Cut(string text, int longest)
    {
        var end = char.IsHighSurrogate(text.ElementAtOrDefault(longest - 1)) ? longest - 1 : longest;
        var shown = text.Length > longest ? text[..end] + "…" : text;
        return string.Concat(shown.Select(letter => IsInvisible(letter) ? ' ' : letter));
    }

    public static string CutName(string name) => Cut(name, LongestName);

    static bool IsInvisible(char letter) => char.GetUnicodeCategory(letter)
        is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;
}
