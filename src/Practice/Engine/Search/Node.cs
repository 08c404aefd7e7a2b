using Mochuan.Practice.Engine.Net;

namespace Mochuan.Practice.Engine.Search;

/// <summary>A position in a tree: the moves that the net thinks likely there, and what was found behind them. The tree's lock guards it.</summary>
sealed class Node(byte toMove)
{
    /// <summary>Less likely moves are not looked at.</summary>
    const float LeastChance = 0.0005f;

    /// <summary>How much likely moves are preferred to good ones. It grows with the logarithm of the visits.</summary>
    const double Curiosity = 0.6, Growth = 0.25, GrowthBegins = 500;

    /// <summary>How much worse a move is taken to be that was never tried, once the likeliest have been.</summary>
    const double Doubt = 0.2;

    /// <summary>What a single look leaves uncertain of a move's worth. With more of them it shrinks.</summary>
    const double Caution = 0.25;

    /// <summary>A move has hardly been looked at that has a smaller share of the visits of the one with most.</summary>
    const double LeastShare = 0.2;

    static readonly (int X, int Y)[] Diagonals = [(-1, -1), (1, -1), (-1, 1), (1, 1)];

    short[] moves = [];
    float[] chances = [];
    Node?[] next = [];

    /// <summary>So many of the moves have been tried: mostly the likeliest.</summary>
    int tried;
    float triedChance;

    /// <summary>Searches that are on their way below. They count as lost until they are back, so that the next one goes elsewhere.</summary>
    int underWay;

    Worth sum;

    public byte ToMove => toMove;

    public int Visits { get; private set; }

    /// <summary>The mean of all that was found from here on.</summary>
    public Worth Worth => sum / Visits;

    public bool IsExpanded => moves.Length > 0;

    /// <summary>The game is over here, with this result.</summary>
    public Worth? Result { get; set; }

    /// <summary>The moves that have been tried, the best first. One that was looked at less must seem better, and one hardly looked at never comes before others.</summary>
    public IReadOnlyList<(int Move, Node Node)> Tried(double usualLead)
    {
        var seen = moves.Take(tried).Select((move, index) => ((int)move, Node: next[index]!)).Where(each => each.Node.Visits > 0).ToList();
        var enough = LeastShare * seen.Select(each => each.Node.Visits).DefaultIfEmpty().Max();
        return
        [
            .. seen.OrderByDescending(each => each.Node.Visits >= enough)
                .ThenByDescending(each => each.Node.Worth.For(toMove, usualLead) - Caution / Math.Sqrt(each.Node.Visits)),
        ];
    }

    public Node? After(int move) => Array.IndexOf(moves, (short)move) is >= 0 and var index ? next[index] : null;

    /// <summary>Enters the moves that may be played, the likeliest first.</summary>
    public void Expand(Position position, NetAnswer answer)
    {
        var possible = Enumerable.Range(0, position.Pass + 1).Where(move => position.Allows(move) && !IsOwnEye(position, move)).ToArray();
        var greatest = possible.Max(move => answer.Moves[move]);
        var likely = Array.ConvertAll(possible, move => MathF.Exp(answer.Moves[move] - greatest));
        Array.Sort(likely, possible);
        var sum = likely.Sum();
        var count = Math.Max(1, likely.Count(chance => chance >= LeastChance * sum));
        moves = [.. possible.Reverse().Take(count).Select(move => (short)move)];
        chances = [.. likely.Reverse().Take(count).Select(chance => chance / sum)];
        next = new Node?[count];
    }

    /// <summary>One point, surrounded by stones that need no connection there.</summary>
    static bool IsOwnEye(Position position, int move)
    {
        if (move == position.Pass)
            return false;
        var (stones, size) = (position.Stones, position.Size);
        foreach (var next in stones.Around(move))
            if (next < stones.Area && stones[next] != position.ToMove)
                return false;
        var (y, x) = Math.DivRem(move, size);
        var (beyond, others) = (0, 0);
        foreach (var (stepX, stepY) in Diagonals)
            if ((uint)(x + stepX) >= size || (uint)(y + stepY) >= size)
                beyond = 1;
            else if (stones[(y + stepY) * size + x + stepX] == Stones.Other(position.ToMove))
                others++;
        return others + beyond < 2;
    }

    /// <summary>Sets out to the most promising move.</summary>
    public (int Move, Node Node) Descend(double usualLead)
    {
        var total = Math.Max(1, Visits + underWay);
        var curiosity = (Curiosity + Growth * Math.Log((total + GrowthBegins) / GrowthBegins)) * Math.Sqrt(total);
        var (best, bestPromise) = (0, double.MinValue);
        for (var i = 0; i < tried; i++)
        {
            var node = next[i]!;
            var visits = node.Visits + node.underWay;
            var promise = (node.Visits == 0 ? 0 : node.Worth.For(toMove, usualLead) * node.Visits / visits) + curiosity * chances[i] / (1 + visits);
            if (promise > bestPromise)
                (best, bestPromise) = (i, promise);
        }
        return SetOutTo(tried < moves.Length && Worth.For(toMove, usualLead) - Doubt * Math.Sqrt(triedChance) + curiosity * chances[tried] > bestPromise ? tried : best);
    }

    /// <summary>Sets out to a move, however unlikely the net thinks it.</summary>
    public (int Move, Node Node) SetOut(int move)
    {
        var index = Array.IndexOf(moves, (short)move);
        if (index < 0)
            (index, moves, chances, next) = (moves.Length, [.. moves, (short)move], [.. chances, 0], [.. next, null]);
        // What was tried stands before the rest.
        for (; index > tried; index--)
            (moves[index], moves[index - 1], chances[index], chances[index - 1]) = (moves[index - 1], moves[index], chances[index - 1], chances[index]);
        return SetOutTo(index);
    }

    (int Move, Node Node) SetOutTo(int index)
    {
        if (index == tried)
            triedChance += chances[tried++];
        var node = next[index] ??= new Node(Stones.Other(toMove));
        node.underWay++;
        return (moves[index], node);
    }

    public void Add(Worth found)
    {
        Visits++;
        sum += found;
    }

    /// <summary>A search that had set out to here is back.</summary>
    public void Return() => underWay--;
}
