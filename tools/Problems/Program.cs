using System.Globalization;
using Mochuan.Problems;

// Makes the practice service's problems out of random fights. A fight has a number, its seed.
//   dotnet run -c Release --project tools/Problems -- search 4 200000 300000 >> tools/Problems/Seeds.txt
// looks through these fights for problems of level 4 and above, and names the good ones;
//   dotnet run -c Release --project tools/Problems -- fill src/Practice/Problems/Exercises/Problems.tsv < tools/Problems/Seeds.txt
// proves all that were named, and fills the library with them. A problem that it has already keeps its numbers.
const int Cores = 2, Step = 1000, QuickLook = 50_000, FullProof = 500_000, MostEmptyPoints = 11;

switch (args)
{
    case ["search", var level, var first, var last]:
        for (var (seed, end) = (Number(first), Number(last)); seed < end; seed += Step)
            foreach (var found in Each(Enumerable.Range(seed, Math.Min(Step, end - seed))).Where(found => IsGood(found, Number(level))))
                Console.WriteLine(found);
        return 0;
    case ["fill", var file] when GnuGo.Start() is { } engine:
        var seeds = Console.In.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(Number);
        var proved = Each(seeds).SelectMany(seed => Prove(seed, FullProof)).ToList();
        var problems = await new Library(engine).Fill(proved);
        File.WriteAllText(file, string.Concat(problems.Select(problem => $"{problem.Id}\t{problem.TowerId}\t{problem.Sgf}\n")));
        engine.Dispose();
        return 0;
    default:
        Console.Error.WriteLine("search LEVEL FIRST LAST, or fill FILE. GNU Go must be installed.");
        return 1;
}

static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

static ParallelQuery<int> Each(IEnumerable<int> seeds) => seeds.AsParallel().AsOrdered().WithDegreeOfParallelism(Cores);

static bool IsGood(int seed, int level) =>
    new Shapes(seed).Next() is { } fight && fight.Clutter <= Fight.MostClutter && (fight.Area & fight.Start.Empty).Count() <= MostEmptyPoints
    && Prove(seed, QuickLook, captureIsFinal: true).Any(problem => problem.Level >= level);

static IEnumerable<Candidate> Prove(int seed, int mostPositions, bool captureIsFinal = false)
{
    if (new Shapes(seed).Next() is not { } fight)
        return [];
    bool[] roles = fight.IsRace ? [true] : [true, false];
    return roles.Select(blackAttacks => new Answers(fight, blackAttacks, mostPositions, captureIsFinal).Find()).OfType<Candidate>();
}
