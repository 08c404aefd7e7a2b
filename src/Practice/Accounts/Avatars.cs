using System.Xml.Linq;
using SkiaSharp;

namespace Mochuan.Practice.Accounts;

/// <summary>The service's own set of avatars: the client's drawings in their own colours, then again in two tones each.</summary>
static class Avatars
{
    public const int Count = 49;

    const int Drawings = 11, DrawingSize = 64, Pixels = 256;

    static readonly (SKColor Dark, SKColor Light)[] Tones =
        [(0xFF12314A, 0xFFE3EFF6), (0xFF74190F, 0xFFFFEDE2), (0xFF173A2C, 0xFFE6F3DE), (0xFF46300A, 0xFFFFE9B4)];

    public static string Path(int number) => $"/avatar/headimg/avatar_{number:00}.png";

    public static void AddTo(PracticeContext practice)
    {
        // Number 0 stands for a player who has chosen none.
        foreach (var number in Enumerable.Range(0, Count + 1))
        {
            practice.Web.AddPicture(Path(number), _ => Draw(number));
            // Clients ask for an animated version first. None of these has one.
            practice.Web.AddPicture(System.IO.Path.ChangeExtension(Path(number), "gif"), _ => null);
        }
    }

    static byte[] Draw(int number)
    {
        var (round, drawing) = Math.DivRem(Math.Max(0, number - 1), Drawings);
        using var surface = SKSurface.Create(new SKImageInfo(Pixels, Pixels));
        var canvas = surface.Canvas;
        canvas.Scale(round % 2 == 0 ? 1 : -1, 1, Pixels / 2f, 0);
        canvas.Scale((float)Pixels / DrawingSize);
        using var tones = round == 0 ? null : TwoTones(Tones[(round + drawing) % Tones.Length]);
        using var file = typeof(Avatars).Assembly.GetManifestResourceStream($"avatar_{drawing + 1}.svg")!;
        foreach (var shape in XElement.Load(file).Elements())
            Draw(canvas, shape, tones);
        return surface.ToPng();
    }

    /// <summary>The drawings consist of paths that are either filled or stroked.</summary>
    static void Draw(SKCanvas canvas, XElement shape, SKColorFilter? tones)
    {
        using var path = SKPath.ParseSvgPathData((string?)shape.Attribute("d"));
        using var paint = new SKPaint
        {
            IsAntialias = true,
            ColorFilter = tones,
            Color = SKColor.Parse((string?)(shape.Attribute("stroke") ?? shape.Attribute("fill"))),
            IsStroke = shape.Attribute("stroke") is not null,
            StrokeWidth = (float?)shape.Attribute("stroke-width") ?? 1,
            StrokeCap = (string?)shape.Attribute("stroke-linecap") == "round" ? SKStrokeCap.Round : SKStrokeCap.Butt,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Maps each colour's brightness onto the range from dark to light.</summary>
    static SKColorFilter TwoTones((SKColor Dark, SKColor Light) tones)
    {
        var (dark, light) = ((SKColorF)tones.Dark, (SKColorF)tones.Light);
        return SKColorFilter.CreateColorMatrix([.. Row(dark.Red, light.Red), .. Row(dark.Green, light.Green), .. Row(dark.Blue, light.Blue), 0, 0, 0, 1, 0]);

        static float[] Row(float from, float to) => [.3f * (to - from), .59f * (to - from), .11f * (to - from), 0, from];
    }
}
