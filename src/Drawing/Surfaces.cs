using SkiaSharp;

namespace Mochuan.Drawing;

/// <summary>Where pictures are drawn that are kept.</summary>
public static class Surfaces
{
    /// <summary>A transparent one of at least so many pixels, in the screen's own format: it is copied there as it is.</summary>
    public static SKSurface Create(float width, float height) => SKSurface.Create(
        new SKImageInfo((int)MathF.Ceiling(width), (int)MathF.Ceiling(height), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
}
