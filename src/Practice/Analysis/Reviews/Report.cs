using System.Globalization;
using System.Text.Json.Nodes;

namespace Mochuan.Practice.Analysis;

/// <summary>A game with candidates for every move. It is graded by the clients' own rules, so that its summary agrees with their marks.</summary>
sealed class Report
{
    const int NoMove = -1;

    readonly Curve curve;
    readonly IReadOnlyList<Candidate>[] candidates;
    readonly OrlenGaojiWinrate grades = OrlenGaojiWinrate.ForReview();

    public Report(Curve curve)
    {
        this.curve = curve;
        candidates = [.. Enumerable.Range(0, curve.Standings.Count).Select(curve.Candidates)];
        foreach (var (moves, choices) in candidates.Index().Where(position => position.Item.Count > 0))
            grades.SetEachRoundBlackWinRateArray(moves, choices[0].Move.Side, [.. choices.Select(ItemOf)]);
        grades.GenerateActualWinrate(new SetPieceData { mainBranch = new(curve.Game.Moves.Select(PieceOf)) });
    }

    /// <summary>Null when the engine fails.</summary>
    public static async Task<Report?> Make(Analyst analyst, GameLine game) => await analyst.CurveOf(game) is { } curve ? new Report(curve) : null;

    public JsonObject ToPage() => new()
    {
        ["result"] = 0,
        ["black_stat"] = Summary(StoneColor.SC_BLACK),
        ["white_stat"] = Summary(StoneColor.SC_WHITE),
        ["move_branch"] = List(grades.Rounds.Select(Branches)),
    };

    /// <summary>In the form of a detailed review.</summary>
    public string ToDetailedReview() => List(grades.Rounds.Select(round => new JsonObject
    {
        ["round"] = round.Round,
        ["map"] = new JsonObject { ["data"] = List(candidates[round.Round].Select(choice => Figures(choice, Vertex))) },
    })).ToJsonString();

    JsonObject Summary(StoneColor side)
    {
        var (stat, moves) = (grades.Stat(side), curve.Game.Moves);
        var summary = new JsonObject
        {
            ["total"] = moves.Count(move => move.Side == side),
            ["winrate_lose"] = Math.Round(stat.winrate_lose, 4),
            ["max_lose_round"] = stat.fault_round.Count > 0 ? grades.WorstFirst(side).First().Round + 1 : NoMove,
            ["last_round"] = LosingMove(side),
            ["fault_round"] = List(stat.fault_round.Select(move => (JsonNode)move)),
        };
        foreach (var grade in MoveGrade.All)
            summary[$"level{OrlenStat.LevelOf(grade)}"] = stat.Count(grade);
        return summary;
    }

    /// <summary>The move with which the side that is behind at the end gave up its lead for good.</summary>
    int LosingMove(StoneColor side)
    {
        var lastAhead = curve.Standings.ToList().FindLastIndex(standing => standing.Rate(side) >= 0.5);
        return lastAhead >= 0 && lastAhead < curve.Game.Moves.Count ? lastAhead + 1 : NoMove;
    }

    JsonObject Branches(EachRoundWinrate round)
    {
        var position = new JsonObject { ["root_round"] = round.Round + 1, ["branch"] = List(candidates[round.Round].Select(choice => Figures(choice, Point))) };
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

    static string Text(double lead) => lead.ToString("0.0", CultureInfo.InvariantCulture);

    static JsonArray List(IEnumerable<JsonNode> items) => new([.. items]);

    static WinrateItem ItemOf(Candidate choice) => new() { WinPercent = Percent.OfFraction((float)choice.WinRate), SetPieces = [PieceOf(choice.Move)] };

    static SetPiece PieceOf(Move move) => new(move.X, move.Y, move.Side);
}
