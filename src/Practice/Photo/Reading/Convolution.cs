namespace Mochuan.Practice.Photo;

/// <summary>One layer of the network: each cell of its output is a weighted sum over a square window of its input.</summary>
public sealed class Convolution(int window, int stride, int inputs, int outputs, bool rectifies = true)
{
    public int Window => window;

    public int Stride => stride;

    public int Outputs => outputs;

    /// <summary>Negative sums become 0.</summary>
    public bool Rectifies => rectifies;

    /// <summary>How many numbers a window holds.</summary>
    public int Depth => window * window * inputs;

    /// <summary>A row of <see cref="Outputs"/> for each number of a window.</summary>
    public float[] Weights { get; } = new float[window * window * inputs * outputs];

    public float[] Biases { get; } = new float[outputs];

    public Sheet Apply(Sheet input)
    {
        var output = new Sheet((input.Width - window) / stride + 1, (input.Height - window) / stride + 1, outputs);
        var windows = new float[output.Width * Depth];
        for (var y = 0; y < output.Height; y++)
        {
            Gather(input, y, windows);
            for (var x = 0; x < output.Width; x++)
                Biases.CopyTo(output[x, y]);
            var row = output.Run(0, y, output.Width);
            Matrices.MultiplyAdd(windows, Weights, row, outputs);
            if (rectifies)
                foreach (ref var sum in row)
                    sum = float.MaxNative(sum, 0);
        }
        return output;
    }

    /// <summary>Lays the windows of one output row one after the other.</summary>
    public void Gather(Sheet input, int y, Span<float> windows)
    {
        var line = window * inputs;
        for (var x = 0; x < windows.Length / Depth; x++)
            for (var down = 0; down < window; down++)
                input.Run(x * stride, y * stride + down, window).CopyTo(windows[(x * Depth + down * line)..]);
    }
}
