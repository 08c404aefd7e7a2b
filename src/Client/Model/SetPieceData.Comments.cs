namespace Mochuan.Client.Model;

public sealed partial class SetPieceData
{
    const int FewComments = 10;

    /// <summary>Adds a text and, where there is one, a rich comment to the move of a round.</summary>
    public bool AddCommentEx(string comment, SP_RichComment? richComment, SetPieceType type, int round)
    {
        if (GetSetPiece(round) is not { } piece)
            return false;
        piece.comment += comment + "\n";
        piece.type = type;
        if (richComment is { m_eType: not SP_RICHCOMMENT_T.SP_RICHCOMMENT_ERROR })
            piece.richComments = [.. piece.richComments, richComment];
        return true;
    }

    public bool DeleteCommentEx(int round)
    {
        if (GetSetPiece(round) is not { } piece)
            return false;
        piece.comment = "";
        piece.richComments = [];
        return true;
    }

    /// <summary>Whether so many of the moves shown are commented that the record is a commentary.</summary>
    public bool GetJieShuo() =>
        GetSetPieceSequence().Count(piece => piece.comment != "") > FewComments;

    /// <summary>Takes the rich comments of the main line from the record library's JSON. True when there are any.</summary>
    public bool ParseMainBranchRichCommentFromJsonUTF8(string text)
    {
        bool any = false;
        foreach (var json in CGIMaker.ReadJson(text).GetJsonList("allcomment"))
        {
            if (mainBranch.GetSetPiece(json.GetJsonInt("round") - 1) is not { } piece)
                continue;
            piece.richComments = [.. json.GetJsonList("richcomment").Select(SP_RichComment.fromJson).Where(comment => comment.IsValid)];
            any |= piece.richComments.Length > 0;
        }
        return any;
    }
}
