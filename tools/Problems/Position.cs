namespace Mochuan.Problems;

/// <summary>The stones of the side that wants to capture and of the side that wants to live.</summary>
readonly record struct Position(Points Attacker, Points Defender)
{
    public Points Empty => Grid.All & ~(Attacker | Defender);

    public Points Of(bool attacker) => attacker ? Attacker : Defender;
}
