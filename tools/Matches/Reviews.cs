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
        var (positions, ours, theirs) = (0, 0.0, 0.0);
        foreach (var game in Directory.GetFiles(folder, "*.sgf").Order().Select(path => GameLine.Read(File.ReadAllText(path))!).Where(game => game.Size == BoardSize.BS_19))
            for (var moves = MovesBetweenPositions / 2; moves < game.Moves.Count; moves += MovesBetweenPositions)
            {
                var (line, reader) = (game.After(moves), new NetReader(GoNet.TrainedFor(game.Size), game.Size, most: 2));
                var (choice, best) = (Look(line, visits), Look(line, JudgesVisits));
                if (choice.Candidates.Count == 0 || best.Candidates.Count == 0)
                    continue;
                positions++;
                ours += Lost(choice.Candidates[0].Move);
                theirs += Lost(game.Moves[moves]);

                Evaluation Look(GameLine at, int most) => Analyst.Search(reader, at, [at.Moves.Count], most)[0];

                double Lost(Move move) => move == best.Candidates[0].Move ? 0 : best.Standing.Lead(line.ToMove) - Look(line.With(move), JudgesVisits).Standing.Lead(line.ToMove);
            }
        return Invariant($"{positions} positions: the first move after {visits} positions loses {ours / positions:F2} points, the players' own {theirs / positions:F2}");
    }

    static string Invariant(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
