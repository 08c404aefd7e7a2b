using SkiaSharp;

namespace Mochuan.Practice.Web;

/// <summary>Writes what has been drawn as a PNG file.</summary>
static class PngPicture
{
    const int Quality = 90;

    public static byte[] ToPng(this SKSurface surface)
    {
        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, Quality);
        return png.ToArray();
    }
}
