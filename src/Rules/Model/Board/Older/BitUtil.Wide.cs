/*
 * Tests and sets flags in an int, and packs ints into fields of a ulong through one shared mask.
 */
namespace Mochuan.Rules.Model;

/// <summary>Single bits, and fields of wide numbers.</summary>
public static partial class BitUtil
{
    public static bool CheckBits(int n, int bits, int? mask = null) => (n & (mask ?? bits)) == bits;

    public static void SetBits(ref int n, int bits, int? mask = null) => n = (n & ~(mask ?? bits)) | (bits & (mask ?? bits));

    public static void ResetBits(ref int n, int mask) => n &= ~mask;

    public static int GetSegment64(ulong n, int i, int length) => (int)((n >> i) & Mask64(length));

    public static ulong MakeSegment64(int n, int i, int length) => ((ulong)n & Mask64(length)) << i;

    /// <summary>
    /// Length must be 1 to 64: the shift count wraps at 64, so 0 yields all ones.
    /// </summary>
    static ulong Mask64(int length) => ulong.MaxValue >> (64 - length);
}
