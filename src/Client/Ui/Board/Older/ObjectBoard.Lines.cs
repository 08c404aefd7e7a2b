namespace Mochuan.Client.Ui.Board;

/// <summary>Free lines over the board.</summary>
public abstract partial class ObjectBoard
{
    readonly Dictionary<int, FreeLine> freeLines = [];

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
