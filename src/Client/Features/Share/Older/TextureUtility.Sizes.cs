using Avalonia;
using SkiaSharp;

namespace Mochuan.Client.Features.Share;

public static partial class TextureUtility
{
    /// <summary>Writes a screenshot as a JPEG file; false when there is none or it cannot be written.</summary>
    public static async Task<bool> SaveScreenShot(string path, PixelRect? area = null, PixelSize size = default)
    {
        using var picture = ScreenShot(area, size);
        return picture is not null && await AtomicFile.TryWrite(path, EncodeJpg(picture));
    }

    public static SKBitmap? ScalePoint(SKBitmap source, int width, int height) => Scale(source, width, height, SKFilterMode.Nearest);

    /// <summary>A scaled copy without transparency.</summary>
    public static SKBitmap? ScaleTextureRGB24(SKBitmap source, int width, int height)
    {
        using var scaled = ScaleBilinear(source, width, height);
        return scaled?.Copy(SKColorType.Rgb888x);
    }
}
