using SkiaSharp;

namespace Mochuan.Client.Ui.Board;

/// <summary>The empty board, drawn once at the size in use: shadow, edge, wood with its grain, lines, stars and coordinates.</summary>
public static class SlabArt
{
    // Everything in units of a full board, which is 696 wide.
    const float Radius = 5, ShadowDown = 12, ShadowBlur = 14;
    const int GrainRows = 24;
    static readonly SKColor Shadow = SKColor.Parse("#423C280E"), Highlight = SKColor.Parse("#8CFFF3DA");

    /// <summary>Two layers of straight grain, wide and fine: noise whose strength becomes the strength of one brown.</summary>
    static readonly (float X, float Y, int Seed, float Gain, float Cut, float Alpha)[] Grain =
    [
        (.020f, .0005f, 7, 1.2f, -.46f, .22f),
        (.150f, .0007f, 21, 1.9f, -.80f, .20f),
    ];

    public static void Draw(SKCanvas canvas, BoardSkin skin, BoardGrid grid, float size, float edge, float scale, bool grain, bool coordinates)
    {
        canvas.Save();
        canvas.Scale(scale);
        var face = new SKRoundRect(new SKRect(0, 0, size, size), Radius);
        if (edge > 0) DrawEdge(canvas, skin, size, edge);
        using (var wood = Gradient(new(0, 0), new(size, size), skin.Face))
        using (var paint = new SKPaint { Shader = wood, IsAntialias = true, IsDither = true })
            canvas.DrawRoundRect(face, paint);
        if (grain && skin.Grain > 0) DrawGrain(canvas, face, skin.Grain, scale);
        using (var paint = new SKPaint { Color = Highlight, IsStroke = true, StrokeWidth = 1.5f, IsAntialias = true })
            canvas.DrawRoundRect(new SKRoundRect(new SKRect(.75f, .75f, size - .75f, size - .75f), Radius - .75f), paint);
        canvas.Restore();
        DrawLines(canvas, skin, grid);
    }

    static void DrawEdge(SKCanvas canvas, BoardSkin skin, float size, float edge)
    {
        var block = new SKRoundRect(new SKRect(0, 0, size, size + edge), Radius);
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, ShadowBlur))
        using (var paint = new SKPaint { Color = Shadow, MaskFilter = blur, IsAntialias = true })
            canvas.DrawRoundRect(new SKRoundRect(SKRect.Create(0, ShadowDown, size, size + edge), Radius), paint);
        using var side = Gradient(new(0, 0), new(0, size + edge), skin.Edge);
        using (var paint = new SKPaint { Shader = side, IsAntialias = true })
            canvas.DrawRoundRect(block, paint);
    }

    /// <summary>
    /// The grain hardly changes along the wood, so its noise, which is slow to compute, is drawn in a low strip and stretched.
    /// </summary>
    static void DrawGrain(SKCanvas canvas, SKRoundRect face, float strength, float scale)
    {
        var rect = face.Rect;
        using var strip = SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(rect.Width * scale), GrainRows));
        strip.Canvas.Scale(scale, GrainRows / rect.Height);
        foreach (var layer in Grain)
        {
            using var noise = SKShader.CreatePerlinNoiseFractalNoise(layer.X, layer.Y, 2, layer.Seed);
            using var brown = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, .47f, 0, 0, 0, 0, .28f, 0, 0, 0, 0, .09f, layer.Gain, 0, 0, 0, layer.Cut]);
            using var shader = noise.WithColorFilter(brown);
            using var paint = new SKPaint { Shader = shader, Color = SKColors.Black.WithAlpha((byte)(layer.Alpha * strength * 255)) };
            strip.Canvas.DrawRect(rect, paint);
        }
        using var picture = strip.Snapshot();
        canvas.Save();
        canvas.ClipRoundRect(face, antialias: true);
        canvas.DrawImage(picture, SKRect.Create(picture.Width / scale, rect.Height), new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    static void DrawLines(SKCanvas canvas, BoardSkin skin, BoardGrid grid)
    {
        float from = grid.Line(0), to = grid.Line(grid.Lines - 1), half = grid.LineWidth / 2;
        using var lines = new SKPath();
        for (int i = 1; i < grid.Lines - 1; i++)
        {
            float at = grid.Line(i);
            lines.AddRect(new SKRect(from, at - half, to, at + half));
            lines.AddRect(new SKRect(at - half, from, at + half, to));
        }
        // One path for all lines, so that the crossings are no darker than the rest.
        using var paint = new SKPaint { Color = skin.Line.WithAlpha((byte)(skin.LineAlpha * 255)), IsAntialias = true };
        canvas.DrawPath(lines, paint);
        paint.IsStroke = true;
        paint.StrokeWidth = grid.LineWidth * 1.7f;
        canvas.DrawRect(new SKRect(from, from, to, to), paint);
    }

    static SKShader Gradient(SKPoint from, SKPoint to, SKColor[] colors) =>
        SKShader.CreateLinearGradient(from, to, colors, null, SKShaderTileMode.Clamp);
}
