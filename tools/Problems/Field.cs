using System.Numerics;

namespace Mochuan.Problems;

/// <summary>
/// The area of a fight as the search sees it: a bit a point, in 64 bits. Of the walls and the open board around it only
/// the points are known that reach them.
/// </summary>
sealed class Field
{
    readonly Points reach;
    readonly int left, stride;
    readonly ulong area, attackerSafe, defenderSafe, outer, open;

    public Field(Fight fight)
    {
        reach = fight.Area | fight.WeakWalls;
        var columns = reach.Each().Select(point => point.Place().X).ToList();
        (left, stride) = (columns.Min(), columns.Max() - columns.Min() + 2);
        area = Pack(reach);
        attackerSafe = Pack((fight.AttackerGround | fight.Start.Attacker & ~reach).Beside());
        defenderSafe = Pack((fight.DefenderGround | fight.Start.Defender & ~reach).Beside());
        open = Pack((fight.AttackerGround | fight.DefenderGround).Beside());
        outer = Pack((Grid.All & ~reach & ~fight.Start.Defender).Beside());
    }

    /// <summary>The points of a set that lie in the area.</summary>
    public ulong Pack(Points set)
    {
        var bits = 0UL;
        foreach (var (x, y) in (set & reach).Each().Select(Grid.Place))
            bits |= 1UL << (y * stride + x - left);
        return bits;
    }

    public Points Unpack(ulong point)
    {
        var (y, x) = Math.DivRem(BitOperations.TrailingZeroCount(point), stride);
        return Grid.At(x + left, y);
    }

    public ulong Empty(Stones stones) => area & ~(stones.Attacker | stones.Defender);

    public ulong Beside(ulong set) => (set << 1 | set >> 1 | set << stride | set >> stride) & area & ~set;

    public ulong Chain(ulong set, ulong seed)
    {
        for (ulong more; (more = Beside(seed) & set) != 0;)
            seed |= more;
        return seed;
    }

    /// <summary>Whether a chain reaches its own wall or open board, and can't be captured.</summary>
    public bool IsSafe(ulong chain, bool attacker) => (chain & (attacker ? attackerSafe : defenderSafe)) != 0;

    /// <summary>False for a suicide.</summary>
    public bool Play(Stones stones, ulong point, bool attacker, out Play play)
    {
        ulong own = (attacker ? stones.Attacker : stones.Defender) | point, other = attacker ? stones.Defender : stones.Attacker, taken = 0;
        var free = area & ~own & ~other;
        for (var touched = Beside(point) & other; touched != 0;)
        {
            var neighbour = Chain(other, touched & (~touched + 1));
            touched &= ~neighbour;
            if ((Beside(neighbour) & free) == 0 && !IsSafe(neighbour, !attacker))
                taken |= neighbour;
        }
        other &= ~taken;
        free |= taken;
        var chain = Chain(own, point);
        var liberties = BitOperations.PopCount(Beside(chain) & free);
        var isSafe = IsSafe(chain, attacker);
        play = new(
            point, attacker ? new(own, other) : new(other, own), taken, liberties + (isSafe ? 2 : 0),
            Ko: chain == point && liberties == 1 && !isSafe && BitOperations.IsPow2(taken) ? taken : 0,
            Promise: 2 * (BitOperations.PopCount(taken) + BitOperations.PopCount(Beside(point) & free | point & open)) + (isSafe ? 3 : Math.Min(liberties, 3)));
        return liberties > 0 || isSafe;
    }

    /// <summary>The legal moves, the likeliest first.</summary>
    public List<Play> Moves(Stones stones, bool attacker)
    {
        var moves = new List<Play>();
        for (var free = Empty(stones); free != 0; free &= free - 1)
            if (Play(stones, free & (~free + 1), attacker, out var play))
                moves.Insert(moves.FindLastIndex(other => other.Promise >= play.Promise) + 1, play);
        return moves;
    }

    /// <summary>Whether a stone of the defender leaves a chain beside it with a single liberty.</summary>
    public bool GivesAtari(Play play)
    {
        for (var touched = Beside(play.Point) & play.After.Attacker; touched != 0; touched &= touched - 1)
        {
            var chain = Chain(play.After.Attacker, touched & (~touched + 1));
            if (!IsSafe(chain, attacker: true) && BitOperations.IsPow2(Beside(chain) & Empty(play.After)))
                return true;
        }
        return false;
    }

    /// <summary>Benson's test: the target cannot be captured even if its owner never answers.</summary>
    public bool IsAlive(Stones stones, ulong target)
    {
        if (IsSafe(Chain(stones.Defender, target), attacker: false))
            return true;
        Span<ulong> eyes = stackalloc ulong[32], chains = stackalloc ulong[32];
        int eyeCount = 0, chainCount = 0;
        for (var rest = area & ~stones.Defender; rest != 0;)
        {
            var region = Chain(area & ~stones.Defender, rest & (~rest + 1));
            rest &= ~region;
            if ((region & outer) == 0)
                eyes[eyeCount++] = region;
        }
        if (eyeCount < 2)
            return false;
        for (var rest = stones.Defender; rest != 0; chainCount++)
            rest &= ~(chains[chainCount] = Chain(stones.Defender, rest & (~rest + 1)));
        var free = Empty(stones);
        for (var i = 0; i < chainCount; i++)
        {
            var beside = Beside(chains[i]);
            var vital = 0;
            for (var j = 0; j < eyeCount; j++)
                if ((eyes[j] & free & ~beside) == 0)
                    vital++;
            if (vital >= 2)
                continue;
            if ((chains[i] & target) != 0)
                return false;
            for (var j = eyeCount - 1; j >= 0; j--)
                if ((eyes[j] & beside) != 0)
                    eyes[j] = eyes[--eyeCount];
            chains[i] = chains[--chainCount];
            i = -1;
        }
        return true;
    }
}
