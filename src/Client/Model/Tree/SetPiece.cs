namespace Mochuan.Client.Model;

/// <summary>One move or set-up stone with its comments and marks.</summary>
public sealed class SetPiece : CloneObject
{
    public StoneColor side;
    public int x;
    public int y;
    public SetPieceType type;
    public string comment = "";
    public SP_RichComment[] spRichCommentAry = [];
    public vector<ReferencePoint> referencePoints = new();

    public SetPiece() { }

    public SetPiece(int x, int y, StoneColor side) => (this.x, this.y, this.side) = (x, y, side);

    public override SetPiece Clone()
    {
        var copy = (SetPiece)MemberwiseClone();
        copy.referencePoints = referencePoints.Clone();
        return copy;
    }

    /// <summary>Moves the point and its marks into the same corner of a board of another size.</summary>
    public void TransSetpiece(RectDirect direct, int source, int dest)
    {
        int dx = direct.HasFlag(RectDirect.Right) ? source - dest : 0;
        int dy = direct.HasFlag(RectDirect.Bottom) ? source - dest : 0;
        x -= dx;
        y -= dy;
        referencePoints = new(referencePoints.Select(mark => mark with { x = mark.x - dx, y = mark.y - dy }));
    }
}
