namespace Mochuan.Problems;

/// <summary>GNU Go reads the whole board, so it notices where a wall is less safe than the search took it to be.</summary>
static class SecondOpinion
{
    /// <summary>Its code for a win without ko.</summary>
    const string Wins = "1";

    public static async Task<bool> Agrees(this GnuGo engine, Candidate problem)
    {
        string[] setUp =
        [
            "boardsize 19", "clear_board",
            .. problem.Black.Each().Select(point => $"play black {point.Vertex()}"),
            .. problem.White.Each().Select(point => $"play white {point.Vertex()}"),
        ];
        foreach (var command in setUp)
            await engine.Ask(command);
        string target = problem.Fight.Target.Vertex(), reading = problem.Fight.IsRace ? "" : "owl_", aim = problem.BlackAttacks ? "attack" : "defend";
        if ((await engine.Ask($"{reading}{aim} {target}")).Trim() != $"{Wins} {problem.Right.Point.Vertex()}")
            return false;
        // Some kos are none by the rules, such as the bent four in the corner.
        foreach (var line in problem.Wrong.Where(line => line.Next[0].Comment == Candidate.KoComment))
            if ((await engine.Ask($"{reading}does_{aim} {line.Point.Vertex()} {target}")).Trim() == Wins)
                return false;
        return true;
    }
}
