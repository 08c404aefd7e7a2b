using Mochuan.Practice.Engine.Search;

namespace Mochuan.Practice.Engine;

/// <summary>Says who owns what.</summary>
public sealed class Judge(EnginePool engines)
{
    readonly PositionCache<Judgement> known = new(capacity: 200);

    /// <param name="position">The stones on a grid of 19 by 19.</param>
    /// <param name="isOver">Both players have passed: it is worth a longer look at what is dead.</param>
    /// <param name="toMove">Whose turn it is, if that is known: an estimate then agrees with the game's curve.</param>
    public async Task<Judgement> Of(string position, int boardSize, bool isOver = false, Urgency urgency = Urgency.Game, StoneColor toMove = StoneColor.SC_NONE)
    {
        var judgement = await known
            .Get($"{boardSize} {isOver} {toMove} {position}", () => engines.Run(urgency, boardSize, (reader, _) => Territory.Judge(reader, position, boardSize, isOver, toMove)))
            .ConfigureAwait(false);
        // An estimate of what could be counted says what the count will say.
        if (!isOver && judgement is { IsSettled: true })
            return await Of(position, boardSize, isOver: true, urgency).ConfigureAwait(false);
        return judgement ?? Judgement.Of(position, position, boardSize) with { IsGuess = true };
    }
}
