using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Engine.Search;
using Mochuan.Practice.Problems;

namespace Mochuan.Matches;

/// <summary>How many first moves of the life-and-death problems the engine finds, and how many GNU Go does. Both see a whole board and are not told what is asked.</summary>
static class FirstMoves
{
    /// <summary>The smallest board that holds all problems.</summary>
    const int Lines = 13;

    /// <summary>The points so near to a stone of the problem are left as they are. Moves elsewhere are no answers.</summary>
    const int Margin = 2;

    const int VisitsForKomi = 100, ProblemsAtATime = 20;

    public static async Task<string> Count(int visits)
    {
        var (ours, theirs) = (0, 0);
        await Cores.ForEach(ProblemLibrary.All.Chunk(ProblemsAtATime), async problems =>
        {
            using var opponent = GnuGo.Start() ?? throw new InvalidOperationException("GNU Go is not installed.");
            var reader = new NetReader(GoNet.TrainedFor(Lines), Lines, most: 2);
            foreach (var problem in problems)
            {
                var answer = OnSmallBoard(GameLine.Read(problem.Sgf)!);
                var (stones, right) = (answer.SetUp, answer.Moves[0]);
                var position = Settle(answer.After(0));
                var tree = new GameTree(position with { Komi = FairKomi(reader, position) });
                tree.Grow(reader, visits);
                if (IsRight(tree.Evaluate().Candidates.Select(candidate => new Choice(candidate.Move.X, candidate.Move.Y))))
                    Interlocked.Increment(ref ours);

                await opponent.SetUp(position);
                if (IsRight(await opponent.BestMoves(right.Side)))
                    Interlocked.Increment(ref theirs);

                bool IsRight(IEnumerable<Choice> best) => best.FirstOrDefault(move => IsNear(stones, move.X, move.Y)) == new Choice(right.X, right.Y);
            }
        });
        return $"{ProblemLibrary.All.Count} problems: the engine finds {ours} first moves with {visits} positions each, GNU Go {theirs}";
    }

    static bool IsNear(IEnumerable<Move> stones, int x, int y) => stones.Any(stone => Math.Abs(stone.X - x) <= Margin && Math.Abs(stone.Y - y) <= Margin);

    /// <summary>What stands in the right corner stays there, and what stands on the side comes to its middle.</summary>
    static GameLine OnSmallBoard(GameLine line)
    {
        var (left, right) = (line.SetUp.Min(stone => stone.X), line.SetUp.Max(stone => stone.X));
        var shift = right >= line.Size - 3 ? line.Size - Lines : (left + right - Lines) / 2;
        return line with { Size = Lines, SetUp = [.. line.SetUp.Select(Shift)], Moves = [.. line.Moves.Select(Shift)] };

        Move Shift(Move move) => move with { X = move.X - shift };
    }

    /// <summary>
    /// Fills the rest of the board with living stones, since an empty one would be worth more than the fight. They go with the nearest stones
    /// of the problem, whose walls are joined to them, but the lowest rows belong to whoever would else have much less.
    /// </summary>
    static GameLine Settle(GameLine line)
    {
        var rest = new Dictionary<(int X, int Y), StoneColor>();
        for (var y = 0; y < Lines; y++)
            for (var x = 0; x < Lines; x++)
                if (!IsNear(line.SetUp, x, y))
                    rest[(x, y)] = line.SetUp.MinBy(stone => (stone.X - x) * (stone.X - x) + (stone.Y - y) * (stone.Y - y)).Side;
        // Down to the filled part. On the edge, wall and fight may still have to meet.
        foreach (var wall in line.SetUp.Where(stone => stone.X < Lines - 1).GroupBy(stone => stone.X).Select(column => column.MaxBy(stone => stone.Y)))
            for (var y = wall.Y + 1; !rest.ContainsKey((wall.X, y)); y++)
                rest[(wall.X, y)] = wall.Side;
        for (var y = Lines - 1; rest.Values.Sum(side => side == StoneColor.SC_BLACK ? 1 : -1) is var lead && Math.Abs(lead) > Lines; y--)
            for (var x = 0; x < Lines; x++)
                rest[(x, y)] = lead > 0 ? StoneColor.SC_WHITE : StoneColor.SC_BLACK;
        return line with { SetUp = [.. line.SetUp, .. rest.Where(point => !IsEye(point.Key, point.Value)).Select(point => new Move(point.Key.X, point.Key.Y, point.Value))] };

        bool IsEye((int X, int Y) point, StoneColor side) => point is { X: var x, Y: var y } && x % 3 == 1 && y % 3 == 2
            && Array.TrueForAll([(x - 1, y), (x + 1, y), (x, y - 1), (x, y + 1)], next => rest.GetValueOrDefault(next, side) == side);
    }

    /// <summary>With this komi the fight decides the game: half of what the first move is worth is missing to both.</summary>
    static double FairKomi(NetReader reader, GameLine line) =>
        Math.Floor(line.Komi + new[] { StoneColor.SC_BLACK, StoneColor.SC_WHITE }.Average(side =>
        {
            var tree = new GameTree(line with { ToMove = side });
            tree.Grow(reader, VisitsForKomi);
            return tree.Evaluate().Standing.BlackLead;
        })) + 0.5;
}
