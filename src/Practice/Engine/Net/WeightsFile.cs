using System.Runtime.InteropServices;

namespace Mochuan.Practice.Engine.Net;

/// <summary>Reads a file of weights from its beginning to its end. <see cref="NetShape"/> tells how it is laid out.</summary>
sealed class WeightsFile : IDisposable
{
    readonly Stream stream;

    public WeightsFile(Stream stream)
    {
        this.stream = stream;
        var head = new byte[8];
        stream.ReadExactly(head);
        if (!head.AsSpan().StartsWith("GNET"u8) || head[4] != NetShape.Version)
            throw new InvalidDataException("These are no weights of this net");
        (Blocks, Channels, Planes) = (head[5], head[6], head[7]);
    }

    public int Blocks { get; }

    public int Channels { get; }

    public int Planes { get; }

    public float[] Numbers(int count)
    {
        var numbers = new float[count];
        stream.ReadExactly(MemoryMarshal.AsBytes(numbers.AsSpan()));
        return numbers;
    }

    public float[] Halves(int count)
    {
        var halves = new Half[count];
        stream.ReadExactly(MemoryMarshal.AsBytes(halves.AsSpan()));
        return Array.ConvertAll(halves, half => (float)half);
    }

    /// <summary>The weights of a convolution, with zeros for inputs that the file does not know.</summary>
    public float[] Convolution(int outputs, int inputs, int inputsWanted)
    {
        const int Window = 9;
        var weights = new float[outputs * inputsWanted * Window];
        for (var output = 0; output < outputs; output++)
            Halves(inputs * Window).CopyTo(weights, output * inputsWanted * Window);
        return weights;
    }

    /// <summary>By input and output, where the file has them by output and input.</summary>
    public float[] Transposed(int outputs, int inputs)
    {
        var written = Halves(outputs * inputs);
        return [.. Enumerable.Range(0, inputs * outputs).Select(place => written[place % outputs * inputs + place / outputs])];
    }

    public void Dispose() => stream.Dispose();
}
