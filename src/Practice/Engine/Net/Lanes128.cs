/*
 * Wraps four floats in one 128-bit vector as an ILanes, so that the generic kernels in Products
 * can be compiled for this width, which they fall back on when no wider one will do.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Mochuan.Practice.Engine.Net;

public readonly struct Lanes128(Vector128<float> values) : ILanes<Lanes128>
{
    readonly Vector128<float> values = values;

    public static int Count => Vector128<float>.Count;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes128 Of(float value) => new(Vector128.Create(value));

    /// <summary>
    /// The offset counts floats, not bytes, and nothing checks it: four floats from there on must
    /// lie in the caller's memory.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes128 Load(ref float from, int offset) => new(Vector128.LoadUnsafe(ref from, (nuint)offset));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Store(ref float to, int offset) => values.StoreUnsafe(ref to, (nuint)offset);

    /// <summary>
    /// Gives this * factor + term. The processor decides whether it rounds once or twice, so the
    /// last digits can differ between machines.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Lanes128 TimesPlus(Lanes128 factor, Lanes128 term) => new(Vector128.MultiplyAddEstimate(values, factor.values, term.values));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Lanes128 AtLeast(Lanes128 least) => new(Vector128.MaxNative(values, least.values));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes128 operator +(Lanes128 left, Lanes128 right) => new(left.values + right.values);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes128 operator -(Lanes128 left, Lanes128 right) => new(left.values - right.values);
}
