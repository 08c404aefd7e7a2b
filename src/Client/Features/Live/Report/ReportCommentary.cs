using Mochuan.Client.Features.Chat;

namespace Mochuan.Client.Features.Live;

/// <summary>Reads a move's commentary for the quick report. A marker such as orlen[黑55.3%|+2.5目] stands for one of the AI's choices.</summary>
public static partial class ReportCommentary
{
    const int MostChoices = 3;

    static ChessData Record => RoomManage.getLiveRoom.GetChessData();

    /// <summary>What is said about a move, as markup and without the markers.</summary>
    public static string Text(int move) => string.Join('\n', Lines(move)
        .Select(line => (line.Speaker, Words: Strip(line.Words)))
        .Where(line => line.Words.Length > 0)
        .Select(line => line.Speaker + QivChatHelp.DecodeRichText(line.Words, smileys: false)));

    /// <summary>Which of the AI's marked choices after so many moves was played, from 1; 0 for none.</summary>
    public static int PointType(int moves, SetPiece? played, SetPiece? recommended)
    {
        var marked = Lines(moves).Where(line => IsMarkerOnly(line.Words)).ToList();
        var count = Math.Min(MostChoices, marked.Sum(line => OrLenWinRatePattern().Count(Unescape(line.Words))));
        if (count == 0 || played is not { type: SetPieceType.SPT_NORMAL })
            return 0;
        var choices = marked.Select(line => line.FirstMove).Where(move => move?.type == SetPieceType.SPT_NORMAL).Take(count).DefaultIfEmpty(recommended);
        return choices.ToList().FindIndex(move => move?.type == played.type && (move.x, move.y, move.side) == (played.x, played.y, played.side)) + 1;
    }

    /// <summary>The comments on a move, then the captions of the variations that follow it.</summary>
    static IEnumerable<(string Speaker, string Words, SetPiece? FirstMove)> Lines(int move)
    {
        Record.GetComment(out var comment, out _, out var richComments, move);
        if (richComments.Count == 0)
            yield return ("", comment, null);
        foreach (var rich in richComments)
            yield return (Speaker(rich), rich.m_wstrComment, null);
        var tree = RoomManage.getLiveRoom.GetChessDataRemote(fromSource: true).setPiece;
        for (var index = 0; index < tree.GetBranchNum(move + 1, SetPieceData.NormalBranch); index++)
            if (tree.GetBranch(move + 1, index, SetPieceData.NormalBranch) is { } variation)
                yield return ("", variation.desc, variation.GetSetPiece(0));
    }

    static string Speaker(SP_RichComment comment) => comment.m_clsSQUserInfo is { IsValid: true, m_wstrNameGradeLinkTxt.Length: > 0 } user
        ? ChatUtlity.GetUserTitleIcon(0, user.m_nOccupation) + ChatUtlity.GetNameJieShuo(0, StrUtil.GetStr("{0}：", user.m_wstrNameGradeLinkTxt))
        : "";

    static bool IsMarkerOnly(string text) =>
        OrLenWinRatePattern().IsMatch(Unescape(text)) && Strip(text).Trim('/', '\\', '"', '\'', ' ', '\r', '\n').Length == 0;

    static string Strip(string text) => OrLenWinRatePattern().Replace(Unescape(text), "").Trim();

    /// <summary>A commentator's text comes with its quotation marks and line ends escaped.</summary>
    public static string Unescape(string text) => text.Replace("\\\"", "\"").Replace("\\n", "\n");

    [GeneratedRegex("""[/\\"'\s]*orlen\[(?:\u767D|\u9ED1)\d+(?:\.\d+)?%(?:\s*\|\s*[+-]?\d+(?:\.\d+)?\u76EE)?\]""", RegexOptions.IgnoreCase)]
    private static partial Regex OrLenWinRatePattern();
}
