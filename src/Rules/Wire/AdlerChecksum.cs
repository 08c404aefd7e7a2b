namespace Mochuan.Rules;

/// <summary>The Adler-32 checksum (RFC 1950) that closes every frame.</summary>
public static class AdlerChecksum
{
    const uint AdlerBase = 65521;

    // As many bytes as can be summed before a 32-bit sum could overflow.
    const int RunLength = 5552;

    public static uint MakeForBuff(ReadOnlySpan<byte> bytes)
    {
        uint a = 1, b = 0;
        while (!bytes.IsEmpty)
        {
            var run = bytes[..Math.Min(bytes.Length, RunLength)];
            foreach (var value in run)
            {
                a += value;
                b += a;
            }
            a %= AdlerBase;
            b %= AdlerBase;
            bytes = bytes[run.Length..];
        }
        return b << 16 | a;
    }
}
