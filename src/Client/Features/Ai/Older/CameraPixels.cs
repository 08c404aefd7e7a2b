namespace Mochuan.Client.Features.Ai;

/// <summary>Sets upright the square frame of a camera that reports how it is turned, as those of phones do. Rows run from the bottom.</summary>
public static class CameraPixels
{
    /// <param name="angle">In degrees; only whole quarter turns count.</param>
    public static T[] Upright<T>(T[] pixels, int side, int angle, bool isMirrored)
    {
        for (var turns = (angle % 360 + 360) % 360 / 90; turns > 0; turns--)
            pixels = RotatePixels90CW(pixels, side);
        return isMirrored ? FlipPixelsVertical(pixels, side) : pixels;
    }

    static T[] RotatePixels90CW<T>(T[] pixels, int side) => [.. pixels.Select((_, at) => pixels[at % side * side + side - 1 - at / side])];

    static T[] FlipPixelsVertical<T>(T[] pixels, int side) => [.. pixels.Chunk(side).Reverse().SelectMany(row => row)];
}
