using Mochuan.Drawing;
using SkiaSharp;

namespace Mochuan.Practice.Ai;

/// <summary>The wallpapers that a run earns: ranges of hills in ink under a white stone for a moon. Each number has its own.</summary>
static class Wallpaper
{
    const int Width = 1080, Height = 1440, Ranges = 6, Step = 6;

    static readonly (uint Sky, uint Ink)[] moods =
    [
        (0xFFDFE9EF, 0xFF1C2429), (0xFFF2EAD8, 0xFF46525A), (0xFFC9DAE5, 0xFF23557A), (0xFFF6E5E0, 0xFF2D383F), (0xFF8FA59A, 0xFF10161A),
    ];

    public static byte[] Draw(int number)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        Paint(surface.Canvas, number);
        return surface.ToPng();
    }

    static void Paint(SKCanvas canvas, int number)
    {
        var (sky, ink) = moods[number % moods.Length];
        canvas.Clear(sky);
        using var moon = new StoneArt(StoneSkin.Default(2), 96, default, onBoard: false);
        var place = new SKPoint(Width * (0.5f + 0.24f * MathF.Cos(number * 2.2f)), Height * 0.27f);
        moon.DrawShadow(canvas, place);
        moon.DrawBody(canvas, place);
        for (var range = 0; range < Ranges; range++)
        {
            var (top, phase) = (Height * (0.46f + 0.085f * range), number * 1.7f + range * 2.3f);
            using var hills = new SKPath();
            hills.MoveTo(0, Height);
            for (var x = 0; x <= Width; x += Step)
                hills.LineTo(x, top - 80 * MathF.Sin(x / 210f + phase) - 34 * MathF.Sin(x / 83f + 2 * phase) - 7 * MathF.Sin(x / 29f + phase));
            hills.LineTo(Width, Height);
            using var paint = new SKPaint { Color = new SKColor(ink).WithAlpha((byte)(28 + 24 * range)), IsAntialias = true };
            canvas.DrawPath(hills, paint);
        }
    }
}
