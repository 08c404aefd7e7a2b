namespace Mochuan.Client.Features.Chat;

/// <summary>One line of a chat, or of the commentary that shows in its place.</summary>
public sealed class ChatInfo
{
    public enum Type
    {
        None = -1,

        /// <summary>What a player or the service says.</summary>
        Text = 1,

        /// <summary>A variation: sent in the chat, or part of the record.</summary>
        RefBranch = 4,
        GuideRefBranch = 10,

        /// <summary>A comment, written or spoken; the second two name their commentator.</summary>
        GuideWord = 11,
        GuideVoice = 12,
        GuideSQUserWord = 13,
        GuideSQUserVoice = 14,

        Gift = 19,
        GiftNotice = 20,
        LuckyBox = 21,
        TreasureBox = 22,
        RedPacket = 23,
    }

    public Type iType { get; init; } = Type.None;

    public bool IsValid => iType != Type.None;

    /// <summary>A system message, not a player's.</summary>
    public bool iSSystemNotify { get; init; }

    public ChatPlayerInfo m_chatPlayerInfo { get; init; } = new();

    /// <summary>Tagged text. What players or servers wrote has gone through <see cref="QivChatHelp.DecodeRichText"/>.</summary>
    public string msg_content { get; init; } = "";

    /// <summary>Tagged text that follows the content.</summary>
    public string addtional_msg_content { get; init; } = "";

    /// <summary>Black stands for the ordinary ink. Its opacity means nothing.</summary>
    public Color txt_color { get; init; } = Colors.Black;

    public bool txt_bold { get; init; }

    /// <summary>The message that the line was made from, for whoever follows its links.</summary>
    public object? data { get; init; }

    /// <summary>What a click on its link to <see cref="ChatList.LineLink"/> does.</summary>
    public Action? Tapped { get; set; }

    // A spoken comment

    public string voice_fileid { get; init; } = "";

    public int voice_seconds { get; init; }

    public bool is_permanent { get; init; }

    // A variation: its place in the record, or its moves

    public BranckInfo? branchInfo { get; set; }

    public proto.SetPieceBranch? set_piece_branch { get; init; }

    /// <summary>A line of the service.</summary>
    /// <param name="content">Tagged text.</param>
    public static ChatInfo OfSystem(string content, string sender = "系统消息") => new()
    {
        iType = Type.Text,
        iSSystemNotify = true,
        m_chatPlayerInfo = new() { szNick = StrUtil.GetStr(sender) },
        msg_content = content,
    };

    /// <summary>The move at which a variation begins, and which of that move's variations it is.</summary>
    public sealed record BranckInfo(int BranchRound, int BranchNumber);
}
