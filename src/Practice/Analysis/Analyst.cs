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

    /// <summary>It looks again at so many times as many around each move that seems to change the chances by more than <see cref="Jump"/>.</summary>
    public const int LongerLook = 4;

    const double Jump = 0.1;

    /// <summary>So many positions before a jump and behind it. A longer look sees threats that a shorter one misses: side by side, they make a jump of their own.</summary>
    const int Around = 4;

    /// <summary>How many positions the engine looks at to judge one. Tests are content with fewer.</summary>
    public int Visits { get; set; } = UsualVisits;

    /// <summary>The curve, if the engine has judged all of the game already.</summary>
    public Curve? KnownCurve(GameLine game) => Known(game.PositionKeys()) is { } known ? new Curve(game, known) : null;

    /// <summary>The curve at first sight. Many of the mistakes that it shows are none.</summary>
    public async Task<Curve?> CurveOf(GameLine game, Urgency urgency = Urgency.Background)
    {
        var keys = game.PositionKeys();
        await Judge(game, Unknown(keys), keys, Visits, urgency);
        return KnownCurve(game);
    }

    /// <summary>The curve once the engine has looked longer wherever the chances jump. Meanwhile, the known curve becomes truer.</summary>
    public async Task<Curve?> SettledCurveOf(GameLine game, Urgency urgency = Urgency.Background)
    {
        await CurveOf(game, urgency);
        var (keys, last) = (game.PositionKeys(), Array.Empty<int>());
        while (Known(keys) is { } known && Doubtful(known, Visits) is { Length: > 0 } positions && !positions.SequenceEqual(last))
        {
            await Judge(game, positions, keys, LongerLook * Visits, urgency);
            // Where the engine has failed, they are the same again.
            last = positions;
        }
        return KnownCurve(game);
    }

    /// <summary>The positions around the jumps that are worth a longer look; none once the curve has settled.</summary>
    /// <param name="usual">How many looks each position has had at first.</param>
    public static int[] Doubtful(IReadOnlyList<Evaluation> known, int usual)
    {
        var standings = Swings.Without([.. known.Select(position => position.Standing)]);
        var jumps = Enumerable.Range(1, known.Count - 1).Where(moves => Math.Abs(standings[moves].BlackRate - standings[moves - 1].BlackRate) > Jump).ToList();
        return [.. Enumerable.Range(0, known.Count).Where(moves => known[moves].Looks < LongerLook * usual && jumps.Exists(IsNear(moves)))];

        static Predicate<int> IsNear(int moves) => jump => moves >= jump - Around && moves < jump + Around;
    }

    /// <summary>How a single position stands, and its best moves.</summary>
    public async Task<Evaluation?> Judge(GameLine position, Urgency urgency = Urgency.Asked)
    {
        var keys = position.PositionKeys();
        await Judge(position, [.. Unknown(keys).Where(moves => moves == keys.Length - 1)], keys, Visits, urgency);
        return store.Find(keys[^1]);
    }

    /// <summary>Null while some are not known.</summary>
    List<Evaluation>? Known(long[] keys)
    {
        var known = store.Find(keys);
        return keys.All(known.ContainsKey) ? [.. keys.Select(key => known[key])] : null;
    }

    int[] Unknown(long[] keys)
    {
        var known = store.Find(keys);
        return [.. Enumerable.Range(0, keys.Length).Where(moves => !known.ContainsKey(keys[moves]))];
    }

    /// <summary>Has those of the positions judged that are not under way, and waits for all.</summary>
    Task Judge(GameLine game, int[] positions, long[] keys, int looks, Urgency urgency)
    {
        foreach (var batch in positions.Where(moves => !underWay.ContainsKey(keys[moves])).Chunk(Math.Max(1, PositionsAtATime * Visits / looks)).ToList())
        {
            var work = JudgeBatch(game, batch, keys, looks, urgency);
            foreach (var moves in batch.Where(_ => !work.IsCompleted))
                underWay[keys[moves]] = work;
        }
        return Task.WhenAll(positions.Select(moves => underWay.GetValueOrDefault(keys[moves])).OfType<Task>().Distinct());
    }

    async Task JudgeBatch(GameLine game, int[] positions, long[] keys, int looks, Urgency urgency)
    {
        var found = await engines.Run(urgency, game.Size, (reader, stop) => Search(reader, game, positions, looks, stop));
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
            return tree.Evaluate() with { Looks = visits };
        })];
    }
}
