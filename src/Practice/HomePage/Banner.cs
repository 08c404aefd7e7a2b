using System.Collections.Concurrent;
using Mochuan.Drawing;
using SkiaSharp;

namespace Mochuan.Practice.HomePage;

/// <summary>An advert of the home page: a corner of a board, a headline and an invitation.</summary>
static class Banner
{
    /// <summary>One and a half pixels for each unit of the home page: sharp on a screen of 2160 lines. The client keeps four of them.</summary>
    const int Width = 984, Height = 426, PhotoWidth = 402, Margin = 36;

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
        Write(headline, BoardFonts.SerifBold, size: 66, line: 198, Ink);
        Write(invitation, BoardFonts.Sans, size: 37.5f, line: 273, River);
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
