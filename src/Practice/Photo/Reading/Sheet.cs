namespace Mochuan.Practice.Photo;

/// <summary>A picture of numbers, row by row, with the channels of a cell side by side.</summary>
public sealed class Sheet(int width, int height, int channels)
{
    public int Width => width;

    public int Height => height;

    public int Channels => channels;

    public float[] Values { get; } = new float[width * height * channels];

    public Span<float> this[int x, int y] => Run(x, y, 1);

    /// <summary>The channels of several cells that follow each other in a row.</summary>
    public Span<float> Run(int x, int y, int cells) => Values.AsSpan((y * width + x) * channels, cells * channels);
}
