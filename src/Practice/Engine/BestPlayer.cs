using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Engine.Search;

namespace Mochuan.Practice.Engine;

/// <summary>Plays with the engine, as well as its skill says, and the capture game, of which that knows nothing, by rules of thumb.</summary>
/// <param name="chance">Its own, since it is used on other threads.</param>
public sealed class BestPlayer(EnginePool engines, Random chance, Skill skill, Urgency urgency = Urgency.Game) : IGoPlayer
{
    const int Threads = 2;

    /// <summary>With better chances it never gives up.</summary>
    const double Hopeless = 0.02;

    /// <summary>Shares of the board: so much stays open to surprises till the end, and with so many stones played it is largely settled.</summary>
    const double LeastOpen = 0.1, LargelySettled = 0.4;

    /// <summary>What a handicap stone is worth, in points.</summary>
    const double HandicapStone = 13;

    /// <summary>Whims reach no move that is so much less likely than the likeliest: nobody would think of it.</summary>
    const double Plausible = 0.03;

    readonly CapturePlayer capturer = new(chance, skill.Slips);
    GameTree? tree;

    public async Task<Choice> Choose(Match match, CancellationToken cancel = default)
    {
        if (match.IsCaptureGame)
            return await capturer.Choose(match, cancel);
        var line = GameLine.Of(match);
        return skill.Whims > 0
            ? await engines.Run(urgency, line.Size, (reader, _) => ChooseAtOnce(reader, line, match.IsFlyCutter), cancel) ?? Choice.Pass
            : await Search(line, cancel);
    }

    async Task<Choice> Search(GameLine line, CancellationToken cancel)
    {
        var search = tree ?? new GameTree(line);
        tree = null;
        search.MoveTo(line);
        await Task.WhenAll(Enumerable.Range(0, Threads).Select(_ => engines.Run(urgency, line.Size, (reader, stop) =>
        {
            using var timeUp = CancellationTokenSource.CreateLinkedTokenSource(stop);
            timeUp.CancelAfter(TimeSpan.FromSeconds(skill.Seconds));
            search.Grow(reader, skill.Visits, timeUp.Token);
            return search;
        }, cancel)));
        if (cancel.IsCancellationRequested || search.Visits == 0)
            return Choice.Pass;
        tree = search;
        var (standing, candidates) = search.Evaluate();
        return candidates is [{ Move: var best }, ..]
            ? new Choice(best.X, best.Y, IsLost(standing.Rate(line.ToMove), standing.Lead(line.ToMove), line))
            : Choice.Pass;
    }

    /// <summary>Takes one of the moves that come to mind, without reading on.</summary>
    Choice ChooseAtOnce(NetReader reader, GameLine line, bool isFlyCutter)
    {
        var (position, answer) = (Boards.PositionOf(line), new NetAnswer(line.Size));
        reader.Read([position], [answer]);
        var isLost = IsLost(answer.Win, answer.Lead, line);
        var allowed = Enumerable.Range(0, position.Pass + 1).Where(position.Allows).ToArray();
        if (allowed.MaxBy(move => answer.Moves[move]) == position.Pass)
            // A knife may still turn the game.
            return isLost && !isFlyCutter ? Choice.Resign : Choice.Pass;

        if (line.Moves is [.., { IsPass: false }] && chance.NextDouble() < skill.Oversights)
        {
            var before = Boards.PositionOf(line.After(line.Moves.Count - 1));
            before.ToMove = position.ToMove;
            reader.Read([before], [answer]);
        }
        if (chance.NextDouble() < skill.Reflexes && allowed.Where(IsBesideLast).ToArray() is { Length: > 0 } beside)
            return ChoiceOf(beside[chance.Next(beside.Length)]);
        var best = allowed.Where(move => move != position.Pass).Max(move => answer.Moves[move]);
        var plausible = allowed.Where(move => move != position.Pass && Math.Exp(answer.Moves[move] - best) >= Plausible).ToArray();
        var weights = Array.ConvertAll(plausible, move => Math.Exp((answer.Moves[move] - best) / skill.Whims));
        var pick = chance.NextDouble() * weights.Sum();
        var index = 0;
        while (index < plausible.Length - 1 && (pick -= weights[index]) > 0)
            index++;
        return ChoiceOf(plausible[index]);

        Choice ChoiceOf(int point) => new(point % line.Size, point / line.Size, isLost);

        // Diagonally, too.
        bool IsBesideLast(int point) => position.Latest[0] is >= 0 and var last && last != position.Pass && point != position.Pass
            && Math.Abs(point % line.Size - last % line.Size) <= 1 && Math.Abs(point / line.Size - last / line.Size) <= 1;
    }

    /// <summary>Among players of this skill nobody comes back from so far behind. Whoever gives a handicap catches up with it little by little.</summary>
    bool IsLost(double rate, double lead, GameLine line)
    {
        var area = (double)line.Size * line.Size;
        // The fuller the board, the less can change.
        var open = Math.Max(LeastOpen, 1 - line.Moves.Count(move => !move.IsPass) / area);
        var given = HandicapStone * line.SetUp.Sum(stone => stone.Side == line.ToMove ? -1 : 1);
        return rate < Hopeless && open <= 1 - LargelySettled
            && lead < -skill.LostBehind * Math.Sqrt(open) * area / BoardSize.BS_CELLS_MAX - Math.Max(0, given) * open;
    }
}
