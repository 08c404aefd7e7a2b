using Mochuan.Practice.Engine.Net;

namespace Mochuan.Tests.Practice.Engine;

public sealed class TileConvolutionTests
{
    const int Inputs = 32, Outputs = 64, Boards = 2;

    readonly Random chance = new(1);

    /// <summary>Whatever the processor can do, and wherever the board ends in a tile, the sums are those of the definition.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(9)]
    [InlineData(19)]
    public void Every_width_of_the_processor_gives_the_sums_over_each_neighbourhood(int size)
    {
        float[] input = Numbers(Boards * size * size * Inputs), weights = Numbers(Outputs * Inputs * 9), scales = Numbers(Outputs);
        float[] shifts = Numbers(Boards * Outputs), added = Numbers(Boards * size * size * Outputs);
        var expected = new float[added.Length];
        for (var place = 0; place < expected.Length; place++)
        {
            var (output, point, board) = (place % Outputs, place / Outputs % (size * size), place / Outputs / (size * size));
            var sum = 0.0;
            for (var (y, x) = (-1, -1); y < 2; (y, x) = x < 1 ? (y, x + 1) : (y + 1, -1))
                if (point / size + y is var row && point % size + x is var column && row >= 0 && row < size && column >= 0 && column < size)
                    for (var i = 0; i < Inputs; i++)
                        sum += weights[(output * Inputs + i) * 9 + (y + 1) * 3 + x + 1] * input[((board * size + row) * size + column) * Inputs + i];
            expected[place] = (float)Math.Max(0, sum * scales[output] + shifts[board * Outputs + output] + added[place]);
        }

        var convolution = new TileConvolution(Inputs, Outputs, weights);
        var (found, space) = (new float[added.Length], new TileSpace());
        Action[] widths =
        [
            () => convolution.Apply<Lanes128>(input, found, size, scales, shifts, added, space),
            () => convolution.Apply<Lanes256>(input, found, size, scales, shifts, added, space),
            () => convolution.Apply<Lanes512>(input, found, size, scales, shifts, added, space),
        ];
        foreach (var apply in widths)
        {
            found.AsSpan().Fill(float.NaN);
            apply();
            Assert.InRange(expected.Zip(found, (right, sum) => Math.Abs(right - sum)).Max(), 0, 1e-4);
        }
    }

    float[] Numbers(int count) => [.. Enumerable.Range(0, count).Select(_ => chance.NextSingle() - 0.5f)];
}
