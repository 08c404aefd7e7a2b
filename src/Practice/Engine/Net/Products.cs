using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Mochuan.Practice.Engine.Net;

public static class Products
{
    /// <summary>So many rows are worked on together, which keeps the processor's multipliers busy.</summary>
    public const int Rows = 6;

    public static int RoundUp(int rows) => (rows + Rows - 1) / Rows * Rows;

    public static void Multiply(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> sums, int depth, int columns)
    {
        if (Vector512.IsHardwareAccelerated && columns % (2 * Lanes512.Count) == 0)
            Multiply<Lanes512>(left, right, sums, depth, columns);
        else if (Vector256.IsHardwareAccelerated)
            Multiply<Lanes256>(left, right, sums, depth, columns);
        else
            Multiply<Lanes128>(left, right, sums, depth, columns);
    }

    /// <summary>As many products as the left side has numbers.</summary>
    public static float Dot(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        var (sums, i) = (Vector<float>.Zero, 0);
        for (; i <= left.Length - Vector<float>.Count; i += Vector<float>.Count)
            sums += new Vector<float>(left[i..]) * new Vector<float>(right[i..]);
        var sum = Vector.Sum(sums);
        for (; i < left.Length; i++)
            sum += left[i] * right[i];
        return sum;
    }

    /// <summary>The sums become left x right. All three lie row by row; there are as many rows as <see cref="RoundUp"/> gives.</summary>
    public static void Multiply<T>(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> sums, int depth, int columns) where T : unmanaged, ILanes<T>
    {
        ref var to = ref sums[0];
        var rows = sums.Length / columns;
        for (var column = 0; column < columns; column += 2 * T.Count)
            for (var row = 0; row < rows; row += Rows)
            {
                ref var upper = ref Unsafe.AsRef(in left[row * depth]);
                ref var lower = ref Unsafe.Add(ref upper, 3 * depth);
                ref var factors = ref Unsafe.AsRef(in right[column]);
                T a0 = default, a1 = default, b0 = default, b1 = default, c0 = default, c1 = default;
                T d0 = default, d1 = default, e0 = default, e1 = default, f0 = default, f1 = default;
                for (var k = 0; k < depth; k++)
                {
                    var (factor0, factor1) = (T.Load(ref factors, 0), T.Load(ref factors, T.Count));
                    factors = ref Unsafe.Add(ref factors, columns);
                    Add(upper, ref a0, ref a1);
                    Add(Unsafe.Add(ref upper, depth), ref b0, ref b1);
                    Add(Unsafe.Add(ref upper, 2 * depth), ref c0, ref c1);
                    Add(lower, ref d0, ref d1);
                    Add(Unsafe.Add(ref lower, depth), ref e0, ref e1);
                    Add(Unsafe.Add(ref lower, 2 * depth), ref f0, ref f1);
                    upper = ref Unsafe.Add(ref upper, 1);
                    lower = ref Unsafe.Add(ref lower, 1);

                    [MethodImpl(MethodImplOptions.AggressiveInlining)]
                    void Add(float value, ref T sum0, ref T sum1)
                    {
                        var lanes = T.Of(value);
                        (sum0, sum1) = (factor0.TimesPlus(lanes, sum0), factor1.TimesPlus(lanes, sum1));
                    }
                }
                Store(ref to, 0, a0, a1);
                Store(ref to, 1, b0, b1);
                Store(ref to, 2, c0, c1);
                Store(ref to, 3, d0, d1);
                Store(ref to, 4, e0, e1);
                Store(ref to, 5, f0, f1);

                [MethodImpl(MethodImplOptions.AggressiveInlining)]
                void Store(ref float sums, int down, T sum0, T sum1)
                {
                    var place = (row + down) * columns + column;
                    sum0.Store(ref sums, place);
                    sum1.Store(ref sums, place + T.Count);
                }
            }
    }
}
