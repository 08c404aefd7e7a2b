namespace Mochuan.Problems;

/// <summary>Makes random fights, in the shapes that games leave in corners and on sides.</summary>
sealed class Shapes
{
    /// <summary>From this seed on the eye spaces are larger and less regular, which makes the harder problems.</summary>
    const int FirstLarge = 1_000_000;

    readonly Random random;
    readonly bool isLarge;

    public Shapes(int seed) => (random, isLarge) = (new(seed), seed >= FirstLarge);

    /// <summary>Null when the random stones could not stand on a board.</summary>
    public Fight? Next() => (random.Next(8) switch
    {
        < 3 when isLarge => Group(LargeSpace(Grid.At(5, 0), Grid.Box(3, 0, 5, 3))),
        _ when isLarge => Group(LargeSpace(Grid.At(0, 0), Grid.Box(0, 0, 6, 3))),
        < 3 => Race(),
        < 5 => Group(SideSpace()),
        _ => Group(CornerSpace()),
    }) is { IsSound: true } fight ? fight : null;

    bool Chance(int percent) => random.Next(100) < percent;

    Points Some(Points set, int count) => set.Each().OrderBy(_ => random.Next()).Take(count).Union();

    Points CornerSpace()
    {
        Points space = 0;
        for (int y = 0, width = random.Next(2, 6); y < 3 && width > 0; y++, width -= random.Next(4))
            space |= Grid.Box(0, y, width, 1);
        return space;
    }

    Points SideSpace()
    {
        int width = random.Next(3, 6), upper = random.Next(width + 1);
        return Grid.Box(4, 0, width, 1) | Grid.Box(4 + random.Next(width - upper + 1), 1, upper, 1);
    }

    Points LargeSpace(Points space, Points limits)
    {
        for (var size = random.Next(6, 11); space.Count() < size;)
            space |= Some(space.Beside() & limits, 1);
        return space;
    }

    /// <summary>A group around an eye space, with flaws in its outline and a few stones inside.</summary>
    Fight? Group(Points space)
    {
        Points defender = 0, attacker = 0, body = space;
        foreach (var point in space.Around().Each())
        {
            bool isBend = !point.Meets(space.Beside()), isOnEdge = point.Meets(Grid.FirstLine);
            if (isBend && Chance(50))
                continue;
            body |= point;
            if (Chance(isOnEdge ? 45 : isBend ? 80 : 90))
                defender |= point;
            else if (Chance(25))
                attacker |= point;
        }
        if (Chance(20))
            body |= Some(defender.Beside() & ~body & ~Grid.FirstLine, 1);
        attacker |= Some(space, random.GetItems([0, 0, 0, 1, 1, 1, 2, 2, 3], 1)[0]);
        defender |= Some(space & ~attacker, random.GetItems([0, 0, 0, 1, 1, 2], 1)[0]);

        var (wall, gaps) = OpenEnds(body.Around(), body);
        var chains = defender.Chains().OrderByDescending(Grid.Count).ToList();
        if (chains.Count is 0 or > 3 || chains[0].Count() < 3 || chains[0].Count() * 2 <= defender.Count())
            return null;
        var area = body | gaps;
        return new(new(attacker | wall, defender), area, space, chains[0].First(), 0, Grid.All & ~area & ~wall, 0);
    }

    /// <summary>Two chains that cut each other along the edge, each under the other side's wall.</summary>
    Fight? Race()
    {
        int depth = random.Next(2, 4), start = Chance(55) ? 0 : 3, near = random.Next(1, 4), far = random.Next(1, 4);
        Points inner = Grid.Box(start, 0, near, depth), outer = Grid.Box(start + near, 0, far, depth), body = inner | outer;
        var (walls, gaps) = OpenEnds(body.Around(), body);
        var innerHalf = Grid.Box(0, 0, start + near, 9);
        var (half, target, rival) = Chance(50)
            ? (innerHalf, Grid.At(start + near - 1, depth - 1), Grid.At(start + near, depth - 1))
            : (Grid.All & ~innerHalf, Grid.At(start + near, depth - 1), Grid.At(start + near - 1, depth - 1));
        Points defender = target, attacker = rival;
        foreach (var point in (body & ~target & ~rival).Each().Where(point => Chance(point.Meets(Grid.FirstLine) ? 28 : 75)))
            if (point.Meets(half) == Chance(88))
                defender |= point;
            else
                attacker |= point;
        if (defender.Chain(target).Count() < 2 || attacker.Chain(rival).Count() < 2 || (defender | attacker).Count() > 11)
            return null;
        var ground = Grid.All & ~body & ~gaps & ~walls;
        var position = new Position(attacker | walls & half, defender | walls & ~half);
        return position.Attacker.Chain(rival).Meets(walls) ? null : new(position, body | gaps, body, target, rival, ground & half, ground & ~half);
    }

    /// <summary>Walls seldom reach the edge: some ends turn outwards on the second line, and the two points below join the area.</summary>
    (Points Wall, Points Gaps) OpenEnds(Points wall, Points body)
    {
        Points gaps = 0;
        foreach (var end in (wall & Grid.FirstLine).Each())
        {
            var beyond = end.Beside() & Grid.FirstLine & ~body & ~wall;
            if (beyond == 0 || !Chance(65))
                continue;
            gaps |= end | beyond;
            wall = wall & ~end | beyond.Beside() & ~Grid.FirstLine;
        }
        return (wall, gaps);
    }
}
