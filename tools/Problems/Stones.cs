namespace Mochuan.Problems;

/// <summary>The stones in a field.</summary>
readonly record struct Stones(ulong Attacker, ulong Defender)
{
    /// <summary>The search looks up little else, so this is quicker than what records come with.</summary>
    public override int GetHashCode() => (int)((Attacker * 0x9E3779B97F4A7C15 ^ Defender * 0xC2B2AE3D27D4EB4F) >> 32);
}
