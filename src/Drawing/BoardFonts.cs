using SkiaSharp;

namespace Mochuan.Drawing;

/// <summary>The fonts on the board and the stones: figures and Latin letters.</summary>
public static class BoardFonts
{
    static readonly Language Latin = Language.Of(UILanguage.English);

    public static readonly SKTypeface
        Sans = Find(Latin.Sans, SKFontStyle.Normal),
        SansBold = Find(Latin.Sans, SKFontStyle.Bold),
        SerifBold = Find(Latin.Serif, SKFontStyle.Bold);

    /// <summary>Opens the faces. That takes a while, and another thread can do it beside the start.</summary>
    public static void Open()
    {
        foreach (var face in new[] { Sans, SansBold, SerifBold })
            _ = face.UnitsPerEm;
    }

    public static SKFont At(this SKTypeface face, float size) =>
        new(face, size) { Edging = SKFontEdging.Antialias, Subpixel = true, Hinting = SKFontHinting.None };

    /// <summary>Draws a text whose capitals and figures are centred on a point; rather a little high than low.</summary>
    public static void DrawCentred(this SKCanvas canvas, string text, SKPoint centre, SKFont font, SKPaint paint) =>
        canvas.DrawText(text, centre.X, MathF.Round(centre.Y + font.Metrics.CapHeight / 2 - .25f), SKTextAlign.Center, font, paint);

    static SKTypeface Find(string families, SKFontStyle style) =>
        families.Split(", ").Select(family => SKFontManager.Default.MatchFamily(family, style)).FirstOrDefault(face => face is not null) ?? SKTypeface.Default;
}
