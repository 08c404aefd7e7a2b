using SkiaSharp;

namespace Mochuan.Drawing;

/// <summary>
/// The measures of a board in whole pixels of the picture it is drawn into. Every line meets the pixels
/// in the same way, so that all lines are equally sharp and stones sit exactly on them.
/// </summary>
public readonly record struct BoardGrid
{
    /// <summary>A full board in its own units, and what is seen of its front below.</summary>
    public const float FullSize = 696, FullEdge = 10, Corner = 5;

    /// <summary>The coordinates have this much of the wood to themselves: with larger stones the first line moves in.</summary>
    const float CoordinateBand = 25.51f;

    const float RadiusInGaps = .485f, WidestLine = 1.6f;

    /// <summary>A small board has no coordinates: there is room for the stones on the first line, no more.</summary>
    const float SmallFirst = .7f;

    /// <param name="lines">Number of lines.</param>
    /// <param name="small">Whether this is a thumbnail.</param>
    /// <param name="width">Width of the board in units of the stage.</param>
    /// <param name="scale">Pixels in one unit of the stage.</param>
    public BoardGrid(int lines, bool small, float width, float scale)
    {
        Lines = lines;
        Size = width * scale;
        Unit = small ? scale : Size / FullSize;
        Edge = small ? 0 : FullEdge * Unit;
        StageUnit = scale;
        Gap = small ? Size / (lines - 1 + 2 * SmallFirst) : (Size - 2 * CoordinateBand * Unit) / (lines - 1 + 2 * RadiusInGaps);
        First = (Size - Gap * (lines - 1)) / 2;
        LineWidth = Math.Min(Math.Clamp(Gap / Unit * .034f, .7f, WidestLine) * Unit, WidestLine * scale);
        // A line of an odd number of pixels has its middle inside one.
        Phase = LinePixels % 2 / 2f;
    }

    public int Lines { get; }

    /// <summary>Width of the wood.</summary>
    public float Size { get; }

    /// <summary>What is seen of the board's front, below the wood.</summary>
    public float Edge { get; }

    /// <summary>Pixels in the unit that corners, outlines and coordinates are measured in.</summary>
    public float Unit { get; }

    /// <summary>Pixels in one unit of the stage, for what does not grow with a large board.</summary>
    public float StageUnit { get; }

    /// <summary>Distance of the first line from the edge of the wood.</summary>
    public float First { get; }

    /// <summary>Distance between two lines.</summary>
    public float Gap { get; }

    public float LineWidth { get; }

    /// <summary>The whole pixels that a line fills.</summary>
    public int LinePixels => Math.Max(1, (int)MathF.Round(LineWidth));

    public float StoneRadius => Gap * RadiusInGaps;

    /// <summary>As much of the wood as hides all that lies below it: it ends where the corners begin to be round.</summary>
    public SKRect Opaque
    {
        get
        {
            float from = MathF.Ceiling(Corner * Unit), to = MathF.Floor(Size - from);
            return new(from, from, to, to);
        }
    }

    /// <summary>Where inside a pixel the points lie: 0 on its edge, .5 in its middle.</summary>
    public float Phase { get; }

    /// <summary>The height of a full board with its front.</summary>
    public static double HeightOf(double width) => width * (FullSize + FullEdge) / FullSize;

    /// <summary>Where a line runs: x of a column, y of a row.</summary>
    public float Line(int index) => MathF.Round(First + Gap * index - Phase) + Phase;

    public SKPoint Point(int row, int col) => new(Line(col), Line(row));
}
