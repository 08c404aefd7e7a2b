namespace Mochuan.Practice.Engine;

/// <summary>The engine where it is installed. Where it is missing or gets stuck, our own player answers: no game waits for ever.</summary>
/// <param name="chance">Its own, since it is used on other threads.</param>
/// <param name="slips">The share of its moves that are poorer than they could be, so that beginners have a chance.</param>
public sealed class BestPlayer(EnginePool engines, Random chance, int level, double slips = 0) : IGoPlayer
{
    readonly SimplePlayer simple = new(chance);

    public bool HasStoodIn { get; private set; }

    public async Task<Choice> Choose(Match match, CancellationToken cancel = default)
    {
        var isSlip = chance.NextDouble() < slips;
        // The engine knows nothing of the capture game.
        if (match.IsCaptureGame)
            return await simple.Choose(match, isCareless: isSlip);

        var (line, seed) = (GameLine.Of(match), chance.Next());
        var choice = await engines.Run(Urgency.Game, engine => engine.Choose(line, level, seed), cancel);
        if (cancel.IsCancellationRequested)
            return Choice.Pass;
        HasStoodIn = choice is null;
        return choice is null || (isSlip && choice.IsStone && !match.EndsWithPass) ? await simple.Choose(match, cancel) : choice;
    }
}
