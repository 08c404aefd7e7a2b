using System.Numerics;
using System.Runtime.InteropServices;

namespace Mochuan.Practice.Photo;

public static class Matrices
{
    /// <summary>Adds left x right to the sums. All three lie row by row; the columns are a multiple of eight.</summary>
    public static void MultiplyAdd(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> sums, int columns)
    {
        var (rows, depth, lanes) = (sums.Length / columns, right.Length / columns, columns / Vector<float>.Count);
        var factors = MemoryMarshal.Cast<float, Vector<float>>(right);
        var results = MemoryMarshal.Cast<float, Vector<float>>(sums);
        // Four rows at a time keep the processor's multipliers busy; past the end the last row stands in.
        for (var r0 = 0; r0 < rows; r0 += 4)
        {
            var (r1, r2, r3) = (Math.Min(r0 + 1, rows - 1), Math.Min(r0 + 2, rows - 1), Math.Min(r0 + 3, rows - 1));
            var a0 = left.Slice(r0 * depth, depth);
            var a1 = left.Slice(r1 * depth, depth);
            var a2 = left.Slice(r2 * depth, depth);
            var a3 = left.Slice(r3 * depth, depth);
            for (var lane = 0; lane < lanes; lane++)
            {
                var s0 = results[r0 * lanes + lane];
                var s1 = results[r1 * lanes + lane];
                var s2 = results[r2 * lanes + lane];
                var s3 = results[r3 * lanes + lane];
                for (var k = 0; k < a0.Length; k++)
                {
                    var factor = factors[k * lanes + lane];
                    s0 += factor * a0[k];
                    s1 += factor * a1[k];
                    s2 += factor * a2[k];
                    s3 += factor * a3[k];
                }
                results[r0 * lanes + lane] = s0;
                results[r1 * lanes + lane] = s1;
                results[r2 * lanes + lane] = s2;
                results[r3 * lanes + lane] = s3;
            }
        }
    }
}
