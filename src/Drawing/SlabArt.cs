using SkiaSharp;

namespace Mochuan.Drawing;

/// <summary>A board without its lines, drawn once at the size in use: shadow, edge and wood with its grain.</summary>
public sealed class SlabArt : IBoardArt
{
    /// <summary>How far the shadow reaches beyond a full board.</summary>
    public const float ShadowReach = ShadowDown + 3 * ShadowBlur;

    // In units of the stage.
    const float ShadowDown = 12, ShadowBlur = 14;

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

    public SlabArt(BoardSkin skin, BoardGrid grid)
    {
        (this.skin, this.grid) = (skin, grid);
        var small = grid.Edge == 0;
        margin = small ? 0 : (int)MathF.Ceiling(ShadowReach * grid.StageUnit);
        var width = (int)MathF.Ceiling(grid.Size) + 2 * margin;
        using var surface = Surfaces.Create(width, width + grid.Edge);
        var canvas = surface.Canvas;
        canvas.Translate(margin, margin);
        if (!small)
            DrawEdge(canvas);
        DrawWood(canvas, grain: !small);
        picture = surface.Snapshot();
    }

    public int Pixels => picture.Width * picture.Height;

    /// <summary>Draws the board with the upper left corner of its wood at the origin.</summary>
    public void Draw(SKCanvas canvas) => canvas.DrawImage(picture, -margin, -margin, Smooth);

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
        if (grain && skin.Grain > 0)
            DrawGrain(canvas, corner);
        using (var paint = new SKPaint { Color = Highlight, IsStroke = true, StrokeWidth = width, IsAntialias = true })
            canvas.DrawRoundRect(width / 2, width / 2, grid.Size - width, grid.Size - width, corner - width / 2, corner - width / 2, paint);
    }

    /// <summary>
    /// The grain hardly changes along the wood, so its noise, which is slow to compute, is drawn in a low strip and stretched.
    /// </summary>
    void DrawGrain(SKCanvas canvas, float corner)
    {
        var units = grid.Size / grid.Unit;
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

    static SKShader Gradient(SKPoint from, SKPoint to, SKColor[] colors) =>
        SKShader.CreateLinearGradient(from, to, colors, null, SKShaderTileMode.Clamp);
}
