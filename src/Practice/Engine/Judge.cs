namespace Mochuan.Practice.Engine;

/// <summary>Says who owns what: by the engine, or by our own rough judge where that is missing or stuck.</summary>
public sealed class Judge(EnginePool engines)
{
    readonly PositionCache<Judgement> known = new(capacity: 200);

    /// <param name="position">The stones on a grid of 19 by 19.</param>
    /// <param name="isOver">Both players have passed: it is worth a longer look at what is dead.</param>
    public async Task<Judgement> Of(string position, int boardSize, bool isOver = false, Urgency urgency = Urgency.Game)
    {
        // Clients wait six seconds for the judgement of a running game.
        var limit = isOver ? engines.TimeLimit : engines.TimeLimit / 4;
        var judgement = await known
            .Get($"{boardSize} {isOver} {position}", () => engines.Run(urgency, engine => engine.Judge(position, boardSize, isOver), limit: limit))
            .ConfigureAwait(false);
        return judgement ?? await Task.Run(() => SimpleJudge.Judge(position, boardSize) with { IsByStandIn = true }).ConfigureAwait(false);
    }
}
