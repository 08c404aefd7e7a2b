using System.Collections.Concurrent;
using Mochuan.Drawing;
using SkiaSharp;

namespace Mochuan.Practice.HomePage;

/// <summary>An advert of the home page: a corner of a board, a headline and an invitation.</summary>
static class Banner
{
    const int Width = 1312, Height = 568, PhotoWidth = 536, Margin = 48;

    static readonly SKColor Sheet = new(0xFFFCFCFA), Ink = new(0xFF1C2429), River = new(0xFF23557A);

    /// <summary>By language and headline. Every home page shows some of them, and the service stands still while it draws one.</summary>
    static readonly ConcurrentDictionary<(string, string), byte[]> drawn = [];

    public static byte[] Draw(UserLanguage language, string headline, string invitation, int photoNumber) =>
        drawn.GetOrAdd((language.Tag, headline), _ => Paint(language, headline, invitation, photoNumber));

    static byte[] Paint(UserLanguage language, string headline, string invitation, int photoNumber)
    {
        using var photo = SKImage.FromEncodedData(BoardPhoto.Take(PhotoWidth + 2 * Margin, Height, lines: 9, lead: photoNumber));
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        surface.Canvas.Clear(Sheet);
        surface.Canvas.DrawImage(photo, -2 * Margin, 0, SKSamplingOptions.Default);
        Write(headline, BoardFonts.SerifBold, size: 88, line: 264, Ink);
        Write(invitation, BoardFonts.Sans, size: 50, line: 364, River);
        return surface.ToPng();

        void Write(string text, SKTypeface face, float size, float line, SKColor color)
        {
            using var font = face.At(size);
            font.Size *= Math.Min(1, (Width - PhotoWidth - 2 * Margin) / font.MeasureText(language.Translate(text)));
            using var paint = new SKPaint { Color = color };
            surface.Canvas.DrawText(language.Translate(text), PhotoWidth + Margin, line, SKTextAlign.Left, font, paint);
        }
    }
}
