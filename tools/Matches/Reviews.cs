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

    /// <summary>In chances lost.</summary>
    const double Blame = 0.15, Innocent = 0.08;

    /// <summary>The processor time that the first long game of a file takes. It has a record a line.</summary>
    public static string Time(string path)
    {
        var game = File.ReadLines(path).Select(GameLine.Read).First(game => game?.Moves.Count >= Moves)!.After(Moves);
        // The first positions are looked at before the code is at its fastest.
        FirstLook(game.After(1), Analyst.UsualVisits);
        var begin = Seconds();
        var known = FirstLook(game, Analyst.UsualVisits);
        var first = Seconds() - begin;
        Settle(game, known, Analyst.UsualVisits);
        return Invariant($"A review of {Moves} moves on {game.Size} lines takes {first:F1} s of processor time, and {Seconds() - begin:F1} until it has settled (goal: twice as long)");

        static double Seconds() => Process.GetCurrentProcess().TotalProcessorTime.TotalSeconds;
    }

    /// <summary>Which moves reviews blame, at first sight and in the end, and whether a review with so many times the looks does so too.</summary>
    public static string Blamed(string folder, int times)
    {
        var games = Directory.GetFiles(folder).Select(path => GameLine.Read(File.ReadAllText(path))).OfType<GameLine>().ToList();
        var reviews = games.AsParallel().Select(game =>
        {
            var known = FirstLook(game, Analyst.UsualVisits);
            var first = new Curve(game, [.. known]);
            Settle(game, known, Analyst.UsualVisits);
            var judged = FirstLook(game, times * Analyst.UsualVisits);
            Settle(game, judged, times * Analyst.UsualVisits);
            return (First: first, Last: new Curve(game, known), Judge: new Curve(game, judged));
        }).ToList();
        return $"{reviews.Count} games, looked at {times} times as long by a judge"
            + $"{Environment.NewLine}{Compare("at first sight", reviews.Select(review => (review.First, review.Judge)))}"
            + $"{Environment.NewLine}{Compare("in the end", reviews.Select(review => (review.Last, review.Judge)))}";

        static string Compare(string when, IEnumerable<(Curve Review, Curve Judge)> curves)
        {
            var moves = curves.SelectMany(each => Losses(each.Review).Zip(Losses(each.Judge))).ToList();
            var (blamed, judged) = (moves.FindAll(move => move.First > Blame), moves.FindAll(move => move.Second > Blame));
            return $"{when}, reviews name {judged.Count(move => move.First > Blame)} of his {judged.Count} mistakes (goal: 9 in 10); "
                + $"of the {blamed.Count} that they name he finds {blamed.Count(move => move.Second < Innocent)} harmless (goal: 1 in 10)";
        }

        static IEnumerable<double> Losses(Curve curve) => curve.Game.Moves.Select((_, index) => curve.RateLost(index));
    }

    /// <summary>Every position, in the order and with the looks of the service.</summary>
    static List<Evaluation> FirstLook(GameLine game, int visits)
    {
        var reader = new NetReader(GoNet.TrainedFor(game.Size), game.Size, most: 2);
        return [.. Enumerable.Range(0, game.Moves.Count + 1).Chunk(Analyst.PositionsAtATime).SelectMany(positions => Analyst.Search(reader, game, positions, visits))];
    }

    static void Settle(GameLine game, List<Evaluation> known, int visits)
    {
        var reader = new NetReader(GoNet.TrainedFor(game.Size), game.Size, most: 2);
        while (Analyst.Doubtful(known, visits) is { Length: > 0 } positions)
            foreach (var moves in positions)
                known[moves] = Analyst.Search(reader, game, [moves], Analyst.LongerLook * visits)[0];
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
