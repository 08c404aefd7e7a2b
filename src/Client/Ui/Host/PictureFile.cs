namespace Mochuan.Client.Ui;

/// <summary>Reads a picture that the user has picked, and cuts squares from pictures.</summary>
public static class PictureFile
{
    const long MostPixels = 120_000_000;
    const int LongestSide = 2560;

    static readonly string[] Extensions = [".jpg", ".png", ".jpeg", ".heif", ".heic"];

    /// <summary>Turned upright, and no larger than a screen needs. Null for a file that cannot be read as a picture.</summary>
    public static SKBitmap? Read(string path)
    {
        using var codec = Extensions.Contains(Path.GetExtension(path).ToLowerInvariant()) ? SKCodec.Create(path) : null;
        using var stored = codec is null || (long)codec.Info.Width * codec.Info.Height > MostPixels ? null : SKBitmap.Decode(codec);
        if (stored is null)
            return null;
        // Cameras store the picture as the sensor saw it, and note how they were held.
        var degrees = codec!.EncodedOrigin switch
        {
            SKEncodedOrigin.RightTop => 90,
            SKEncodedOrigin.BottomRight => 180,
            SKEncodedOrigin.LeftBottom => 270,
            _ => 0,
        };
        var scale = Math.Min(1, (float)LongestSide / Math.Max(stored.Width, stored.Height));
        var (width, height) = degrees % 180 == 0 ? (stored.Width, stored.Height) : (stored.Height, stored.Width);
        var upright = new SKBitmap(Math.Max(1, (int)(width * scale)), Math.Max(1, (int)(height * scale)), SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(upright);
        using var image = SKImage.FromBitmap(stored);
        canvas.Clear(SKColors.White);
        canvas.Translate(upright.Width / 2f, upright.Height / 2f);
        canvas.RotateDegrees(degrees);
        canvas.Scale(scale);
        canvas.DrawImage(image, -stored.Width / 2f, -stored.Height / 2f, new SKSamplingOptions(SKFilterMode.Linear));
        return upright;
    }

    /// <summary>A square of a picture at another size. What lies outside the picture is transparent.</summary>
    internal static SKBitmap CutSquare(this SKImage picture, SKRect source, int side)
    {
        var square = new SKBitmap(side, side);
        using var canvas = new SKCanvas(square);
        canvas.Clear();
        canvas.DrawImage(picture, source, SKRect.Create(side, side), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return square;
    }
}
