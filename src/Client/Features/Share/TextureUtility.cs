using Avalonia;
using Avalonia.Controls;
using Avalonia.Media.Imaging;
using SkiaSharp;

namespace Mochuan.Client.Features.Share;

/// <summary>Takes, scales, reads and writes the pictures that are shared. The caller disposes of what it gets.</summary>
public static partial class TextureUtility
{
    /// <summary>A part of a screen at its own size, whatever the size of the window; null for an empty one.</summary>
    public static SKBitmap? Capture(Visual area, double scale = 1.5)
    {
        var size = PixelSize.FromSize(area.Bounds.Size, scale);
        if (size.Width < 1 || size.Height < 1)
            return null;
        using var target = new RenderTargetBitmap(size, new Vector(96, 96) * scale);
        target.Render(area);
        var picture = new SKBitmap(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        target.CopyPixels(new PixelRect(size), picture.GetPixels(), picture.ByteCount, picture.RowBytes);
        return picture;
    }

    /// <summary>These pixels of the window, or all; scaled where a size is given. Null for an empty area.</summary>
    public static SKBitmap? ScreenShot(PixelRect? area = null, PixelSize size = default)
    {
        using var whole = TopLevel.GetTopLevel(AppUIManager.Inst.Stage) is { } window ? Capture(window, window.RenderScaling) : null;
        using var part = new SKBitmap();
        if (whole is null || !whole.ExtractSubset(part, area is { } cut ? new(cut.X, cut.Y, cut.Right, cut.Bottom) : whole.Info.Rect))
            return null;
        return size == default ? part.Copy() : ScaleBilinear(part, size.Width, size.Height);
    }

    /// <summary>A copy of another size; null for an empty size.</summary>
    public static SKBitmap? ScaleBilinear(SKBitmap source, int width, int height) => Scale(source, width, height, SKFilterMode.Linear);

    /// <summary>Null for a file that is missing or no picture.</summary>
    public static SKBitmap? LoadTexture(string path)
    {
        using var codec = File.Exists(path) ? SKCodec.Create(path) : null;
        return codec is null ? null : SKBitmap.Decode(codec);
    }

    public static SKBitmap? Decode(byte[] bytes)
    {
        using var codec = SKCodec.Create(new MemoryStream(bytes));
        return codec is null ? null : SKBitmap.Decode(codec);
    }

    /// <summary>What is transparent becomes white: JPEG would make it black.</summary>
    public static byte[] EncodeJpg(SKBitmap picture, int quality = 100)
    {
        using var surface = SKSurface.Create(new SKImageInfo(picture.Width, picture.Height));
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.DrawBitmap(picture, 0, 0);
        using var image = surface.Snapshot();
        using var jpg = image.Encode(SKEncodedImageFormat.Jpeg, quality);
        return jpg.ToArray();
    }

    /// <summary>The best JPEG that fits the budget, in steps of ten; the poorest where none does.</summary>
    public static byte[] CompressToSize(SKBitmap picture, int maxKB)
    {
        for (var quality = 100; ; quality -= 10)
        {
            var jpg = EncodeJpg(picture, quality);
            if (jpg.Length / 1024 <= maxKB || quality == 10)
                return jpg;
        }
    }

    static SKBitmap? Scale(SKBitmap source, int width, int height, SKFilterMode filter) =>
        width < 1 || height < 1 ? null : source.Resize(new SKSizeI(width, height), new SKSamplingOptions(filter));
}
