using Mochuan.Practice.Photo;
using SkiaSharp;

namespace Mochuan.Photos;

/// <summary>Teaches a new network by back-propagation, with Adam's rule for the size of each step.</summary>
sealed class Trainer
{
    const int LessonsAStep = 8, PhotosAtHand = 800;

    /// <summary>Lower seeds are kept for measuring, so that the network never sees those photos.</summary>
    const int FirstSeed = 1_000_000;

    readonly PointNet net = new(), mean = new(), spread = new();
    readonly Random random = new(1);

    public PointNet Train(int steps)
    {
        foreach (var layer in net.Layers)
            foreach (ref var weight in layer.Weights.AsSpan())
                weight = random.Around(MathF.Sqrt((layer.Rectifies ? 2f : 0.1f) / layer.Depth));

        var photos = Enumerable.Range(0, PhotosAtHand).AsParallel().AsOrdered().Select(Render).ToArray();
        var next = Task.Run(() => Render(PhotosAtHand));
        for (var step = 1; step <= steps; step++)
        {
            var slopes = new PointNet[LessonsAStep];
            var seed = step * LessonsAStep;
            Parallel.For(0, LessonsAStep, index =>
            {
                var chance = new Random(seed + index);
                var (photo, picture) = photos[chance.Next(PhotosAtHand)];
                slopes[index] = Slopes(new Lesson(chance, photo, picture));
            });
            Descend(slopes, step, rate: 0.003f * Math.Min(step / 200f, 1 - (step - 1f) / steps));
            if (step % 4 == 0)
            {
                var count = step / 4;
                photos[count % PhotosAtHand].Picture.Dispose();
                photos[count % PhotosAtHand] = next.Result;
                next = Task.Run(() => Render(PhotosAtHand + count));
            }
            if (step % 500 == 0)
                Console.WriteLine($"step {step} of {steps}");
        }
        return net;
    }

    /// <summary>Small boards cost less and teach as much, since a lesson is only a few points wide.</summary>
    static (RenderedPhoto Photo, SKImage Picture) Render(int number)
    {
        var size = number % 5 == 0 ? 13 : 9;
        var photo = new RenderedPhoto(FirstSeed + number, size, size * (26 + number % 31));
        using var bitmap = SKBitmap.Decode(photo.Jpeg);
        return (photo, SKImage.FromBitmap(bitmap));
    }

    /// <summary>How the loss of a lesson changes with each weight, held in a network of the same shape.</summary>
    PointNet Slopes(Lesson lesson)
    {
        List<Sheet> sheets = [lesson.Input];
        foreach (var layer in net.Layers)
            sheets.Add(layer.Apply(sheets[^1]));
        var (slopes, errors) = (new PointNet(), lesson.Errors(sheets[^1]));
        for (var index = net.Layers.Length - 1; index >= 0; index--)
        {
            AddSlopes(slopes.Layers[index], sheets[index], errors);
            if (index > 0)
                errors = HandBack(net.Layers[index], sheets[index], errors);
        }
        return slopes;
    }

    static void AddSlopes(Convolution slopes, Sheet input, Sheet errors)
    {
        var (windows, turned) = (new float[errors.Width * slopes.Depth], new float[errors.Width * slopes.Depth]);
        for (var y = 0; y < errors.Height; y++)
        {
            slopes.Gather(input, y, windows);
            Transpose(windows, slopes.Depth, turned);
            Matrices.MultiplyAdd(turned, errors.Run(0, y, errors.Width), slopes.Weights, slopes.Outputs);
            for (var x = 0; x < errors.Width; x++)
                Add(errors[x, y], slopes.Biases);
        }
    }

    /// <summary>The errors of a layer's input, which is the rectified output of the layer before.</summary>
    static Sheet HandBack(Convolution layer, Sheet input, Sheet errors)
    {
        var back = new Sheet(input.Width, input.Height, input.Channels);
        var (turned, windows, line) = (new float[layer.Weights.Length], new float[errors.Width * layer.Depth], layer.Depth / layer.Window);
        Transpose(layer.Weights, layer.Outputs, turned);
        for (var y = 0; y < errors.Height; y++)
        {
            Array.Clear(windows);
            Matrices.MultiplyAdd(errors.Run(0, y, errors.Width), turned, windows, layer.Depth);
            for (var x = 0; x < errors.Width; x++)
                for (var down = 0; down < layer.Window; down++)
                    Add(windows.AsSpan(x * layer.Depth + down * line, line), back.Run(x * layer.Stride, y * layer.Stride + down, layer.Window));
        }
        for (var i = 0; i < back.Values.Length; i++)
            back.Values[i] *= input.Values[i] > 0 ? 1 : 0;
        return back;
    }

    void Descend(PointNet[] slopes, int step, float rate)
    {
        foreach (var other in slopes[1..])
            foreach (var (part, total) in other.Parameters.Zip(slopes[0].Parameters))
                Add(part, total);
        var warmth = 1 - MathF.Pow(0.995f, step);
        foreach (var ((weights, slope), (means, spreads)) in net.Parameters.Zip(slopes[0].Parameters).Zip(mean.Parameters.Zip(spread.Parameters)))
        {
            for (var i = 0; i < weights.Length; i++)
            {
                means[i] = float.Lerp(means[i], slope[i], 0.1f);
                spreads[i] = float.Lerp(spreads[i], slope[i] * slope[i], 0.005f);
                weights[i] -= rate * (means[i] / (MathF.Sqrt(spreads[i] / warmth) + 1e-6f) + 0.02f * weights[i]);
            }
        }
    }

    static void Transpose(float[] matrix, int columns, float[] turned)
    {
        var rows = matrix.Length / columns;
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                turned[column * rows + row] = matrix[row * columns + column];
    }

    static void Add(ReadOnlySpan<float> values, Span<float> sums)
    {
        for (var i = 0; i < values.Length; i++)
            sums[i] += values[i];
    }
}
