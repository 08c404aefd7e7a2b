namespace Mochuan.Client.Features.Chat;

/// <summary>A red packet as it was announced.</summary>
/// <param name="Room">0 for the hall.</param>
public sealed record PostedRedPacket(long Id, int Room, long Amount, int Count, string Greeting, ChatPlayerInfo Sender, string Avatar)
{
    const int LongestGreeting = 30;

    /// <summary>Stands for no words of one's own. It is sent as it is here, and every reader sees it in his language.</summary>
    public const string UsualGreeting = "恭喜发财，大吉大利";

    public string Greeting { get; } = Greeting == UsualGreeting ? StrUtil.GetStr(UsualGreeting) : StringHelper.Cut(Greeting, LongestGreeting);

    public string SenderName => UserInfoHelp.GetUserShowName(Sender.country, Sender.szNick, Sender.userName);

    /// <summary>Its line in a chat, which opens it.</summary>
    public ChatInfo Line() => new()
    {
        iType = ChatInfo.Type.RedPacket,
        m_chatPlayerInfo = Sender,
        msg_content = $"[url={ChatList.LineLink}][img]ui://Chat/red-packet[/img] [color=seal][u]{RichText.Escape(Greeting)}[/u][/color][/url]",
        Tapped = () => QivRedPacketController.Inst.Open(this),
    };

    public static ChatPlayerInfo SenderOf(long? uid, string? nickname, string? globalName, int? country, int? grade) => new()
    {
        dwUid = uid ?? 0,
        szNick = StringHelper.CutName(nickname ?? ""),
        userName = StringHelper.CutName(globalName ?? ""),
        country = country ?? 0,
        grade = grade ?? 0,
    };
}
