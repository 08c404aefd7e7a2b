using System.Diagnostics;

namespace Mochuan.Practice.Analysis;

/// <summary>Curves and candidates of games. The engine sees each position once, so a curve grows with its game and all screens agree.</summary>
/// <remarks>Called on the service's loop. Every answer is null where the engine is missing or fails.</remarks>
public sealed class Analyst(EnginePool engines, EvaluationStore store)
{
    const int QuickLevel = 1, DeepLevel = 10, MovesFollowed = 4;

    /// <summary>Few enough that more urgent work soon gets an engine.</summary>
    const int PositionsAtATime = 6;

    /// <summary>Clients wait six seconds.</summary>
    static readonly TimeSpan Deadline = TimeSpan.FromSeconds(4);

    /// <summary>What the engine finds out is stored; what it was looking at is asked for again.</summary>
    readonly Dictionary<long, Task> underWay = [];

    /// <summary>The curve, if the engine has seen all of the game already.</summary>
    public Curve? KnownCurve(GameLine game)
    {
        var keys = game.PositionKeys();
        var known = store.Find(keys, isDeep: false);
        return keys.All(known.ContainsKey) && Last(WithBestMove(game, known[keys[^1]])) is { } next
            ? new Curve(game, [.. keys.Select(key => known[key])], next.BlackLead)
            : null;
    }

    /// <summary>Takes a tenth of a second for each new position on 19 lines, spread over the free engines.</summary>
    public async Task<Curve?> CurveOf(GameLine game, Urgency urgency = Urgency.Background)
    {
        await LookAt(game, urgency);
        if (Last(game) is not { } last)
            return null;
        await LookAt(WithBestMove(game, last), urgency);
        return KnownCurve(game);
    }

    /// <summary>The best moves of a game after so many of its moves, each with a line, and with the figures of its curve.</summary>
    public async Task<IReadOnlyList<Candidate>?> CandidatesOf(Curve curve, int moves, Urgency urgency = Urgency.Asked) =>
        await Study(curve.Game.After(moves), urgency) is { } study ? curve.Candidates(moves, study) : null;

    /// <summary>The candidates of all positions without asking the engine: with lines where a position has been studied.</summary>
    public List<IReadOnlyList<Candidate>> KnownCandidates(Curve curve)
    {
        var keys = curve.Game.PositionKeys();
        var studies = store.Find(keys, isDeep: true);
        return [.. keys.Select((key, moves) => studies.TryGetValue(key, out var study) ? curve.Candidates(moves, study) : curve.Candidates(moves))];
    }

    /// <summary>How a single position stands, and its best moves.</summary>
    public async Task<(Standing Standing, IReadOnlyList<Candidate> Candidates)?> Advise(GameLine position)
    {
        if (await Study(position, Urgency.Asked) is not { } study)
            return null;
        var standing = Standing.Of(study.BlackLead, position.Size, position.Moves.Count);
        return (standing, [.. study.Proposals.Take(Candidate.Most).Select(proposal => standing.After(proposal, position.Size, position.Moves.Count))]);
    }

    /// <summary>A long look at one position: up to ten moves, the first three with lines, and a lead that favours neither side.</summary>
    public async Task<Evaluation?> Study(GameLine position, Urgency urgency)
    {
        var key = position.PositionKeys()[^1];
        if (store.Find(key, isDeep: true) is { } known)
            return known;
        var waited = urgency == Urgency.Background ? new Stopwatch() : Stopwatch.StartNew();
        var study = await engines.Run(urgency, engine => Study(engine, position, () => waited.Elapsed < Deadline));
        if (study is not null)
            store.Add([(key, study)], isDeep: true);
        return study;
    }

    static async Task<Evaluation> Study(GnuGo engine, GameLine position, Func<bool> hasTime)
    {
        await engine.SetUp(position);
        var root = await engine.Evaluate(position.ToMove, DeepLevel);
        var proposals = root.Proposals.ToArray();
        var leadAfterBest = root.BlackLead;
        foreach (var (rank, proposal) in root.Proposals.Take(Candidate.Most).Index())
        {
            List<Move> line = [.. proposal.Line];
            var played = 0;
            // The first answer to the best move is needed for the lead, whatever the time.
            while (played < line.Count && played < MovesFollowed && (rank + played == 0 || hasTime()))
            {
                await engine.Play(line[played++]);
                var next = await engine.Evaluate(ChessUtil.GetOpponentStone(line[^1].Side), QuickLevel);
                if (rank == 0 && played == 1)
                    leadAfterBest = next.BlackLead;
                line.AddRange(next.Proposals.Take(1).Select(answer => answer.Line[0]));
            }
            await engine.TakeBack(played);
            proposals[rank] = proposal with { Line = line };
        }
        return new Evaluation((root.BlackLead + leadAfterBest) / 2, proposals);
    }

    Evaluation? Last(GameLine game) => store.Find(game.PositionKeys()[^1], isDeep: false);

    static GameLine WithBestMove(GameLine game, Evaluation last) => last.Proposals is [var best, ..] ? game.With(best.Line[0]) : game;

    /// <summary>Takes a quick look at the positions that are neither known nor under way, and waits for all.</summary>
    Task LookAt(GameLine game, Urgency urgency)
    {
        var keys = game.PositionKeys();
        var known = store.Find(keys, isDeep: false);
        var missing = Enumerable.Range(0, keys.Length).Where(moves => !underWay.ContainsKey(keys[moves]) && !known.ContainsKey(keys[moves]));
        foreach (var batch in missing.Chunk(PositionsAtATime).ToList())
        {
            var work = LookAt(game, batch, [.. batch.Select(moves => keys[moves])], urgency);
            foreach (var moves in batch.Where(_ => !work.IsCompleted))
                underWay[keys[moves]] = work;
        }
        return Task.WhenAll(keys.Select(underWay.GetValueOrDefault).OfType<Task>().Distinct());
    }

    async Task LookAt(GameLine game, int[] positions, long[] keys, Urgency urgency)
    {
        var found = await engines.Run(urgency, engine => Evaluate(engine, game, positions));
        foreach (var key in keys)
            underWay.Remove(key);
        store.Add(keys.Zip(found ?? []), isDeep: false);
    }

    static async Task<List<Evaluation>> Evaluate(GnuGo engine, GameLine game, int[] positions)
    {
        List<Evaluation> found = [];
        var played = positions[0];
        await engine.SetUp(game.After(played));
        foreach (var moves in positions)
        {
            while (played < moves)
                await engine.Play(game.Moves[played++]);
            var evaluation = await engine.Evaluate(game.After(moves).ToMove, QuickLevel);
            found.Add(evaluation with { Proposals = [.. evaluation.Proposals.Take(Candidate.Most)] });
        }
        return found;
    }
}
