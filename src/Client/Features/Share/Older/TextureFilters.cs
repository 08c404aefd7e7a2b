using System.Numerics;

namespace Mochuan.Client.Features.Share;

/// <summary>Simple filters. Each makes a new picture; an edge that it cannot compute stays transparent.</summary>
public static class TextureFilters
{
    const int FogReach = 19;

    /// <summary>Between two colours, and beyond them for a share below 0 or above 1.</summary>
    public static Vector4 ColorLerpUnclamped(Vector4 from, Vector4 to, float share) => Vector4.Lerp(from, to, share);

    public static SKBitmap SetSepia(SKBitmap source) => Paint(source, (x, y) =>
    {
        var color = At(source, x, y);
        var gray = Vector4.Dot(color, new(0.299f, 0.587f, 0.114f, 0));
        return new(gray, 0.95f * gray, 0.82f * gray, color.W);
    });

    public static SKBitmap SetGrayscale(SKBitmap source) =>
        Paint(source, (x, y) => Opaque(new Vector4(Vector4.Dot(At(source, x, y), new(1, 1, 1, 0)) / 3)));

    public static SKBitmap SetNegative(SKBitmap source) => Paint(source, (x, y) => Opaque(Vector4.One - At(source, x, y)));

    public static SKBitmap SetPixelate(SKBitmap source, int size) =>
        Paint(source, (x, y) => At(source, x - x % size + size / 2, y - y % size + size / 2));

    public static SKBitmap SetFoggy(SKBitmap source) => Paint(source, first: 1, leftOut: 1, color: (x, y) =>
    {
        var shift = World.Current.Chance.Next(FogReach);
        return At(source, x + shift, y + shift);
    });

    public static SKBitmap SetSoft(SKBitmap source) => Convolve(source, [1, 2, 1, 2, 4, 2, 1, 2, 1]);

    public static SKBitmap SetSharp(SKBitmap source) => Convolve(source, [-1, -1, -1, -1, 9, -1, -1, -1, -1]);

    public static SKBitmap SetRelief(SKBitmap source) =>
        Paint(source, (x, y) => Opaque(Vector4.Abs(At(source, x, y) - At(source, x + 1, y + 1) + new Vector4(0.5f))), leftOut: 1);

    /// <summary>The result of each square of nine goes to its first corner, not to its centre.</summary>
    static SKBitmap Convolve(SKBitmap source, int[] weights) => Paint(source, leftOut: 2, color: (x, y) =>
        Opaque(weights.Index().Aggregate(Vector4.Zero, (sum, cell) => sum + At(source, x + cell.Index % 3, y + cell.Index / 3) * cell.Item) / weights.Sum()));

    static SKBitmap Paint(SKBitmap source, Func<int, int, Vector4> color, int first = 0, int leftOut = 0)
    {
        var picture = new SKBitmap(source.Width, source.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        picture.Erase(SKColors.Transparent);
        for (var y = first; y < source.Height - leftOut; y++)
            for (var x = first; x < source.Width - leftOut; x++)
            {
                var value = color(x, y);
                picture.SetPixel(x, y, (SKColor)new SKColorF(value.X, value.Y, value.Z, value.W).Clamp());
            }
        return picture;
    }

    static Vector4 At(SKBitmap source, int x, int y)
    {
        SKColorF color = source.GetPixel(Math.Min(x, source.Width - 1), Math.Min(y, source.Height - 1));
        return new(color.Red, color.Green, color.Blue, color.Alpha);
    }

    static Vector4 Opaque(Vector4 color) => color with { W = 1 };
}
