using Avalonia;
using Avalonia.Media;

namespace Mochuan.Client.Ui.Board;

/// <summary>Shapes and labels on points, and free lines over the board.</summary>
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

    readonly Dictionary<int, FreeLine> freeLines = [];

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
        if (!Shapes.TryGetValue(type, out var shape))
            Log.Error($"ShareBoard  DrawMark UnHandle type: {type}");
        return Mark(row, col, point => shape == default || point.Mark != default ? point : point with { Mark = shape, MarkText = Tick });
    }

    public int HideMark(int row, int col) => Mark(row, col, point => point with { Mark = default });

    public int ShowMarkLabel(int row, int col, string text) => Mark(row, col, point => point with { Label = text });

    public int HideMarkLabel(int row, int col) => Mark(row, col, point => point with { Label = "" });

    /// <summary>Sets one corner of a line, and the colours and width of the whole line.</summary>
    /// <param name="lineNo">Tells the lines apart.</param>
    /// <param name="startColor">Colour at the first corner.</param>
    /// <param name="endColor">Colour at the last corner.</param>
    /// <param name="linePos">Column and row, with fractions between the lines.</param>
    /// <param name="index">Number of the corner, from 1.</param>
    /// <param name="width">In units of the stage.</param>
    public void ShowlineRendererr(int lineNo, Color startColor, Color endColor, Point linePos, int index, double width)
    {
        var corners = freeLines.GetValueOrDefault(lineNo)?.Corners ?? [];
        corners[index] = linePos;
        freeLines[lineNo] = new(corners, startColor, endColor, width);
        InvalidateVisual();
    }

    public void HideLineRenderer(int lineNo)
    {
        freeLines.Remove(lineNo);
        InvalidateVisual();
    }

    int Mark(int row, int col, Func<BoardPoint, BoardPoint> change)
    {
        if (Change(row, col, change))
            return 0;
        Log.Error($"Mark  parameter is error, row: {row} col: {col}");
        return -1;
    }

    void DrawFreeLines(DrawingContext context)
    {
        foreach (var line in freeLines.Values)
        {
            Point[] corners = [.. line.Corners.Values.Select(corner => Grid.Place(0, 0) + corner * Grid.Gap)];
            var brush = new LinearGradientBrush
            {
                StartPoint = new(corners[0], RelativeUnit.Absolute),
                EndPoint = new(corners[^1], RelativeUnit.Absolute),
                GradientStops = [new(line.Start, 0), new(line.End, 1)],
            };
            var pen = new Pen(brush, line.Width, lineCap: PenLineCap.Round, lineJoin: PenLineJoin.Round);
            context.DrawGeometry(null, pen, new PolylineGeometry(corners, isFilled: false));
        }
    }

    sealed record FreeLine(SortedList<int, Point> Corners, Color Start, Color End, double Width);
}
