using SkiaSharp;

namespace Mochuan.Drawing;

/// <summary>Draws the lines of a board, its stars and its coordinates on the wood.</summary>
public readonly struct BoardLines(SKCanvas canvas, BoardSkin skin, BoardGrid grid)
{
    // In the board's own units.
    const float LettersCentre = 13.7f, NumbersCentre = 15, CoordinateSize = 16;

    /// <summary>In units of the stage.</summary>
    const float LargestCoordinates = 24;

    const float FrameWidth = 1.7f;

    public void Draw(bool coordinates)
    {
        DrawLines();
        DrawStars();
        if (coordinates)
            DrawCoordinates();
    }

    /// <summary>
    /// Lines fill whole pixels, so that rows and columns look alike; one that should be thinner is drawn fainter.
    /// One path for all of them keeps the crossings from being darker than the rest.
    /// </summary>
    void DrawLines()
    {
        float half = grid.LinePixels / 2f, from = grid.Line(0) + half, to = grid.Line(grid.Lines - 1) - half;
        using var lines = new SKPath();
        for (var i = 1; i < grid.Lines - 1; i++)
        {
            var at = grid.Line(i);
            lines.AddRect(new SKRect(from, at - half, to, at + half));
            lines.AddRect(new SKRect(at - half, from, at + half, to));
        }
        using var paint = new SKPaint { Color = LineColor(grid.LineWidth / grid.LinePixels) };
        canvas.DrawPath(lines, paint);

        // The frame's extra width lies on its outside.
        float width = grid.LineWidth * FrameWidth, frame = Math.Max(grid.LinePixels, MathF.Round(width));
        using var outline = new SKPaint { Color = LineColor(width / frame), IsStroke = true, StrokeWidth = frame };
        canvas.DrawRect(SKRect.Inflate(new(from, from, to, to), frame / 2, frame / 2), outline);
    }

    void DrawStars()
    {
        using var paint = new SKPaint { Color = skin.Line, IsAntialias = true };
        foreach (var (row, col) in Stars(grid.Lines))
            canvas.DrawCircle(grid.Point(row, col), grid.Gap * .105f, paint);
    }

    void DrawCoordinates()
    {
        using var font = BoardFonts.Sans.At(Math.Min(CoordinateSize * grid.Unit, LargestCoordinates * grid.StageUnit));
        using var paint = new SKPaint { Color = skin.Coordinate, IsAntialias = true };
        var baseline = LettersCentre * grid.Unit + font.Metrics.CapHeight / 2;
        for (var i = 0; i < grid.Lines; i++)
        {
            canvas.DrawText(((char)('A' + i)).ToString(), grid.Line(i), baseline, SKTextAlign.Center, font, paint);
            canvas.DrawCentred((i + 1).ToString(), new(NumbersCentre * grid.Unit, grid.Line(i)), font, paint);
        }
    }

    /// <summary>All nine points on 19 lines, the four corners and the middle on smaller boards, as far as they have them.</summary>
    static IEnumerable<(int Row, int Col)> Stars(int lines)
    {
        int near = lines < 12 ? 2 : 3, middle = lines / 2, far = lines - 1 - near;
        int[] places = lines < 7 ? [] : lines % 2 == 0 ? [near, far] : [near, middle, far];
        return from row in places
               from col in places
               where lines == 19 || lines % 2 == 0 || (row == middle) == (col == middle)
               select (row, col);
    }

    /// <param name="cover">
    /// How much of its pixels the line would cover.
    /// Thin lines are drawn a little stronger: they look paler than they are.
    /// </param>
    SKColor LineColor(float cover) => skin.Line.WithAlpha((byte)(255 * skin.LineAlpha * MathF.Pow(Math.Min(1, cover), .65f)));
}
