using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Engine.Search;
using Mochuan.Practice.Game;

namespace Mochuan.Matches;

/// <summary>The engine at its best, on one thread, with some time for each move.</summary>
/// <param name="chance">Draws the first moves, so that no two games are the same; null against somebody who does so.</param>
sealed class TimedPlayer(GoNet net, int lines, TimeSpan time, int mostVisits, Random? chance = null) : IGoPlayer
{
    readonly NetReader reader = new(net, lines, most: 2);
    GameTree? tree;

    public int Moves { get; private set; }

    public long Visits { get; private set; }

    public async Task<Choice> Choose(Match match, CancellationToken cancel = default)
    {
        var evaluation = await Evaluate(GameLine.Of(match));
        if (evaluation.Candidates is not [{ Move: var best }, ..])
            return Choice.Pass;
        if (chance is not null && match.Moves.Count < lines)
            best = evaluation.Candidates.MaxBy(candidate => Math.Pow(chance.NextDouble(), 1.0 / candidate.Visits))!.Move;
        return new Choice(best.X, best.Y);
    }

    public async Task<Evaluation> Evaluate(GameLine line)
    {
        tree ??= new GameTree(line);
        tree.MoveTo(line);
        using var timeUp = new CancellationTokenSource(time);
        await Task.Factory.StartNew(() => tree.Grow(reader, mostVisits, timeUp.Token), TaskCreationOptions.LongRunning);
        Moves++;
        Visits += tree.Visits;
        return tree.Evaluate();
    }
}
