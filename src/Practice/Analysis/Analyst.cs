using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Engine.Search;

namespace Mochuan.Practice.Analysis;

/// <summary>Curves and candidates of games. The engine judges each position once, so a curve grows with its game and all screens agree.</summary>
/// <remarks>Called on the service's loop. Every answer is null where the engine fails.</remarks>
public sealed class Analyst(EnginePool engines, EvaluationStore store)
{
    /// <summary>Neighbours share much of the search, but more urgent work has to wait for them.</summary>
    public const int PositionsAtATime = 6;

    /// <summary>What the engine finds out is stored; what it was looking at is asked for again.</summary>
    readonly Dictionary<long, Task> underWay = [];

    public const int UsualVisits = 100;

    /// <summary>How many positions the engine looks at to judge one. Tests are content with fewer.</summary>
    public int Visits { get; set; } = UsualVisits;

    /// <summary>The curve, if the engine has judged all of the game already.</summary>
    public Curve? KnownCurve(GameLine game)
    {
        var keys = game.PositionKeys();
        var known = store.Find(keys);
        return keys.All(known.ContainsKey) ? new Curve(game, [.. keys.Select(key => known[key])]) : null;
    }

    public async Task<Curve?> CurveOf(GameLine game, Urgency urgency = Urgency.Background)
    {
        var keys = game.PositionKeys();
        await Judge(game, [.. Enumerable.Range(0, keys.Length)], keys, urgency);
        return KnownCurve(game);
    }

    /// <summary>How a single position stands, and its best moves.</summary>
    public async Task<Evaluation?> Judge(GameLine position, Urgency urgency = Urgency.Asked)
    {
        var keys = position.PositionKeys();
        await Judge(position, [keys.Length - 1], keys, urgency);
        return store.Find(keys[^1]);
    }

    /// <summary>Has those of the positions judged that are neither known nor under way, and waits for all.</summary>
    Task Judge(GameLine game, int[] positions, long[] keys, Urgency urgency)
    {
        var known = store.Find(keys);
        var missing = positions.Where(moves => !underWay.ContainsKey(keys[moves]) && !known.ContainsKey(keys[moves]));
        foreach (var batch in missing.Chunk(PositionsAtATime).ToList())
        {
            var work = JudgeBatch(game, batch, keys, urgency);
            foreach (var moves in batch.Where(_ => !work.IsCompleted))
                underWay[keys[moves]] = work;
        }
        return Task.WhenAll(positions.Select(moves => underWay.GetValueOrDefault(keys[moves])).OfType<Task>().Distinct());
    }

    async Task JudgeBatch(GameLine game, int[] positions, long[] keys, Urgency urgency)
    {
        var found = await engines.Run(urgency, game.Size, (reader, stop) => Search(reader, game, positions, Visits, stop));
        foreach (var moves in positions)
            underWay.Remove(keys[moves]);
        store.Add(positions.Select(moves => keys[moves]).Zip(found ?? []));
    }

    /// <param name="positions">How many moves led to each; they follow each other.</param>
    public static List<Evaluation> Search(NetReader reader, GameLine game, int[] positions, int visits, CancellationToken stop = default)
    {
        var tree = new GameTree(game.After(positions[0]));
        return [.. positions.Select(moves =>
        {
            tree.MoveTo(game.After(moves));
            tree.Grow(reader, visits, stop);
            stop.ThrowIfCancellationRequested();
            return tree.Evaluate();
        })];
    }
}
