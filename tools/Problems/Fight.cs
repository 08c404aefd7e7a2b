namespace Mochuan.Problems;

/// <summary>A fight over one chain, walled off from the rest of the board.</summary>
/// <param name="Area">Where stones may be played and taken.</param>
/// <param name="Core">The part of the area that makes the problem what it is; the rest only decides how the wall stands.</param>
/// <param name="Target">A stone of the chain that the attacker must capture.</param>
/// <param name="Rival">In a capturing race, a stone of the attacker's chain that must not be captured first.</param>
/// <param name="AttackerGround">The open board behind the attacker's wall: his chains that reach it are safe.</param>
sealed record Fight(Position Start, Points Area, Points Core, Points Target, Points Rival, Points AttackerGround, Points DefenderGround)
{
    /// <summary>What is more cluttered looks made up.</summary>
    public const int MostClutter = 16;

    public bool IsRace => Rival != 0;

    public bool IsInCorner => Core.Meets(Grid.At(0, 0));

    /// <summary>Stones of the walls whose chains reach no open board: who fills their liberties takes them.</summary>
    public Points WeakWalls => (WeakChains(Start.Attacker, AttackerGround) | WeakChains(Start.Defender, DefenderGround)) & ~Area;

    static Points WeakChains(Points stones, Points ground) => stones.Chains().Where(chain => !chain.Beside().Meets(ground)).Union();

    public Points Liberties(Position position, Points chain) =>
        chain.Beside() & position.Empty & (Area | (chain.Meets(position.Attacker) ? AttackerGround : DefenderGround));

    /// <summary>Whether every chain has a liberty and the defender has none behind the attacker's wall.</summary>
    public bool IsSound => Start.Attacker.Chains().Concat(Start.Defender.Chains()).All(chain => Liberties(Start, chain) != 0)
        && !Start.Defender.Chain(Target).Beside().Meets(Start.Empty & ~Area);

    /// <summary>The empty points that a solver has to think about.</summary>
    public int Room => (Start.Empty & Area & (Core | Start.Defender.Beside() | Core.Beside())).Count();

    /// <summary>Lower is more like a game: few stones, few loose ones, no clumps, nothing already in atari.</summary>
    public int Clutter
    {
        get
        {
            var chains = Start.Attacker.Chains().Concat(Start.Defender.Chains()).ToList();
            var stones = Start.Attacker | Start.Defender;
            var clumps = stones.Each().Select(Grid.Place).Select(at => Grid.Box(at.X, at.Y, 2, 2))
                .Count(square => (square & Start.Attacker) == square || (square & Start.Defender) == square);
            return stones.Count() / 2 + chains.Count + 2 * clumps + 3 * chains.Count(chain => Liberties(Start, chain).Count() == 1);
        }
    }
}
