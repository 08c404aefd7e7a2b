using Avalonia.Platform;

namespace Mochuan.Client.Ui;

/// <summary>A decoded picture: one image, or the images of an animation with the time that each of them stays.</summary>
public sealed record WebPicture(IReadOnlyList<(Bitmap Image, TimeSpan Stays)> Frames)
{
    /// <summary>Pictures come from outside: a small file must not fill the memory.</summary>
    const long MostPixels = 1 << 26;

    static readonly TimeSpan UsualStay = TimeSpan.FromMilliseconds(100);

    /// <summary>The picture itself, or the first image of an animation.</summary>
    public Bitmap Image => Frames[0].Image;

    /// <summary>Null for bytes that are no picture, or one that is far too large.</summary>
    public static WebPicture? Decode(byte[] content)
    {
        using var data = SKData.CreateCopy(content);
        using var codec = SKCodec.Create(data);
        if (codec is null)
            return null;
        var frames = codec.FrameInfo;
        if ((long)codec.Info.Width * codec.Info.Height * Math.Max(1, frames.Length) > MostPixels)
            return null;

        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var pixels = new SKBitmap(info);
        var images = new List<(Bitmap, TimeSpan)>();
        for (var i = 0; i < Math.Max(1, frames.Length); i++)
        {
            if (codec.GetPixels(info, pixels.GetPixels(), new SKCodecOptions(i)) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                break;
            var image = new Bitmap(PixelFormat.Bgra8888, AlphaFormat.Premul, pixels.GetPixels(),
                new PixelSize(info.Width, info.Height), new Vector(96, 96), pixels.RowBytes);
            var stays = i < frames.Length && frames[i].Duration > 0 ? TimeSpan.FromMilliseconds(frames[i].Duration) : UsualStay;
            images.Add((image, stays));
        }
        return images.Count > 0 ? new WebPicture(images) : null;
    }
}
