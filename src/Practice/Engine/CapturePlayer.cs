using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Engine.Search;

namespace Mochuan.Practice.Engine;

/// <summary>Plays the capture game: takes what can be taken, saves what can be saved, and stays out of its own eyes.</summary>
/// <param name="slips">The share of moves at which it overlooks all that.</param>
public sealed class CapturePlayer(Random chance, double slips = 0) : IGoPlayer
{
    public Task<Choice> Choose(Match match, CancellationToken cancel = default)
    {
        var isCareless = chance.NextDouble() < slips;
        var (stones, own) = (Boards.StonesOf(match.Position(), match.Size), Boards.Colour(match.ToMove));
        var (best, bestWorth) = (Choice.Pass, 0.0);
        for (var point = 0; point < stones.Area; point++)
        {
            var (y, x) = Math.DivRem(point, match.Size);
            if (!match.CanPlay(x, y) || Urgency(stones, point, own) is not { } urgency)
                continue;
            var fromEdge = Math.Min(Math.Min(x, y), match.Size - 1 - Math.Max(x, y));
            var worth = (isCareless ? 0 : urgency) + fromEdge switch { 0 => 0, 1 => 1, 2 or 3 => 3, _ => 2 } + chance.NextDouble();
            if (worth > bestWorth)
                (best, bestWorth) = (new Choice(x, y), worth);
        }
        return Task.FromResult(best);
    }

    /// <summary>What a stone here attacks and saves; nothing where it would fill an eye or be taken at once.</summary>
    static int? Urgency(Stones stones, int point, byte own)
    {
        var (chains, hasRoom) = (new List<(bool IsOwn, int Liberties)>(), false);
        foreach (var next in stones.Around(point))
            if (next < stones.Area && stones[next] == Stones.Empty)
                hasRoom = true;
            else if (next < stones.Area)
                chains.Add((stones[next] == own, stones.Look(next, enough: 3)));
        if (!hasRoom && chains.TrueForAll(chain => chain is (true, > 1)))
            return null;
        stones[point] = own;
        var isSafe = stones.Look(point, enough: 2) > 1;
        stones[point] = Stones.Empty;
        if (!isSafe && !chains.Contains((false, 1)))
            return null;
        return chains.Sum(chain => chain switch
        {
            (false, 1) => 20,
            (true, 1) when isSafe => 15,
            (false, 2) => 5,
            (false, _) => 1,
            _ => 0,
        });
    }
}
