namespace Mochuan.Rules.Model;

/// <summary>The rectangle that holds a problem's stones.</summary>
public readonly record struct ChessRect(int left, int top, int right, int bottom)
{
    public static ChessRect Around(IEnumerable<SetPiece> pieces) =>
        pieces.Aggregate(new ChessRect(int.MaxValue, int.MaxValue, int.MinValue, int.MinValue), (rect, piece) => new(
            Math.Min(rect.left, piece.x), Math.Min(rect.top, piece.y), Math.Max(rect.right, piece.x), Math.Max(rect.bottom, piece.y)));

    /// <summary>The corner of a board that the rectangle lies nearest to.</summary>
    public RectDirect GetDirect(int size) =>
        (left < size - 1 - right ? RectDirect.Left : RectDirect.Right)
        | (top < size - 1 - bottom ? RectDirect.Top : RectDirect.Bottom);
}
