using SkiaSharp;

namespace Mochuan.Drawing;

public static partial class TextureUtility
{
    public static SKBitmap? ScalePoint(SKBitmap source, int width, int height) => Scale(source, width, height, SKFilterMode.Nearest);

    /// <summary>A scaled copy without transparency.</summary>
    public static SKBitmap? ScaleTextureRGB24(SKBitmap source, int width, int height)
    {
        using var scaled = ScaleBilinear(source, width, height);
        return scaled?.Copy(SKColorType.Rgb888x);
    }
}
