namespace Mochuan.Problems;

/// <summary>A fight over one chain, walled off from the rest of the board.</summary>
/// <param name="Area">Where stones may be played and taken.</param>
/// <param name="Core">The part of the area that makes the problem what it is; the rest only decides how the wall stands.</param>
/// <param name="Target">A stone of the chain that the attacker must capture.</param>
/// <param name="Rival">In a capturing race, a stone of the attacker's chain that must not be captured first.</param>
/// <param name="AttackerGround">The open board behind the attacker's wall: his chains that reach it are safe.</param>
sealed record Fight(Position Start, Points Area, Points Core, Points Target, Points Rival, Points AttackerGround, Points DefenderGround)
{
    public bool IsRace => Rival != 0;

    public bool IsInCorner => Core.Meets(Grid.At(0, 0));

    public Points Liberties(Position position, Points chain) =>
        chain.Beside() & position.Empty & (Area | (chain.Meets(position.Attacker) ? AttackerGround : DefenderGround));

    /// <summary>Null for a suicide.</summary>
    public Move? Play(Position position, Points point, bool attacker)
    {
        Points own = position.Of(attacker) | point, other = position.Of(!attacker), taken = 0;
        Position Now() => attacker ? new(own, other & ~taken) : new(other & ~taken, own);
        for (var touched = point.Beside() & other; touched != 0;)
        {
            var neighbour = other.Chain(touched.First());
            touched &= ~neighbour;
            if (Liberties(Now(), neighbour) == 0)
                taken |= neighbour;
        }
        var chain = own.Chain(point);
        var liberties = Liberties(Now(), chain).Count();
        return liberties == 0 ? null : new(point, Now(), taken, liberties, IsKo: chain == point && liberties == 1 && taken.Count() == 1);
    }

    /// <summary>The legal moves, the likeliest first.</summary>
    public List<Move> Moves(Position position, bool attacker)
    {
        var moves = new List<Move>();
        for (var free = Area & position.Empty; free != 0; free &= free - 1)
            if (Play(position, free.First(), attacker) is { } move)
                moves.Insert(moves.FindLastIndex(other => other.Promise >= move.Promise) + 1, move);
        return moves;
    }

    /// <summary>Whether every chain has a liberty and the defender has none behind the attacker's wall.</summary>
    public bool IsSound => Start.Attacker.Chains().Concat(Start.Defender.Chains()).All(chain => Liberties(Start, chain) != 0)
        && !Start.Defender.Chain(Target).Beside().Meets(Start.Empty & ~Area);

    /// <summary>Benson's test: the target cannot be captured even if its owner never answers.</summary>
    public bool IsAlive(Position position)
    {
        if (position.Defender.Chain(Target).Beside().Meets(DefenderGround))
            return true;
        var eyes = new List<Points>();
        for (var rest = Area & ~position.Defender; rest != 0;)
        {
            var region = (Grid.All & ~position.Defender).Chain(rest.First());
            rest &= ~region;
            if (!region.Meets(~Area))
                eyes.Add(region);
        }
        if (eyes.Count < 2)
            return false;
        var chains = position.Defender.Chains().ToList();
        while (chains.Find(chain => eyes.Count(eye => !(eye & position.Empty).Meets(~chain.Beside())) < 2) is var weak && weak != 0)
        {
            chains.Remove(weak);
            eyes.RemoveAll(eye => eye.Meets(weak.Beside()));
        }
        return chains.Exists(chain => chain.Meets(Target));
    }
}
