namespace Mochuan.Rules.Model;

/// <summary>Fields packed into one number. A field begins at bit i, the lowest being 0.</summary>
public static partial class BitUtil
{
    public static int GetSegment(int n, int i, int length) => (n >> i) & Mask(length);

    public static int MakeSegment(int n, int i, int length) => (n & Mask(length)) << i;

    static int Mask(int length) => (int)(uint.MaxValue >> (32 - length));
}
