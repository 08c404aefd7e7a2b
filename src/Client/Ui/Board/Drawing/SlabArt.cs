using SkiaSharp;

namespace Mochuan.Client.Ui.Board;

/// <summary>The empty board, drawn once at the size in use: shadow, edge, wood with its grain, lines, stars and coordinates.</summary>
public sealed class SlabArt : IBoardArt
{
    /// <summary>How far the shadow reaches beyond a full board.</summary>
    public const float ShadowReach = ShadowDown + 3 * ShadowBlur;

    // In units of the stage.
    const float ShadowDown = 12, ShadowBlur = 14, LargestCoordinates = 24;

    // In the board's own units.
    const float LettersCentre = 13.7f, NumbersCentre = 15, CoordinateSize = 16;

    const float FrameWidth = 1.7f;
    const int GrainRows = 8;
    static readonly SKColor Shadow = SKColor.Parse("#423C280E"), Highlight = SKColor.Parse("#8CFFF3DA");

    /// <summary>Two layers of straight grain, wide and fine: noise whose strength becomes the strength of one brown.</summary>
    static readonly (float X, float Y, int Seed, float Gain, float Cut, float Alpha)[] Grain =
    [
        (.020f, .0005f, 7, 1.2f, -.46f, .22f),
        (.150f, .0007f, 21, 1.9f, -.80f, .20f),
    ];

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly BoardSkin skin;
    readonly BoardGrid grid;
    readonly SKImage picture;
    readonly int margin;

    public SlabArt(BoardSkin skin, BoardGrid grid, bool coordinates)
    {
        (this.skin, this.grid) = (skin, grid);
        bool small = grid.Edge == 0;
        margin = small ? 0 : (int)MathF.Ceiling(ShadowReach * grid.StageUnit);
        int width = (int)MathF.Ceiling(grid.Size) + 2 * margin;
        using var surface = Surfaces.Create(width, width + grid.Edge);
        var canvas = surface.Canvas;
        canvas.Translate(margin, margin);
        if (!small) DrawEdge(canvas);
        DrawWood(canvas, grain: !small);
        DrawLines(canvas);
        DrawStars(canvas);
        if (coordinates) DrawCoordinates(canvas);
        picture = surface.Snapshot();
    }

    public int Pixels => picture.Width * picture.Height;

    /// <summary>Draws the board with the upper left corner of its wood at the origin.</summary>
    public void Draw(SKCanvas canvas) => canvas.DrawImage(picture, -margin, -margin, Smooth);

    /// <summary>Hides the crossing of two lines under wood from the field beside it, so that a mark there can be read.</summary>
    public void ClearCrossing(SKCanvas canvas, int row, int col, float radius)
    {
        var point = grid.Point(row, col);
        float aside = grid.Gap / 2;
        using var hole = new SKPath();
        hole.AddCircle(point.X, point.Y, radius * grid.Gap);
        canvas.Save();
        canvas.ClipPath(hole, antialias: true);
        canvas.DrawImage(picture, MathF.Round(col == 0 ? -aside : aside) - margin, MathF.Round(row == 0 ? -aside : aside) - margin, Smooth);
        canvas.Restore();
    }

    public void Dispose() => picture.Dispose();

