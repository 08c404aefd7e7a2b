using System.Numerics;
using SkiaSharp;

namespace Mochuan.Photos;

/// <summary>What light, lens and sensor do to a painted scene: bend, uneven and tinted light, shadows, haze, blur, noise and JPEG.</summary>
sealed class Exposure(Random random, Camera camera, int pixels, float pitch)
{
    readonly Vector3 nearLight = Light(random), farLight = Light(random);
    readonly Vector2 lightWay = Vector2.Normalize(random.Scatter(1)) / pixels;
    readonly Vector2 shadowMiddle = new Vector2(random.NextSingle(), random.NextSingle()) * pixels;
    readonly float shadowRadius = random.Between(0.08f, 0.7f) * pixels, shadowEdge = random.Between(0.1f, 3) * pitch;
    readonly float shadowDepth = random.Happens(0.5) ? random.Between(0, 0.55f) : 0;
    readonly float gain = random.Between(0.6f, 1.25f), vignette = random.Between(0, 0.7f), haze = random.Between(0, 6) * random.Between(0, 7);
    readonly float saturation = random.Between(0.55f, 1.25f), contrast = random.Between(-0.3f, 0.7f), noise = random.Between(0.5f, 3) * random.Between(0.5f, 3);
    readonly float sharpening = random.Happens(0.4) ? random.Between(0, 0.25f) : 0;

    public byte[] Develop(SKBitmap scene)
    {
        using var blurred = new SKBitmap(pixels, pixels);
        using (var canvas = new SKCanvas(blurred))
        {
            var spread = pitch * random.Between(0.05f, 0.28f) * random.Between(0.05f, 0.28f);
            using var blur = SKImageFilter.CreateBlur(spread * random.Between(0.7f, 1.2f), spread * random.Between(0.7f, 1.2f));
            using var paint = new SKPaint { ImageFilter = blur };
            canvas.DrawBitmap(scene, 0, 0);
            canvas.DrawBitmap(scene, 0, 0, paint);
        }
        var (source, target) = (blurred.Pixels, new SKColor[pixels * pixels]);
        for (var i = 0; i < target.Length; i++)
        {
            var pixel = new Vector2(i % pixels, i / pixels);
            var colour = Expose(Sample(source, camera.Unbend(pixel)), pixel) + new Vector3(random.Around(noise));
            target[i] = new SKColor(byte.CreateSaturating(colour.X), byte.CreateSaturating(colour.Y), byte.CreateSaturating(colour.Z));
        }
        blurred.Pixels = target;
        using var file = blurred.Encode(SKEncodedImageFormat.Jpeg, random.Next(45, 95));
        return file.ToArray();
    }

    static Vector3 Light(Random random)
    {
        var warmth = random.Around(0.11f);
        return new Vector3(1 + warmth, 1 + random.Around(0.025f), 1 - 1.4f * warmth) * random.Between(0.7f, 1.15f);
    }

    Vector3 Expose(Vector3 colour, Vector2 pixel)
    {
        var fromMiddle = pixel - new Vector2(pixels / 2f);
        var shadow = Math.Clamp((shadowRadius - Vector2.Distance(pixel, shadowMiddle)) / shadowEdge, 0, 1);
        colour = Vector3.Lerp(new Vector3(Vector3.Sum(colour) / 3), colour, saturation)
            * Vector3.Lerp(nearLight, farLight, 0.5f + Vector2.Dot(fromMiddle, lightWay))
            * (gain * (1 - shadowDepth * shadow) * (1 - vignette * fromMiddle.LengthSquared() / pixels / pixels));
        var level = Vector3.Clamp((colour + new Vector3(haze)) / 255, Vector3.Zero, Vector3.One);
        return 255 * Vector3.Lerp(level, level * level * (new Vector3(3) - 2 * level), contrast);
    }

    Vector3 Sample(SKColor[] source, Vector2 place)
    {
        place = Vector2.Clamp(place, new(2), new(pixels - 3.01f));
        var (x, y) = ((int)place.X, (int)place.Y);
        var colour = Vector3.Lerp(Vector3.Lerp(At(0, 0), At(1, 0), place.X - x), Vector3.Lerp(At(0, 1), At(1, 1), place.X - x), place.Y - y);
        return colour + sharpening * (4 * colour - At(-2, 0) - At(2, 0) - At(0, -2) - At(0, 2));

        Vector3 At(int right, int down)
        {
            var found = source[(y + down) * pixels + x + right];
            return new Vector3(found.Red, found.Green, found.Blue);
        }
    }
}
