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
        Task<string> Try(Step line) => engine.Ask($"{reading}does_{aim} {line.Point.Vertex()} {target}");
        // Moves inside the area are proved wrong, whatever it thinks of them; one outside would be a second solution.
        var found = (await engine.Ask($"{reading}{aim} {target}")).Trim().Split(' ');
        if (found is [Wins, var vertex] && !problem.Fight.Area.Each().Any(point => point.Vertex() == vertex))
            return false;
        if ((await Try(problem.Right)).Trim() != Wins)
            return false;
        // Some kos are none by the rules, such as the bent four in the corner.
        foreach (var line in problem.Wrong.Where(line => line.Next[0].Comment == Candidate.KoComment))
            if ((await Try(line)).Trim() == Wins)
                return false;
        return true;
    }
}
