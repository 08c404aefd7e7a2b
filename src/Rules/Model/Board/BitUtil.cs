namespace Mochuan.Rules.Model;

/// <summary>Fields packed into one number. A field begins at bit i, the lowest being 0.</summary>
public static class BitUtil
{
    public static bool CheckBits(int n, int bits, int? mask = null) => (n & (mask ?? bits)) == bits;

    public static void SetBits(ref int n, int bits, int? mask = null) => n = (n & ~(mask ?? bits)) | (bits & (mask ?? bits));

    public static void ResetBits(ref int n, int mask) => n &= ~mask;

    public static int GetSegment(int n, int i, int length) => (n >> i) & Mask(length);

    public static int MakeSegment(int n, int i, int length) => (n & Mask(length)) << i;

    public static int GetSegment64(ulong n, int i, int length) => (int)((n >> i) & Mask64(length));

    public static ulong MakeSegment64(int n, int i, int length) => ((ulong)n & Mask64(length)) << i;

    static int Mask(int length) => (int)(uint.MaxValue >> (32 - length));

    static ulong Mask64(int length) => ulong.MaxValue >> (64 - length);
}