    void DrawEdge(SKCanvas canvas)
    {
        float corner = BoardGrid.Corner * grid.Unit, height = grid.Size + grid.Edge;
        canvas.Save();
        canvas.ClipRect(grid.Opaque, SKClipOperation.Difference);
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, ShadowBlur * grid.StageUnit))
        using (var paint = new SKPaint { Color = Shadow, MaskFilter = blur, IsAntialias = true })
            canvas.DrawRoundRect(0, ShadowDown * grid.StageUnit, grid.Size, height, corner, corner, paint);
        using (var side = Gradient(new(0, 0), new(0, height), skin.Edge))
        using (var paint = new SKPaint { Shader = side, IsAntialias = true })
            canvas.DrawRoundRect(0, 0, grid.Size, height, corner, corner, paint);
        canvas.Restore();
    }

    void DrawWood(SKCanvas canvas, bool grain)
    {
        float corner = BoardGrid.Corner * grid.Unit, width = 1.5f * grid.Unit;
        using (var wood = Gradient(new(0, 0), new(grid.Size, grid.Size), skin.Face))
        using (var paint = new SKPaint { Shader = wood, IsAntialias = true, IsDither = true })
            canvas.DrawRoundRect(0, 0, grid.Size, grid.Size, corner, corner, paint);
        if (grain && skin.Grain > 0) DrawGrain(canvas, corner);
        using (var paint = new SKPaint { Color = Highlight, IsStroke = true, StrokeWidth = width, IsAntialias = true })
            canvas.DrawRoundRect(width / 2, width / 2, grid.Size - width, grid.Size - width, corner - width / 2, corner - width / 2, paint);
    }

    /// <summary>
    /// The grain hardly changes along the wood, so its noise, which is slow to compute, is drawn in a low strip and stretched.
    /// </summary>
    void DrawGrain(SKCanvas canvas, float corner)
    {
        float units = grid.Size / grid.Unit;
        using var strip = Surfaces.Create(grid.Size, GrainRows);
        strip.Canvas.Scale(grid.Unit, GrainRows / units);
        foreach (var layer in Grain)
        {
            using var noise = SKShader.CreatePerlinNoiseFractalNoise(layer.X, layer.Y, 2, layer.Seed);
            using var brown = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, .47f, 0, 0, 0, 0, .28f, 0, 0, 0, 0, .09f, layer.Gain, 0, 0, 0, layer.Cut]);
            using var shader = noise.WithColorFilter(brown);
            using var paint = new SKPaint { Shader = shader, Color = SKColors.Black.WithAlpha((byte)(layer.Alpha * skin.Grain * 255)) };
            strip.Canvas.DrawRect(0, 0, units + 1, units, paint);
        }
        using var picture = strip.Snapshot();
        using var face = new SKRoundRect(new SKRect(0, 0, grid.Size, grid.Size), corner);
        canvas.Save();
        canvas.ClipRoundRect(face, antialias: true);
        canvas.DrawImage(picture, SKRect.Create(picture.Width, grid.Size), Smooth);
        canvas.Restore();
    }

    /// <summary>
    /// Lines fill whole pixels, so that rows and columns look alike; one that should be thinner is drawn fainter.
    /// One path for all of them keeps the crossings from being darker than the rest.
    /// </summary>
    void DrawLines(SKCanvas canvas)
    {
        float half = grid.LinePixels / 2f, from = grid.Line(0) + half, to = grid.Line(grid.Lines - 1) - half;
        using var lines = new SKPath();
        for (int i = 1; i < grid.Lines - 1; i++)
        {
            float at = grid.Line(i);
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

    void DrawStars(SKCanvas canvas)
    {
        using var paint = new SKPaint { Color = skin.Line, IsAntialias = true };
        foreach (var (row, col) in Stars(grid.Lines))
            canvas.DrawCircle(grid.Point(row, col), grid.Gap * .105f, paint);
    }

    void DrawCoordinates(SKCanvas canvas)
    {
        using var font = BoardFonts.Sans.At(Math.Min(CoordinateSize * grid.Unit, LargestCoordinates * grid.StageUnit));
        using var paint = new SKPaint { Color = skin.Coordinate, IsAntialias = true };
        float baseline = LettersCentre * grid.Unit + font.Metrics.CapHeight / 2;
        for (int i = 0; i < grid.Lines; i++)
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

    static SKShader Gradient(SKPoint from, SKPoint to, SKColor[] colors) =>
        SKShader.CreateLinearGradient(from, to, colors, null, SKShaderTileMode.Clamp);
}
