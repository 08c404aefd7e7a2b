/*
 * Edits the shape and the label of single points. The public methods hand Mark a function from the
 * old point to the new one, and Change stores the result and asks for a redraw. Shape and label
 * are separate fields, so hiding one leaves the other.
 */
namespace Mochuan.Client.Ui.Board;

/// <summary>Shapes and labels on points.</summary>
public abstract partial class ObjectBoard
{
    const string Tick = "✓";

    static readonly Dictionary<ShareBoardMarkType, ReferencePointType> Shapes = new()
    {
        [ShareBoardMarkType.Triangle] = ReferencePointType.RPT_TRIANGLE,
        [ShareBoardMarkType.Square] = ReferencePointType.RPT_SQUARE,
        [ShareBoardMarkType.Circle] = ReferencePointType.RPT_CIRCLE,
        [ShareBoardMarkType.Right] = ReferencePointType.RPT_String,
        [ShareBoardMarkType.Wrong] = ReferencePointType.RPT_X,
    };

    public enum ShareBoardMarkType
    {
        None = 0,
        Triangle = 0,
        Square,
        Circle,
        Right,
        Wrong,
        String,
        Stone,
        Vote,
    }

    /// <summary>A point that has a shape keeps it until <see cref="HideMark"/>.</summary>
    /// <returns>0, or -1 for a point beside the board.</returns>
    public int ShowMark(int row, int col, ShareBoardMarkType type)
    {
        // String, Stone and Vote have no entry: they are logged, shape stays default and the point
        // keeps its state, yet on the board the result is still 0.
        if (!Shapes.TryGetValue(type, out var shape))
            Log.Error($"ShareBoard  DrawMark UnHandle type: {type}");
        return Mark(row, col, point => shape == default || point.Mark != default ? point : point with { Mark = shape, MarkText = Tick });
    }

    public int HideMark(int row, int col) => Mark(row, col, point => point with { Mark = default });

    public int ShowMarkLabel(int row, int col, string text) => Mark(row, col, point => point with { Label = text });

    public int HideMarkLabel(int row, int col) => Mark(row, col, point => point with { Label = "" });

    int Mark(int row, int col, Func<BoardPoint, BoardPoint> change)
    {
        // Off the board, Change returns false before it calls the function, so no point is
        // altered.
        if (Change(row, col, change))
            return 0;
        Log.Error($"Mark  parameter is error, row: {row} col: {col}");
        return -1;
    }
}
