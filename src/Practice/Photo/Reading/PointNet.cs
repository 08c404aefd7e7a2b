using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Mochuan.Practice.Photo;

/// <summary>
/// A small neural network that looks at every neighbourhood of a picture and tells whether a point of a board lies there
/// and what stands on it. tools/Photos trains it on rendered photos and writes PointNet.weights.
/// </summary>
public sealed class PointNet
{
    /// <summary>The distance of the lines, in pixels, that it reads best. It copes with a third less and a third more.</summary>
    public const float Pitch = 18;

    /// <summary>An output cell sees a square of Reach pixels; the next cell's square lies Step pixels on.</summary>
    public const int Reach = 28, Step = 4;

    /// <summary>The channels of a cell: the log odds of a point, the way to it in steps, and a score each for empty, black and white.</summary>
    public const int IsPoint = 0, WayX = 1, WayY = 2, Colours = 3;

    static readonly Lazy<PointNet> Loaded = new(() => Read(typeof(PointNet).Assembly.GetManifestResourceStream("PointNet.weights")!));

    public static PointNet Trained => Loaded.Value;

    public Convolution[] Layers { get; } =
    [
        new(window: 4, stride: 2, inputs: 3, outputs: 16),
        new(window: 3, stride: 1, inputs: 16, outputs: 16),
        new(window: 3, stride: 2, inputs: 16, outputs: 32),
        new(window: 3, stride: 1, inputs: 32, outputs: 32),
        new(window: 3, stride: 1, inputs: 32, outputs: 32),
        new(window: 1, stride: 1, inputs: 32, outputs: 8, rectifies: false),
    ];

    public IEnumerable<float[]> Parameters => Layers.SelectMany(layer => new[] { layer.Weights, layer.Biases });

    public static PointNet Read(Stream weights)
    {
        using var stream = weights;
        var net = new PointNet();
        foreach (var numbers in net.Parameters)
            stream.ReadExactly(MemoryMarshal.AsBytes(numbers.AsSpan()));
        return net;
    }

    public Sheet Apply(Sheet input) => Layers.Aggregate(input, (sheet, layer) => layer.Apply(sheet));

    /// <summary>The pixel in the middle of what a cell sees.</summary>
    public static Vector2 Middle(int x, int y) => new Vector2(x, y) * Step + new Vector2(Reach / 2f);

    /// <summary>Lightness and two hues, as logarithms: a shadow or a tinted lamp then only shifts them.</summary>
    public static Sheet Input(SKBitmap picture)
    {
        var logarithms = Enumerable.Range(0, 256).Select(value => MathF.Log(value + 24)).ToArray();
        var pixels = picture.Pixels;
        var mean = pixels.Average(pixel => logarithms[pixel.Green]);
        var input = new Sheet(picture.Width, picture.Height, 3);
        for (var i = 0; i < pixels.Length; i++)
        {
            var (red, green, blue) = (logarithms[pixels[i].Red], logarithms[pixels[i].Green], logarithms[pixels[i].Blue]);
            input.Values[3 * i] = 2 * ((red + 2 * green + blue) / 4 - mean);
            input.Values[3 * i + 1] = 2 * (red - green);
            input.Values[3 * i + 2] = 2 * (green - blue);
        }
        return input;
    }

    /// <summary>Draws a part of a photo at the size to be read. What lies beyond the photo's edge repeats that edge.</summary>
    public static SKBitmap Cut(SKImage photo, SKMatrix toCut, int width, int height)
    {
        var cut = new SKBitmap(width, height);
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        using var canvas = new SKCanvas(cut);
        using var shader = photo.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, smooth, toCut);
        using var paint = new SKPaint { Shader = shader };
        canvas.Clear(SKColors.White);
        canvas.DrawPaint(paint);
        return cut;
    }
}
