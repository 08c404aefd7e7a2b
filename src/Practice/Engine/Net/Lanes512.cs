/*
 * Wraps sixteen floats in one 512-bit vector as an ILanes; Products tries it first, and takes it
 * only for columns in multiples of 64 on a processor that supports it.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Mochuan.Practice.Engine.Net;

public readonly struct Lanes512(Vector512<float> values) : ILanes<Lanes512>
{
    readonly Vector512<float> values = values;

    public static int Count => Vector512<float>.Count;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes512 Of(float value) => new(Vector512.Create(value));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes512 Load(ref float from, int offset) => new(Vector512.LoadUnsafe(ref from, (nuint)offset));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Store(ref float to, int offset) => values.StoreUnsafe(ref to, (nuint)offset);

    /// <summary>
    /// The instance is a factor and the last argument is what gets added: 2 with factor 3 and term
    /// 4 gives 10 in that lane.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Lanes512 TimesPlus(Lanes512 factor, Lanes512 term) => new(Vector512.MultiplyAddEstimate(values, factor.values, term.values));

    /// <summary>
    /// Compares lane by lane, so a least of zero makes a relu. How NaN and the sign of zero come
    /// out is left to the processor.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Lanes512 AtLeast(Lanes512 least) => new(Vector512.MaxNative(values, least.values));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes512 operator +(Lanes512 left, Lanes512 right) => new(left.values + right.values);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Lanes512 operator -(Lanes512 left, Lanes512 right) => new(left.values - right.values);
}
