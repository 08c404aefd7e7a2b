namespace Mochuan.Practice.Engine.Net;

/// <summary>Working memory of one thread for all of its convolutions; it grows when needed.</summary>
public sealed class TileSpace
{
    float[] turned = [], sums = [];

    internal Span<float> Turned(int length) => Take(ref turned, length);

    internal Span<float> Sums(int length) => Take(ref sums, length);

    static Span<float> Take(ref float[] numbers, int length)
    {
        if (numbers.Length < length)
            numbers = new float[length];
        return numbers.AsSpan(0, length);
    }
}
