namespace Mochuan.Client.Features.Chat;

/// <summary>The targets of links in chat lines and notices.</summary>
public static class ChatLink
{
    const string RoomLinkName = "Champion_href";

    /// <summary>The target of a link that leads into a live room.</summary>
    public static string ToRoom(proto.game.RoomKey room) => RoomLinkName + CommonTool.GetRoomKeyString(room);

    /// <summary>Follows a link. An address outside the service's own hosts is shown to the user first.</summary>
    public static void Open(string target)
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
}
