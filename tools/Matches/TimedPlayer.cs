using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Engine.Search;
using Mochuan.Practice.Game;

namespace Mochuan.Matches;

/// <summary>The engine at its best, with some time for each move.</summary>
sealed class TimedPlayer(int lines, TimeSpan time, int threads, int mostVisits) : IGoPlayer
{
    readonly NetReader[] readers = [.. Enumerable.Range(0, threads).Select(_ => new NetReader(GoNet.Trained, lines, most: 2))];
    GameTree? tree;

    public int Moves { get; private set; }

    public long Visits { get; private set; }

    public async Task<Choice> Choose(Match match, CancellationToken cancel = default)
    {
        var evaluation = await Evaluate(GameLine.Of(match));
        return evaluation.Candidates is [{ Move: var best }, ..] && !best.IsPass ? new Choice(best.X, best.Y) : Choice.Pass;
    }

    public async Task<Evaluation> Evaluate(GameLine line)
    {
        tree ??= new GameTree(line);
        tree.MoveTo(line);
        using var timeUp = new CancellationTokenSource(time);
        await Task.WhenAll(readers.Select(reader => Task.Factory.StartNew(() => tree.Grow(reader, mostVisits, timeUp.Token), TaskCreationOptions.LongRunning)));
        Moves++;
        Visits += tree.Visits;
        return tree.Evaluate();
    }
}
