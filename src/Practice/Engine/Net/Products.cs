/*
 * Multiplies float matrices and takes dot products with the processor's vectors. The public
 * Multiply picks the widest lanes that suit both processor and columns; the generic one cuts the
 * work into strips of columns and groups of three or four rows, and MultiplyRows computes one such
 * tile. The tiles work through unchecked references, so the sizes given by the caller must be
 * right: a number of rows that RoundUp leaves as it is, and columns that fill whole strips.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;

namespace Mochuan.Practice.Engine.Net;

public static class Products
{
    /// <summary>So many times the processor's width is worked on together, which keeps its multipliers busy. Numbers of columns are multiples of it.</summary>
    const int Across = 4;

    /// <summary>Rows are worked on by threes and fours: the least number that is made of these.</summary>
    public static int RoundUp(int rows) => rows < 3 ? 3 : rows == 5 ? 6 : rows;

    /// <summary>The sums become left x right. All three lie row by row; there are as many rows as <see cref="RoundUp"/> gives.</summary>
    public static void Multiply(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> sums, int depth, int columns)
    {
        // Goes from wide to narrow: 64 columns can use 512 bits, 32 at most 256, and 48 only 128.
        // The last branch tests nothing, so the columns must at least be a multiple of 16.
        if (Fits<Lanes512>(columns) && Vector512.IsHardwareAccelerated)
            Multiply<Lanes512>(left, right, sums, depth, columns);
        else if (Fits<Lanes256>(columns) && Vector256.IsHardwareAccelerated)
            Multiply<Lanes256>(left, right, sums, depth, columns);
        else
            Multiply<Lanes128>(left, right, sums, depth, columns);
    }

    public static bool Fits<T>(int columns) where T : unmanaged, ILanes<T> => columns % (Across * T.Count) == 0;

    /// <summary>As many products as the left side has numbers.</summary>
    public static float Dot(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        // The right side may be longer, but not shorter. Sums are kept lane by lane, so rounding
        // can depend on the vector's width.
        var (sums, i) = (Vector<float>.Zero, 0);
        for (; i <= left.Length - Vector<float>.Count; i += Vector<float>.Count)
            sums += new Vector<float>(left[i..]) * new Vector<float>(right[i..]);
        var sum = Vector.Sum(sums);
        // Takes what does not fill a vector: of 130 numbers in lanes of 8, the last 2.
        for (; i < left.Length; i++)
            sum += left[i] * right[i];
        return sum;
    }

    public static void Multiply<T>(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> sums, int depth, int columns) where T : unmanaged, ILanes<T>
    {
        var rows = sums.Length / columns;
        // One strip of the right matrix serves all rows before the next strip begins.
        for (var column = 0; column < columns; column += Across * T.Count)
            for (var row = 0; row < rows;)
            {
                // Only these first elements are checked against the spans; from here on the tile
                // steps through memory by itself.
                ref var from = ref Unsafe.AsRef(in left[row * depth]);
                ref var factors = ref Unsafe.AsRef(in right[column]);
                ref var to = ref sums[row * columns + column];
                // Three where fours would not come out even.
                if ((rows - row) % 4 == 0 || (rows - row) % 3 != 0)
                {
                    // 7 rows go as 4 + 3, 10 as 4 + 3 + 3, and 9 as 3 + 3 + 3. With 5, a four
                    // would leave one row and the next four would run past the end, hence RoundUp.
                    MultiplyFour<T>(ref from, ref factors, ref to, depth, columns);
                    row += 4;
                }
                else
                {
                    MultiplyThree<T>(ref from, ref factors, ref to, depth, columns);
                    row += 3;
                }
            }
    }

    // Compiled for themselves: within the loop above, the processor's registers would go to whichever comes more often.
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void MultiplyFour<T>(ref float first, ref float factors, ref float to, int depth, int columns) where T : unmanaged, ILanes<T> =>
        MultiplyRows<T>(ref first, ref factors, ref to, depth, columns, isFour: true);

    [MethodImpl(MethodImplOptions.NoInlining)]
    static void MultiplyThree<T>(ref float first, ref float factors, ref float to, int depth, int columns) where T : unmanaged, ILanes<T> =>
        MultiplyRows<T>(ref first, ref factors, ref to, depth, columns, isFour: false);

    /// <summary>Matrices often lie one behind the other: while one is worked on, the same row of the next is brought near.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static unsafe void FetchAhead<T>(ref float factors, int next) where T : unmanaged, ILanes<T>
    {
        if (!Sse.IsSupported)
            return;
        // The address may lie beyond the last matrix, and the array is not pinned. Both are
        // acceptable because a prefetch is only a hint: it reads nothing into the program and does
        // not fault.
        var there = (float*)Unsafe.AsPointer(ref factors) + next;
        Sse.Prefetch0(there);
        Sse.Prefetch0(there + T.Count);
        Sse.Prefetch0(there + 2 * T.Count);
        Sse.Prefetch0(there + 3 * T.Count);
    }

    /// <param name="isFour">Otherwise three.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void MultiplyRows<T>(ref float first, ref float factors, ref float to, int depth, int columns, bool isFour) where T : unmanaged, ILanes<T>
    {
        // The letter is the row and the digit the vector across. The sums stay in locals until the
        // end, so the target is overwritten, not added to.
        T a0 = default, a1 = default, a2 = default, a3 = default, b0 = default, b1 = default, b2 = default, b3 = default;
        T c0 = default, c1 = default, c2 = default, c3 = default, d0 = default, d1 = default, d2 = default, d3 = default;
        ref var second = ref Unsafe.Add(ref first, depth);
        ref var third = ref Unsafe.Add(ref second, depth);
        // With three rows this may point beyond the left matrix, so it is read only when isFour is
        // set.
        ref var fourth = ref Unsafe.Add(ref third, depth);
        for (nint k = 0; k < depth; k++)
        {
            T factor0 = T.Load(ref factors, 0), factor1 = T.Load(ref factors, T.Count), factor2 = T.Load(ref factors, 2 * T.Count), factor3 = T.Load(ref factors, 3 * T.Count);
            // Comes before the step to the next row, so that it fetches the row of the next matrix
            // that matches this one.
            FetchAhead<T>(ref factors, depth * columns);
            // Moves down one whole row but stays in the same strip. Only the local reference
            // moves, not the caller's.
            factors = ref Unsafe.Add(ref factors, columns);
            // Adds left[row, k] times row k of the strip. With 2 and 3 in the left row and 5 and 7
            // in a right column, that lane goes from 0 to 10 to 31.
            Add(Unsafe.Add(ref first, k), factor0, factor1, factor2, factor3, ref a0, ref a1, ref a2, ref a3);
            Add(Unsafe.Add(ref second, k), factor0, factor1, factor2, factor3, ref b0, ref b1, ref b2, ref b3);
            Add(Unsafe.Add(ref third, k), factor0, factor1, factor2, factor3, ref c0, ref c1, ref c2, ref c3);
            if (isFour)
                Add(Unsafe.Add(ref fourth, k), factor0, factor1, factor2, factor3, ref d0, ref d1, ref d2, ref d3);
        }
        // The rows of a tile lie a full matrix row apart, not a strip's width.
        Store(ref to, 0, a0, a1, a2, a3);
        Store(ref to, columns, b0, b1, b2, b3);
        Store(ref to, 2 * columns, c0, c1, c2, c3);
        if (isFour)
            Store(ref to, 3 * columns, d0, d1, d2, d3);

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        static void Add(float value, T factor0, T factor1, T factor2, T factor3, ref T sum0, ref T sum1, ref T sum2, ref T sum3)
        {
            // One number of the left side meets a whole stretch of the right row, so no sums
            // across lanes are needed.
            var lanes = T.Of(value);
            sum0 = factor0.TimesPlus(lanes, sum0);
            sum1 = factor1.TimesPlus(lanes, sum1);
            sum2 = factor2.TimesPlus(lanes, sum2);
            sum3 = factor3.TimesPlus(lanes, sum3);
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        static void Store(ref float to, int place, T sum0, T sum1, T sum2, T sum3)
        {
            // The four vectors lie side by side and fill exactly the strip's width that Fits asks
            // for.
            sum0.Store(ref to, place);
            sum1.Store(ref to, place + T.Count);
            sum2.Store(ref to, place + 2 * T.Count);
            sum3.Store(ref to, place + 3 * T.Count);
        }
    }
}
