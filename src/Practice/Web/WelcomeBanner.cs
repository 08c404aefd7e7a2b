using Mochuan.Client.Ui.Board;
using SkiaSharp;

namespace Mochuan.Practice.Web;

/// <summary>The one advert of the home page: a corner of a board, and an invitation to read how things work here.</summary>
static class WelcomeBanner
{
    const int Width = 1312, Height = 568, PhotoWidth = 536, Margin = 48;

    static readonly SKColor Sheet = new(0xFFFCFCFA), Ink = new(0xFF1C2429), River = new(0xFF23557A);

    /// <summary>In the order of the languages' numbers.</summary>
    static readonly (string Heading, string Link)[] Words =
    [
        ("初来墨川？", "一分钟了解练习服务"),
        ("初來墨川？", "一分鐘了解練習服務"),
        ("처음이신가요?", "1분 연습 서버 안내"),
        ("はじめての方へ", "1分でわかる練習サーバー"),
    ];

    public static byte[] Draw(int language)
    {
        var (heading, link) = Words[Math.Clamp(language, 0, Words.Length - 1)];
        using var photo = SKImage.FromEncodedData(BoardPhoto.Take(PhotoWidth + 2 * Margin, Height, lines: 9, lead: 3));
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        surface.Canvas.Clear(Sheet);
        surface.Canvas.DrawImage(photo, -2 * Margin, 0, SKSamplingOptions.Default);
        Write(heading, BoardFonts.SerifBold, size: 88, line: 232, Ink);
        Write(link, BoardFonts.Sans, size: 50, line: 332, River);
        // A client in English asks as one in Chinese does.
        if (language == 0)
            Write("New here? Start with this.", BoardFonts.Sans, size: 46, line: 404, River);
        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 90);
        return png.ToArray();

        void Write(string text, SKTypeface face, float size, float line, SKColor color)
        {
            using var font = face.At(size);
            using var paint = new SKPaint { Color = color };
            surface.Canvas.DrawText(text, PhotoWidth + Margin, line, SKTextAlign.Left, font, paint);
        }
    }
}
