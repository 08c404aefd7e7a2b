/*
 * Turns the comments and branches stored with a game into ChatInfo lines, and opens the branch
 * that such a line stands for. AddChessBranch reads the data of one move, converts its rich
 * comments with AddRichComment, appends the branches with perProcessChessBranch and wraps the
 * result in a JieShuoCellData. OpenRefbranch goes the other way, from a tapped line to the board.
 * No state is kept between calls.
 */
namespace Mochuan.Client.Features.Chat;

/// <summary>Gathers the commentary of a move: what is said about it, and the variations that follow it.</summary>
public static class JieShuoModel
{
    /// <summary>As stored comments may have it.</summary>
    const string EscapedQuote = @"\u0022";

    public static JieShuoCellData AddChessBranch(Room room, int move)
    {
        move = Math.Max(move, 0);
        room.GetChessData().GetComment(out var comment, out _, out var richComments, move);
        var tree = room.GetChessDataRemote(fromSource: true).setPiece;
        var entries = richComments.Select(AddRichComment).ToList();
        // Branches are stored at the move they begin with: those that follow move 30 are looked up
        // at 31. A missing one is skipped without renumbering the rest, because the index is what
        // opens the branch later.
        for (var index = 0; index < tree.GetBranchNum(move + 1, SetPieceData.NormalBranch); index++)
        {
            if (tree.GetBranch(move + 1, index, SetPieceData.NormalBranch) is { } variation)
                entries.Add(perProcessChessBranch(move, index, variation.desc));
        }
        return new(move, StrUtil.GetStr("【第{0}手】", move), richComments.Count > 0 ? "" : comment.Trim().Replace(EscapedQuote, "\""), entries);
    }

    public static ChatInfo AddRichComment(SP_RichComment comment)
    {
        // Whether the user is valid decides the type, the speaker and the colour together. Without
        // one the speaker is an empty ChatPlayerInfo, and JieShuoList then draws neither name nor
        // badges.
        var (user, voice) = (comment.m_clsSQUserInfo, comment.m_clsVoiceMsgData);
        var ink = QivChatHelp.To_RGB(user.m_TextColor);
        return new()
        {
            iType = comment.m_eType switch
            {
                SP_RICHCOMMENT_T.SP_RICHCOMMENT_TEXT => user.IsValid ? ChatInfo.Type.GuideSQUserWord : ChatInfo.Type.GuideWord,
                SP_RICHCOMMENT_T.SP_RICHCOMMENT_VOICEMSG => user.IsValid ? ChatInfo.Type.GuideSQUserVoice : ChatInfo.Type.GuideVoice,
                _ => ChatInfo.Type.None,
            },
            m_chatPlayerInfo = !user.IsValid ? new() : new()
            {
                dwUid = (uint)user.m_n64ID,
                szNick = user.m_wstrNameGradeLinkTxt,
                grade = user.m_nGrade,
                occupation = user.m_nOccupation,
            },
            txt_color = user.IsValid ? Color.FromRgb(ink.R, ink.G, ink.B) : Colors.Black,
            msg_content = QivChatHelp.DecodeRichText(comment.m_wstrComment),
            voice_fileid = voice.m_wstrFileID,
            voice_seconds = voice.m_nTimeSeconds,
            is_permanent = voice.IsValid,
        };
    }

    /// <summary>
    /// Takes the move being viewed, not the one the branch is stored at; OpenRefbranch adds the 1.
    /// </summary>
    public static ChatInfo perProcessChessBranch(int move, int index, string text) => new()
    {
        iType = ChatInfo.Type.GuideRefBranch,
        msg_content = QivChatHelp.DecodeRichText(WinRateNote.ReadOut(text.Trim())),
        branchInfo = new(move, index),
    };

    /// <summary>Shows the variation of a line of the commentary or of the chat; other lines open nothing.</summary>
    public static void OpenRefbranch(this TryMode board, ChatInfo entry)
    {
        // A line made for move 30 and index 0 opens branch 0 at 31, matching the lookup in
        // AddChessBranch.
        if (entry is { iType: ChatInfo.Type.GuideRefBranch, branchInfo: { } place })
        {
            board.OpenRefbranch(place.BranchRound + 1, place.BranchNumber);
        }
        else if (entry is { iType: ChatInfo.Type.RefBranch, set_piece_branch: { } message })
        {
            // A branch sent in a chat brings its own content, so it is converted and handed over
            // whole. Its start_round is used without the added 1, and counts as 0 when absent.
            var sent = new SetPieceBranch();
            sent.fromProto(message);
            board.OpenRefbranch(message.start_round ?? 0, sent);
        }
    }

    /// <param name="liveComment">The plain comment; empty where the move has rich ones.</param>
    /// <param name="chatInfoList">The rich comments, then the variations.</param>
    public sealed record JieShuoCellData(int viewRound, string roundTitle, string liveComment, IReadOnlyList<ChatInfo> chatInfoList);
}
