using System.Diagnostics;
using System.Globalization;
using Mochuan.Practice.Analysis;
using Mochuan.Practice.Engine;
using Mochuan.Practice.Engine.Net;

namespace Mochuan.Matches;

/// <summary>What the review of a game costs, and how good first moves are.</summary>
static class Reviews
{
    const int Moves = 200, MovesBetweenPositions = 20, JudgesVisits = 3000;

    /// <summary>The processor time that the first long game of a file takes. It has a record a line.</summary>
    public static string Time(string path)
    {
        var game = File.ReadLines(path).Select(GameLine.Read).First(game => game?.Moves.Count >= Moves)!.After(Moves);
        var reader = new NetReader(GoNet.TrainedFor(game.Size), game.Size, most: 2);
        // The first positions are looked at before the code is at its fastest.
        Analyst.Search(reader, game, [0, 1], Analyst.UsualVisits);
        var before = Process.GetCurrentProcess().TotalProcessorTime;
        foreach (var positions in Enumerable.Range(0, Moves + 1).Chunk(Analyst.PositionsAtATime))
            Analyst.Search(reader, game, positions, Analyst.UsualVisits);
        return Invariant($"A review of {Moves} moves on {game.Size} lines takes {(Process.GetCurrentProcess().TotalProcessorTime - before).TotalSeconds:F1} s of processor time");
    }

    /// <summary>How many points the engine's moves and the players' own lose in a folder of records, as a long search of the engine sees it.</summary>
    public static string PointsLost(string folder, int visits)
    {
        var positions =
            from path in Directory.GetFiles(folder, "*.sgf")
            let game = GameLine.Read(File.ReadAllText(path))!
            where game.Size == BoardSize.BS_19
            from moves in Enumerable.Range(0, game.Moves.Count)
            where moves % MovesBetweenPositions == MovesBetweenPositions / 2
            select (Line: game.After(moves), Played: game.Moves[moves]);
        var lost = positions.AsParallel().Select(position => Lost(position.Line, position.Played, visits)).OfType<(double Ours, double Theirs)>().ToList();
        return Invariant($"{lost.Count} positions: the first move after {visits} positions loses {lost.Average(each => each.Ours):F2} points, the players' own {lost.Average(each => each.Theirs):F2}");
    }

    /// <summary>Null where nothing is left to play.</summary>
    static (double Ours, double Theirs)? Lost(GameLine line, Move played, int visits)
    {
        var reader = new NetReader(GoNet.TrainedFor(line.Size), line.Size, most: 2);
        var (choice, best) = (Look(line, visits), Look(line, JudgesVisits));
        return choice.Candidates.Count == 0 || best.Candidates.Count == 0 ? null : (Cost(choice.Candidates[0].Move), Cost(played));

        Evaluation Look(GameLine at, int most) => Analyst.Search(reader, at, [at.Moves.Count], most)[0];

        double Cost(Move move) => move == best.Candidates[0].Move ? 0 : best.Standing.Lead(line.ToMove) - Look(line.With(move), JudgesVisits).Standing.Lead(line.ToMove);
    }

    static string Invariant(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
