using SkiaSharp;

namespace Mochuan.Practice.Web;

/// <summary>Writes what has been drawn as a PNG file.</summary>
static class PngPicture
{
    /// <summary>The service stands still meanwhile: a quarter of the time is worth files that are half as large again.</summary>
    static readonly SKPngEncoderOptions quickly = new(SKPngEncoderFilterFlags.AllFilters, 1);

    public static byte[] ToPng(this SKSurface surface)
    {
        using var pixels = surface.PeekPixels();
        using var png = pixels.Encode(quickly)!;
        return png.ToArray();
    }
}
