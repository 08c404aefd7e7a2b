using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;
using Mochuan.Practice.Engine.Search;
using Mochuan.Practice.Problems;

namespace Mochuan.Matches;

/// <summary>How many first moves of the life-and-death problems the engine finds, and how many GNU Go does. Both see a whole board and are not told what is asked.</summary>
static class FirstMoves
{
    /// <summary>The smallest board that holds all problems: on a larger one the empty corners are worth more than the fight.</summary>
    const int Lines = 13;

    /// <summary>Moves elsewhere on the board are no answers.</summary>
    const int Margin = 2;

    public static async Task<string> Count(int visits)
    {
        using var opponent = GnuGo.Start() ?? throw new InvalidOperationException("GNU Go is not installed.");
        var reader = new NetReader(GoNet.Trained, Lines, most: 2);
        var (ours, theirs) = (0, 0);
        foreach (var problem in ProblemLibrary.All)
        {
            var answer = OnSmallBoard(GameLine.Read(problem.Sgf)!);
            var (position, right) = (answer.After(0), answer.Moves[0]);
            var tree = new GameTree(position);
            tree.Grow(reader, visits);
            ours += IsRight(tree.Evaluate().Candidates.Select(candidate => new Choice(candidate.Move.X, candidate.Move.Y))) ? 1 : 0;

            await opponent.SetUp(position);
            theirs += IsRight(await opponent.BestMoves(right.Side)) ? 1 : 0;

            bool IsRight(IEnumerable<Choice> best) => best.FirstOrDefault(IsNear) == new Choice(right.X, right.Y);

            bool IsNear(Choice move) => position.SetUp.Any(stone => Math.Abs(stone.X - move.X) <= Margin && Math.Abs(stone.Y - move.Y) <= Margin);
        }
        return $"{ProblemLibrary.All.Count} problems: the engine finds {ours} first moves with {visits} positions each, GNU Go {theirs}";
    }

    /// <summary>What stands in the right corner stays there, and what stands on the side comes to its middle.</summary>
    static GameLine OnSmallBoard(GameLine line)
    {
        var (left, right) = (line.SetUp.Min(stone => stone.X), line.SetUp.Max(stone => stone.X));
        var shift = right >= line.Size - 3 ? line.Size - Lines : (left + right - Lines) / 2;
        return line with { Size = Lines, SetUp = [.. line.SetUp.Select(Shift)], Moves = [.. line.Moves.Select(Shift)] };

        Move Shift(Move move) => move with { X = move.X - shift };
    }
}
