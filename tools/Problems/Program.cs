using Mochuan.Practice.Engine;
using Mochuan.Problems;

// Makes the practice service's problems, the same ones on every run:
//   dotnet run --project tools/Problems -- src/Practice/Problems/Exercises/Problems.tsv
const int Seeds = 80_000, MostOfATopic = 24, FewestOfATopic = 6, MostEmptyPoints = 12;

using var engine = GnuGo.Start();
if (args is not [var file] || engine is null)
{
    Console.Error.WriteLine("Name the file to write. GNU Go must be installed.");
    return 1;
}

var proved = Enumerable.Range(0, Seeds).AsParallel().AsOrdered().WithDegreeOfParallelism(3).SelectMany(Prove).ToList();
var ideas = proved.OrderBy(problem => problem.Clutter).DistinctBy(problem => problem.Idea).ToList();
Console.WriteLine($"{proved.Count} proved, {ideas.Count} different");

var library = new List<Problem>();
foreach (var topic in ideas.GroupBy(problem => (problem.Level, problem.Topic)).OrderBy(topic => topic.Key))
{
    var chosen = new List<Candidate>();
    foreach (var problem in topic)
        if (chosen.Count < MostOfATopic && await engine.Agrees(problem))
            chosen.Add(problem);
    Console.WriteLine($"level {topic.Key.Level}, {topic.Key.Topic}: {chosen.Count} of {topic.Count()}");
    if (chosen.Count >= FewestOfATopic)
        library.AddRange(chosen.OrderBy(problem => problem.Difficulty)
            .Select((problem, index) => new Problem(Problem.IdOf(problem.Level, problem.Topic, index + 1), problem.Sgf())));
}
File.WriteAllText(file, string.Concat(library.Select(problem => $"{problem.Id}\t{problem.Sgf}\n")));
Console.WriteLine($"{library.Count} problems written");
return 0;

static IEnumerable<Candidate> Prove(int seed)
{
    if (new Shapes(new Random(seed)).Next() is not { } fight || (fight.Area & fight.Start.Empty).Count() > MostEmptyPoints)
        return [];
    bool[] roles = fight.IsRace ? [true] : [true, false];
    return roles.Select(blackAttacks => new Answers(fight, blackAttacks).Find()).OfType<Candidate>();
}
