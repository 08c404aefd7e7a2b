using SkiaSharp;

namespace Mochuan.Drawing;

/// <summary>One stone and its shadow, drawn once at the size in use and then copied pixel by pixel.</summary>
public sealed class StoneArt : IBoardArt
{
    // In radii. The shadow falls to the lower right, as the light comes from the upper left.
    const float ShadowRight = .093f, ShadowDown = .165f, ShadowBlur = .103f;
    static readonly SKColor
        ShadowOnBoard = SKColor.Parse("#7533200A"),
        ShadowOnPaper = SKColor.Parse("#4D10161A"),
        RimOnPaper = SKColor.Parse("#2910161A"),
        RimOnBoard = SKColor.Parse("#B3A9B6BC");

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly SKImage body, shadow;
    readonly float bodyCentre, shadowCentre;

    /// <param name="skin">What the stone is made of.</param>
    /// <param name="radius">Radius in pixels.</param>
    /// <param name="centre">Where the stone's centre lies inside a pixel: 0 on its edge, .5 in its middle.</param>
    /// <param name="rim">Width of the outline that a light stone needs on paper and a dark one on a dark board, in pixels.</param>
    /// <param name="onBoard">Whether the shadow falls on wood or on paper.</param>
    public StoneArt(StoneSkin skin, float radius, float centre, bool onBoard, float rim = 0)
    {
        bodyCentre = MathF.Ceiling(radius + 1) + centre;
        body = Picture(bodyCentre, canvas => DrawBody(canvas, skin, bodyCentre, radius, rim, onBoard ? RimOnBoard : RimOnPaper));
        shadowCentre = MathF.Ceiling(radius * (1 + ShadowDown + 3 * ShadowBlur)) + centre;
        shadow = Picture(shadowCentre, canvas => DrawShadow(canvas, shadowCentre, radius, onBoard ? ShadowOnBoard : ShadowOnPaper));
    }

    public int Pixels => body.Width * body.Height + shadow.Width * shadow.Height;

    /// <summary>Draws a stone with its shadow on a screen's paper; place and radius are in units of the stage.</summary>
    public static void DrawOnPaper(SKCanvas canvas, int color, SKPoint centre, float radius, float scale, BoardPictures pictures)
    {
        var stone = pictures.Get((nameof(DrawOnPaper), color, radius * scale), () =>
            new StoneArt(StoneSkin.Default(color), radius * scale, centre: 0, onBoard: false, rim: color == 2 ? scale : 0));
        var place = new SKPoint(MathF.Round(centre.X * scale), MathF.Round(centre.Y * scale));
        stone.DrawShadow(canvas, place);
        stone.DrawBody(canvas, place);
    }

    /// <summary>Draws the stone; its centre must lie on the pixels as it was asked for.</summary>
    public void DrawBody(SKCanvas canvas, SKPoint centre, SKPaint? paint = null) =>
        canvas.DrawImage(body, centre.X - bodyCentre, centre.Y - bodyCentre, Smooth, paint);

    public void DrawShadow(SKCanvas canvas, SKPoint centre, SKPaint? paint = null) =>
        canvas.DrawImage(shadow, centre.X - shadowCentre, centre.Y - shadowCentre, Smooth, paint);

    public void Dispose()
    {
        body.Dispose();
        shadow.Dispose();
    }

    static SKImage Picture(float centre, Action<SKCanvas> draw)
    {
        using var surface = Surfaces.Create(centre * 2, centre * 2);
        draw(surface.Canvas);
        return surface.Snapshot();
    }

    static void DrawBody(SKCanvas canvas, StoneSkin skin, float centre, float radius, float rim, SKColor rimColor)
    {
        var focus = new SKPoint(centre + (skin.Focus.X * 2 - 1) * radius, centre + (skin.Focus.Y * 2 - 1) * radius);
        using var light = SKShader.CreateRadialGradient(focus, skin.Reach * 2 * radius, skin.Colors, skin.Stops, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsAntialias = true, IsDither = true };
        canvas.DrawCircle(centre, centre, radius, paint);
        if (rim == 0)
            return;
        using var outline = new SKPaint { Color = rimColor, IsStroke = true, StrokeWidth = rim, IsAntialias = true };
        canvas.DrawCircle(centre, centre, radius - rim / 2, outline);
    }

    static void DrawShadow(SKCanvas canvas, float centre, float radius, SKColor color)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, ShadowBlur * radius);
        using var paint = new SKPaint { Color = color, MaskFilter = blur, IsAntialias = true };
        canvas.DrawCircle(centre + ShadowRight * radius, centre + ShadowDown * radius, radius, paint);
    }
}
