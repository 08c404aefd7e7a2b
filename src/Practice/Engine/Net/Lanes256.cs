/*
 * Wraps eight floats in one 256-bit vector as an ILanes; Products picks it when the columns come
 * in multiples of 32, the processor supports it, and the 512-bit kind was ruled out.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Mochuan.Practice.Engine.Net;

public readonly struct Lanes256(Vector256<float> values) : ILanes<Lanes256>
{
    /// <summary>
    /// The default value is all zeros, which the kernels in Products use as the start of their
    /// sums.
    /// </summary>
    readonly Vector256<float> values = values;

    public static int Count => Vector256<float>.Count;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes256 Of(float value) => new(Vector256.Create(value));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes256 Load(ref float from, int offset) => new(Vector256.LoadUnsafe(ref from, (nuint)offset));

    /// <summary>
    /// Writes eight floats from an offset counted in floats; there is no bounds check, so the
    /// caller must leave room for all eight.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Store(ref float to, int offset) => values.StoreUnsafe(ref to, (nuint)offset);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Lanes256 TimesPlus(Lanes256 factor, Lanes256 term) => new(Vector256.MultiplyAddEstimate(values, factor.values, term.values));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Lanes256 AtLeast(Lanes256 least) => new(Vector256.MaxNative(values, least.values));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes256 operator +(Lanes256 left, Lanes256 right) => new(left.values + right.values);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes256 operator -(Lanes256 left, Lanes256 right) => new(left.values - right.values);
}
