/*
 * Convolves whole boards by turning the work into 49 separate matrix products, one a figure. The
 * constructor turns the weights once, and afterwards they are only read. Each Apply picks a vector
 * width, has Turn write the input tiles as matrices with a row for each tile, multiplies these by
 * the weights, and has TurnBack make points of the sums. Turn and TurnBack must walk boards and
 * tiles in the same order, for a tile is known only by its row. The matrices lie in the caller's
 * TileSpace and are overwritten by the next call, so calls that run at once need one each.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Mochuan.Practice.Engine.Net;

/// <summary>A convolution over squares of 3 by 3 points, on several boards at once; beyond the edge lie zeros.</summary>
/// <remarks>
/// It works on tiles of 5 by 5 points (Winograd's way): these and the weights are turned into 49 figures a channel,
/// whose products are summed over the channels and turned back. That takes a quarter of the multiplications.
/// </remarks>
public sealed class TileConvolution
{
    /// <summary>
    /// Five results in a row need seven inputs, as a window of 3 reaches one point beyond either
    /// end. A tile so costs 49 products for a pair of channels instead of 25 * 9 = 225.
    /// </summary>
    const int Tile = 5, Side = Tile + 2, Figures = Side * Side;

    /// <summary>Numbers of channels are multiples of this.</summary>
    public const int ChannelStep = 16;

    /// <summary>Lies behind each figure's numbers. Without it those of a point would often be a power of two apart, and push each other out of the processor's cache.</summary>
    const int Gap = 16;

    /// <summary>What turns three weights into seven figures: their polynomial's values at 0, 1, -1, 2, -2, 1/2 and infinity, each with a factor that the tiles lack.</summary>
    static readonly float[,] Spread =
    {
        { -1 / 2f, 0, 0 }, { -1 / 3f, -1 / 3f, -1 / 3f }, { 1 / 9f, -1 / 9f, 1 / 9f },
        { 1 / 36f, 1 / 18f, 1 / 9f }, { -1 / 60f, 1 / 30f, -1 / 15f }, { 32 / 45f, 16 / 45f, 8 / 45f }, { 0, 0, 1 },
    };

    /// <summary>
    /// The channel loops advance by T.Count, so both must be multiples of the lanes in use.
    /// </summary>
    readonly int inputs, outputs;

    /// <summary>By figure, input and output.</summary>
    readonly float[] weights;

    /// <param name="weights">By output, input, row and column.</param>
    public TileConvolution(int inputs, int outputs, ReadOnlySpan<float> weights)
    {
        (this.inputs, this.outputs) = (inputs, outputs);
        // The figure comes first so that each figure's matrix of inputs by outputs is one unbroken
        // slice for Products.Multiply.
        this.weights = new float[Figures * inputs * outputs];
        for (var output = 0; output < outputs; output++)
            for (var input = 0; input < inputs; input++)
                for (var figure = 0; figure < Figures; figure++)
                {
                    // Turning in two directions multiplies one factor for the row with one for the
                    // column: figure 9 takes Spread[1, y] * Spread[2, x]. Turn numbers its figures
                    // the same way, vertical part first.
                    var sum = 0f;
                    for (var y = 0; y < 3; y++)
                        for (var x = 0; x < 3; x++)
                            sum += Spread[figure / Side, y] * Spread[figure % Side, x] * weights[((output * inputs + input) * 3 + y) * 3 + x];
                    this.weights[(figure * inputs + input) * outputs + output] = sum;
                }
    }

    /// <summary>The output becomes the sums, times the channel's scale, with the shift and what is added; negative results become 0.</summary>
    /// <param name="input">Board after board, row after row; the channels of a point lie side by side.</param>
    /// <param name="shifts">For each channel of each board.</param>
    /// <param name="added">Laid out as the output, or empty.</param>
    public void Apply(ReadOnlySpan<float> input, Span<float> output, int size, ReadOnlySpan<float> scales, ReadOnlySpan<float> shifts, ReadOnlySpan<float> added, TileSpace space)
    {
        // The widest lanes are tried first, and they must suit both the number of outputs and the
        // processor. The narrowest are what remains.
        if (Products.Fits<Lanes512>(outputs) && Vector512.IsHardwareAccelerated)
            Apply<Lanes512>(input, output, size, scales, shifts, added, space);
        else if (Products.Fits<Lanes256>(outputs) && Vector256.IsHardwareAccelerated)
            Apply<Lanes256>(input, output, size, scales, shifts, added, space);
        else
            Apply<Lanes128>(input, output, size, scales, shifts, added, space);
    }

    public void Apply<T>(ReadOnlySpan<float> input, Span<float> output, int size, ReadOnlySpan<float> scales, ReadOnlySpan<float> shifts, ReadOnlySpan<float> added, TileSpace space)
        where T : unmanaged, ILanes<T>
    {
        // The number of boards is not passed but follows from the input's length, so the input
        // must hold whole boards.
        var boards = input.Length / (size * size * inputs);
        // One row for each tile of all boards: two boards of 19 lines have 2 * 4 * 4 = 32. Rows
        // added by the rounding keep whatever the memory held before; their sums are not read
        // back.
        var rows = Products.RoundUp(boards * TilesAcross(size) * TilesAcross(size));
        var (inputStep, outputStep) = (rows * inputs + Gap, rows * outputs + Gap);
        var turned = space.Turned(Figures * inputStep);
        var sums = space.Sums(Figures * outputStep);
        Turn<T>(input, turned, size, boards);
        for (var figure = 0; figure < Figures; figure++)
            Products.Multiply<T>(turned.Slice(figure * inputStep, rows * inputs), weights.AsSpan(figure * inputs * outputs, inputs * outputs),
                sums.Slice(figure * outputStep, rows * outputs), inputs, outputs);
        TurnBack<T>(sums, output, size, boards, scales, shifts, added);
    }

    /// <summary>
    /// Rounds up, so that a partly filled tile covers the rest: 19 lines give 23 / 5 = 4 tiles, 9
    /// give 2.
    /// </summary>
    static int TilesAcross(int size) => (size + Tile - 1) / Tile;

    void Turn<T>(ReadOnlySpan<float> input, Span<float> turned, int size, int boards) where T : unmanaged, ILanes<T>
    {
        // Gives back the caller's step, gap included, only because the span is exactly 49 steps
        // long.
        var step = turned.Length / Figures;
        ref var to = ref turned[0];
        Span<T> half = stackalloc T[Figures];
        for (var board = 0; board < boards; board++)
        {
            ref var from = ref Unsafe.AsRef(in input[board * size * size * inputs]);
            // Tiles begin one point before their first result, hence at -1. For 19 lines they
            // start at -1, 4, 9 and 14, as many as TilesAcross says.
            for (var top = -1; top < size - 1; top += Tile)
                for (var left = -1; left < size - 1; left += Tile, to = ref Unsafe.Add(ref to, inputs))
                    for (var channel = 0; channel < inputs; channel += T.Count)
                    {
                        // First the columns: the seven points of column x become seven vertical
                        // figures, each kept in a row of its own.
                        for (var x = 0; x < Side; x++)
                            TurnSeven(At(ref from, x, 0), At(ref from, x, 1), At(ref from, x, 2), At(ref from, x, 3), At(ref from, x, 4), At(ref from, x, 5), At(ref from, x, 6),
                                out half[x], out half[Side + x], out half[2 * Side + x], out half[3 * Side + x], out half[4 * Side + x], out half[5 * Side + x], out half[6 * Side + x]);
                        for (var y = 0; y < Side; y++)
                        {
                            var row = half.Slice(y * Side, Side);
                            TurnSeven(row[0], row[1], row[2], row[3], row[4], row[5], row[6], out var a, out var b, out var c, out var d, out var e, out var f, out var g);
                            // The place of the row's first figure. The others follow a whole step
                            // apart, as each belongs to another matrix; the tile's row is already
                            // in the reference.
                            var place = y * Side * step + channel;
                            a.Store(ref to, place);
                            b.Store(ref to, place + step);
                            c.Store(ref to, place + 2 * step);
                            d.Store(ref to, place + 3 * step);
                            e.Store(ref to, place + 4 * step);
                            f.Store(ref to, place + 5 * step);
                            g.Store(ref to, place + 6 * step);
                        }

                        // As unsigned numbers, coordinates below 0 become huge, so one comparison
                        // catches both edges. Points beyond them are never loaded and count as
                        // zeros.
                        [MethodImpl(MethodImplOptions.AggressiveInlining)]
                        T At(ref float board, int x, int y) =>
                            (uint)(left + x) < size && (uint)(top + y) < size ? T.Load(ref board, ((top + y) * size + left + x) * inputs + channel) : default;
                    }
        }
    }

    /// <summary>
    /// Each figure weighs the points with the coefficients of a polynomial that is zero at the
    /// other finite points of Spread. Seven ones give 0, -3, 0, 0, 0, 0, 0.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void TurnSeven<T>(T a, T b, T c, T d, T e, T f, T g, out T first, out T second, out T third, out T fourth, out T fifth, out T sixth, out T seventh)
        where T : unmanaged, ILanes<T>
    {
        T four = T.Of(4), lessFour = T.Of(-4), lessFive = T.Of(-5), lessHalf = T.Of(-0.5f);
        // Belongs to the point 1/2 and needs the inputs as they came, so it must precede the next
        // line, which overwrites them.
        sixth = b.TimesPlus(four, d.TimesPlus(lessFive, f));
        (a, b, c, d, e, f) = (a.TimesPlus(lessHalf, b), b.TimesPlus(lessHalf, c), c.TimesPlus(lessHalf, d), d.TimesPlus(lessHalf, e), e.TimesPlus(lessHalf, f), f.TimesPlus(lessHalf, g));
        // From here on a to f hold each input's successor less half of itself. That puts in the
        // zero at 1/2 which the remaining figures share.
        first = a.TimesPlus(four, c.TimesPlus(lessFive, e));
        // Points of opposite sign share their even and odd parts, so a sum and a difference yield
        // two figures.
        var (even, odd) = (c.TimesPlus(lessFour, e), b.TimesPlus(lessFour, d));
        (second, third) = (even + odd, even - odd);
        (even, odd) = (e - c, d - b);
        (fourth, fifth) = (odd.TimesPlus(T.Of(2), even), odd.TimesPlus(T.Of(-2), even));
        seventh = b.TimesPlus(four, d.TimesPlus(lessFive, f));
    }

    void TurnBack<T>(ReadOnlySpan<float> sums, Span<float> output, int size, int boards, ReadOnlySpan<float> scales, ReadOnlySpan<float> shifts, ReadOnlySpan<float> added)
        where T : unmanaged, ILanes<T>
    {
        var step = sums.Length / Figures;
        // Moves on by one row for each tile, in step with Turn, though the tiles here start at 0,
        // where their results lie.
        ref var from = ref Unsafe.AsRef(in sums[0]);
        Span<T> half = stackalloc T[Tile * Side];
        for (var board = 0; board < boards; board++)
            for (var top = 0; top < size; top += Tile)
                for (var left = 0; left < size; left += Tile, from = ref Unsafe.Add(ref from, outputs))
                    for (var channel = 0; channel < outputs; channel += T.Count)
                    {
                        // Columns first again: seven figures shrink to five rows of the tile,
                        // still seven wide.
                        for (var x = 0; x < Side; x++)
                            TurnSevenBack(At(ref from, x, 0), At(ref from, x, 1), At(ref from, x, 2), At(ref from, x, 3), At(ref from, x, 4), At(ref from, x, 5), At(ref from, x, 6),
                                out half[x], out half[Side + x], out half[2 * Side + x], out half[3 * Side + x], out half[4 * Side + x]);
                        // The scale is the same on all boards, while the shift is looked up by
                        // board and channel.
                        var scale = T.Load(ref Unsafe.AsRef(in scales[channel]), 0);
                        var shift = T.Load(ref Unsafe.AsRef(in shifts[board * outputs + channel]), 0);
                        // The last tile may stick out over the edge: with 19 lines it starts at 15
                        // and only four of its rows are written.
                        for (var y = 0; y < Tile && top + y < size; y++)
                        {
                            var row = half.Slice(y * Side, Side);
                            TurnSevenBack(row[0], row[1], row[2], row[3], row[4], row[5], row[6], out var a, out var b, out var c, out var d, out var e);
                            var place = ((board * size + top + y) * size + left) * outputs + channel;
                            Put(a, place, output, added);
                            // The first column needs no such test, since left is below size.
                            // Without the test for the others, results would run into the next row
                            // or board.
                            if (left + 1 < size)
                                Put(b, place + outputs, output, added);
                            if (left + 2 < size)
                                Put(c, place + 2 * outputs, output, added);
                            if (left + 3 < size)
                                Put(d, place + 3 * outputs, output, added);
                            if (left + 4 < size)
                                Put(e, place + 4 * outputs, output, added);
                        }

                        [MethodImpl(MethodImplOptions.AggressiveInlining)]
                        T At(ref float from, int x, int y) => T.Load(ref from, (y * Side + x) * step + channel);

                        [MethodImpl(MethodImplOptions.AggressiveInlining)]
                        void Put(T sum, int place, Span<float> output, ReadOnlySpan<float> added)
                        {
                            // What is added comes after scale and shift but before the cut at 0: a
                            // sum of 2 with scale 0.5, shift -3 and 1 added gives -1, stored as 0.
                            sum = sum.TimesPlus(scale, shift);
                            if (!added.IsEmpty)
                                sum += T.Load(ref Unsafe.AsRef(in added[place]), 0);
                            sum.AtLeast(default).Store(ref output[place], 0);
                        }
                    }
    }

    /// <summary>
    /// Result i, counted from 0, sums the products times their point to the power i. With weights
    /// of 1, Spread makes -1 of the second figure, so the seven ones above give a product of 3
    /// there, and all five results are 3, as nine-point windows demand in each direction.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void TurnSevenBack<T>(T a, T b, T c, T d, T e, T f, T g, out T first, out T second, out T third, out T fourth, out T fifth) where T : unmanaged, ILanes<T>
    {
        // Odd powers of -1 and -2 change the sign, so results with an even i take the sums and
        // those with an odd i the differences.
        var (near, nearLess, far, farLess) = (b + c, b - c, d + e, d - e);
        first = a + near + far + f;
        second = f.TimesPlus(T.Of(1 / 2f), farLess.TimesPlus(T.Of(2), nearLess));
        third = f.TimesPlus(T.Of(1 / 4f), far.TimesPlus(T.Of(4), near));
        fourth = f.TimesPlus(T.Of(1 / 8f), farLess.TimesPlus(T.Of(8), nearLess));
        // The product at infinity counts only in the highest power, as that at 0 counts only in
        // the first result.
        fifth = f.TimesPlus(T.Of(1 / 16f), far.TimesPlus(T.Of(16), near)) + g;
    }
}
