namespace Mochuan.Client.Features.Chat;

/// <summary>Who speaks in a chat. Names are as they are, not tagged text.</summary>
public sealed class ChatPlayerInfo
{
    /// <summary>0 for the service.</summary>
    public long dwUid { get; init; }

    public string szNick { get; init; } = "";

    /// <summary>The name for readers in other countries.</summary>
    public string userName { get; init; } = "";

    public int country { get; init; } = CountryCode.CC_CN;

    public int iClientType { get; init; }

    // What the badges before the name are chosen by

    public int grade { get; init; }

    public int occupation { get; init; }

    public int member_type { get; init; }

    public int gender { get; init; }

    public int isAI { get; init; }

    public int isYe6 { get; init; }

    /// <summary>Names of the badges that the server has chosen itself.</summary>
    public IReadOnlyList<string> HeadTags { get; init; } = [];
}
