/*
 * Turns the curve of a judged game into JSON in two shapes: a page with a summary for each side
 * and branches for each round, and the plainer list that a detailed review sends. Make waits for
 * the settled curve and wraps it; ToPage and ToDetailedReview then just read it. Both write
 * candidates through Figures and differ in how a move is put down.
 */
namespace Mochuan.Practice.Analysis;

/// <summary>A game with candidates and a grade for every move.</summary>
sealed class Report(Curve curve)
{
    const int NoMove = -1;

    /// <summary>Null when the engine fails.</summary>
    public static async Task<Report?> Make(Analyst analyst, GameLine game) => await analyst.SettledCurveOf(game) is { } curve ? new Report(curve) : null;

    public JsonObject ToPage() => new()
    {
        ["result"] = 0,
        ["black_stat"] = Summary(StoneColor.SC_BLACK),
        ["white_stat"] = Summary(StoneColor.SC_WHITE),
        ["move_branch"] = List(curve.Grades.Rounds.Select(Branches)),
    };

    /// <summary>In the form of a detailed review.</summary>
    public string ToDetailedReview() => List(curve.Grades.Rounds.Select(round => new JsonObject
    {
        ["round"] = round.Round,
        ["map"] = new JsonObject { ["data"] = List(curve.Candidates(round.Round).Select(choice => Figures(choice, Vertex))) },
    })).ToJsonString();

    JsonObject Summary(StoneColor side)
    {
        var moves = curve.MovesOf(side);
        var faults = moves.Where(move => move.IsFault).ToList();
        // The average loss divides by at least 1, so a side without moves gets 0 and no division
        // by zero. Losses of 0.02 and 0.05 give 0.035. Without faults MaxBy yields null, and
        // max_lose_round becomes NoMove.
        var summary = new JsonObject
        {
            ["total"] = moves.Count,
            ["winrate_lose"] = Math.Round(moves.Sum(move => move.RateLost) / Math.Max(moves.Count, 1), 4),
            ["max_lose_round"] = faults.MaxBy(move => move.RateLost)?.Number ?? NoMove,
            ["last_round"] = LosingMove(side),
            ["fault_round"] = List(faults.Select(move => (JsonNode)move.Number)),
        };
        foreach (var grade in MoveGrade.All)
            summary[$"level{OrlenStat.LevelOf(grade)}"] = moves.Count(move => move.Grade == grade);
        return summary;
    }

    /// <summary>The move with which the side that is behind at the end gave up its lead for good.</summary>
    int LosingMove(StoneColor side)
    {
        // Standings[i] is the position after i moves, so the move that follows it has number i +
        // 1. Rates of 0.6, 0.55, 0.4 and 0.3 over three moves give index 1 and the answer 2. A
        // side that was never ahead gives -1, and one still ahead at the end gives Moves.Count;
        // both become NoMove.
        var lastAhead = curve.Standings.ToList().FindLastIndex(standing => standing.Rate(side) >= 0.5);
        return lastAhead >= 0 && lastAhead < curve.Game.Moves.Count ? lastAhead + 1 : NoMove;
    }

    /// <summary>
    /// Rounds count from 0 and root_round from 1. The candidates belong to the position before the
    /// move, the root figures to the one after it.
    /// </summary>
    JsonObject Branches(EachRoundWinrate round)
    {
        var position = new JsonObject { ["root_round"] = round.Round + 1, ["branch"] = List(curve.Candidates(round.Round).Select(choice => Figures(choice, Point))) };
        // A round without an ActualWinrate keeps its branches but gets none of the root figures.
        if (round.ActualWinrate is { } played)
        {
            var after = curve.Standings[round.Round + 1];
            position["root_move"] = Point(curve.Game.Moves[round.Round]);
            position["root_win_rate"] = after.Rate(round.Color);
            position["root_score"] = Text(after.Lead(round.Color));
            position["root_winrate_level"] = OrlenStat.LevelOf(played.Evalue);
        }
        return position;
    }

    static JsonObject Figures(Candidate choice, Func<Move, JsonNode> point) =>
        new() { ["win_rate"] = choice.WinRate, ["score2"] = Text(choice.Lead), ["path"] = List(choice.Line.Select(point)) };

    JsonNode Vertex(Move move) => move.Vertex(curve.Game.Size);

    static JsonNode Point(Move move) => new JsonObject { ["x"] = move.X, ["y"] = move.Y, ["color"] = (int)move.Side };

    /// <summary>
    /// The invariant culture keeps the decimal point whatever the locale of the server, so 7 is
    /// written as 7.0.
    /// </summary>
    static string Text(double lead) => lead.ToString("0.0", CultureInfo.InvariantCulture);

    static JsonArray List(IEnumerable<JsonNode> items) => new([.. items]);
}
