namespace Mochuan.Client.Features.Chat;

/// <summary>One line of a chat.</summary>
/// <param name="msg_content">Tagged text. What players or servers wrote has gone through <see cref="QivChatHelp.DecodeRichText"/>.</param>
public sealed record ChatInfo(ChatPlayerInfo m_chatPlayerInfo, string msg_content)
{
    /// <summary>The service speaks, not a player.</summary>
    public bool iSSystemNotify => m_chatPlayerInfo.dwUid == 0;
}
