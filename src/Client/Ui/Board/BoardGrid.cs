using SkiaSharp;

namespace Mochuan.Client.Ui.Board;

/// <summary>
/// Where the lines of a board run, in whole pixels of the picture it is drawn into.
/// Every line meets the pixels in the same way, so that all are equally sharp and stones sit exactly on them.
/// </summary>
public readonly struct BoardGrid
{
    readonly float first, phase;

    /// <param name="lines">Number of lines.</param>
    /// <param name="first">Distance of the first line from the board's edge, in pixels.</param>
    /// <param name="gap">Distance between two lines, in pixels.</param>
    /// <param name="scale">Pixels in one unit of the stage.</param>
    public BoardGrid(int lines, float first, float gap, float scale)
    {
        (Lines, this.first, Gap) = (lines, first, gap);
        LineWidth = Math.Clamp(gap / scale * .034f, .7f, 1.6f) * scale;
        // A line thinner than a pixel is sharpest inside one; a wider one lies on both sides of its point.
        phase = LineWidth < 1 ? .5f : 0;
    }

    public int Lines { get; }

    public float Gap { get; }

    public float LineWidth { get; }

    /// <summary>Where line number <paramref name="index"/> runs: x of a column, y of a row.</summary>
    public float Line(int index) => MathF.Round(first + Gap * index - phase) + phase;

    public SKPoint Point(int row, int col) => new(Line(col), Line(row));
}
