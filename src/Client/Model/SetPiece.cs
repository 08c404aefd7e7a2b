namespace Mochuan.Client.Model;

/// <summary>One move or set-up stone with its comments and marks.</summary>
public sealed class SetPiece : CloneObject
{
    public const int MAX_REFERENCE_POINT_NUM_PER_TYPE = 300;

    /// <summary><see cref="StoneColor.SC_NONE"/> for an entry that only carries marks.</summary>
    public StoneColor side;
    public int x;
    public int y;
    public SetPieceType type;
    public string comment = "";
    public vector<ReferencePoint> referencePoints = new();

    public SetPiece() { }

    public SetPiece(int x, int y, StoneColor side) => (this.x, this.y, this.side) = (x, y, side);

    public override SetPiece Clone()
    {
        var copy = (SetPiece)MemberwiseClone();
        copy.referencePoints = referencePoints.Clone();
        return copy;
    }

    /// <summary>Adds a mark; refused where one stands already or the move carries too many of its kind.</summary>
    public bool setReferencePoint(int x, int y, ReferencePointType type, char character)
    {
        if (referencePoints.Any(mark => mark.x == x && mark.y == y)
            || referencePoints.Count(mark => mark.type == type) >= MAX_REFERENCE_POINT_NUM_PER_TYPE)
            return false;
        referencePoints.push_back(new(x, y, type, character));
        return true;
    }

    /// <summary>Removes the mark at a point (3), or replaces one of another kind (4); -1 where there is none.</summary>
    public int delReferencePoint(int x, int y, ReferencePointType type, char character)
    {
        for (int i = 0; i < referencePoints.size; i++)
        {
            var mark = referencePoints[i];
            if (mark.x != x || mark.y != y)
                continue;
            referencePoints.erase(i);
            if (mark.type == type)
                return 3;
            referencePoints.push_back(new(x, y, type, character));
            return 4;
        }
        return -1;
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
