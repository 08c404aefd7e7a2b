namespace Mochuan.Rules.Model;

/// <summary>One move or set-up stone with its comments and marks.</summary>
public sealed partial class SetPiece : CloneObject
{
    const int MAX_REFERENCE_POINT_NUM_PER_TYPE = 300;

    public StoneColor side;
    public int x;
    public int y;
    public SetPieceType type;
    public string comment = "";

    /// <summary>This move is marked as a bad one: it ends no right answer, even if its comment holds the word for one.</summary>
    public bool isNoAnswer;
    public SP_RichCommentArray spRichCommentAry = SP_RichCommentArray.None;
    public vector<ReferencePoint> referencePoints = new();

    public SetPiece() { }

    public SetPiece(int x, int y, StoneColor side) => (this.x, this.y, this.side) = (x, y, side);

    public override SetPiece Clone()
    {
        var copy = (SetPiece)MemberwiseClone();
        copy.referencePoints = referencePoints.Clone();
        return copy;
    }

    /// <summary>Takes the comments that the older lobby sends for this move.</summary>
    public void fromProto(proto.Comment message)
    {
        type = (SetPieceType)(message.set_piece_type ?? 0);
        comment = message.comment ?? "";
        spRichCommentAry = new([.. message.rich_comment_ary.Select(SP_RichComment.fromProto)]);
    }

    /// <summary>Replaces the marks by those that the older lobby sends.</summary>
    public void fromProto(proto.ReferencePoint message) => referencePoints = new(message.ref_point.Select(ReferencePoint.fromProto));

    /// <summary>Adds a mark, unless its point has one or the move has too many of its kind.</summary>
    public bool setReferencePoint(ReferencePoint mark)
    {
        if (referencePoints.Any(other => (other.x, other.y) == (mark.x, mark.y))
            || referencePoints.Count(other => other.type == mark.type) >= MAX_REFERENCE_POINT_NUM_PER_TYPE)
            return false;
        referencePoints.push_back(mark);
        return true;
    }

    /// <summary>Takes the mark off a point and hands it out; null where there is none.</summary>
    public ReferencePoint? delReferencePoint(int x, int y)
    {
        var there = referencePoints.FirstOrDefault(mark => (mark.x, mark.y) == (x, y));
        referencePoints = new(referencePoints.Where(mark => mark != there));
        return there;
    }

    /// <summary>Moves the point and its marks into the same corner of a board of another size.</summary>
    public void TransSetpiece(RectDirect direct, int source, int dest)
    {
        var dx = direct.HasFlag(RectDirect.Right) ? source - dest : 0;
        var dy = direct.HasFlag(RectDirect.Bottom) ? source - dest : 0;
        x -= dx;
        y -= dy;
        referencePoints = new(referencePoints.Select(mark => mark with { x = mark.x - dx, y = mark.y - dy }));
    }
}
