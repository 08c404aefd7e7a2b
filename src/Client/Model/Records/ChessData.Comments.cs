namespace Mochuan.Client.Model;

/// <summary>The comments of the moves. A round of -1 is the move shown.</summary>
public sealed partial class ChessData
{
    const int FewComments = 10;

    SetPiece? MoveOf(int round) => setPiece.GetSetPiece(round == -1 ? setPiece.GetLastViewRound() : round);

    /// <summary>What is said about a move; false where the current line has none of that round.</summary>
    public bool GetComment(out string comment, out SetPieceType type, out SP_RichComment[] richComments, int round)
    {
        var piece = MoveOf(round);
        (comment, type, richComments) = (piece?.comment ?? "", piece?.type ?? SetPieceType.SPT_NORMAL, piece?.spRichCommentAry ?? []);
        return piece is not null;
    }

    /// <summary>Adds a text and, where there is one, a rich comment to the move of a round.</summary>
    public bool AddCommentEx(string comment, SP_RichComment? richComment, SetPieceType type, int round)
    {
        if (MoveOf(round) is not { } piece)
            return false;
        piece.comment += comment + "\n";
        piece.type = type;
        if (richComment is { m_eType: not SP_RICHCOMMENT_T.SP_RICHCOMMENT_ERROR })
            piece.spRichCommentAry = [.. piece.spRichCommentAry, richComment];
        return true;
    }

    public bool DeleteCommentEx(int round)
    {
        if (MoveOf(round) is not { } piece)
            return false;
        piece.comment = "";
        piece.spRichCommentAry = [];
        return true;
    }

    /// <summary>Whether so many of the moves shown are commented that the record is a commentary.</summary>
    public bool GetJieshuo() => setPiece.GetSetPieceSequence().Count(piece => piece.comment != "") > FewComments;

    /// <summary>Takes the rich comments of the main line from the record library's JSON. True when there are any.</summary>
    public bool ParseMainBranchRichCommentFromJsonUTF8(string text)
    {
        bool any = false;
        foreach (var json in CGIMaker.ReadJson(text).GetJsonList("allcomment"))
        {
            if (setPiece.mainBranch.GetSetPiece(json.GetJsonInt("round") - 1) is not { } piece)
                continue;
            piece.spRichCommentAry = [.. json.GetJsonList("richcomment").Select(SP_RichComment.fromJson).Where(comment => comment.IsValid)];
            any |= piece.spRichCommentAry.Length > 0;
        }
        return any;
    }
}
