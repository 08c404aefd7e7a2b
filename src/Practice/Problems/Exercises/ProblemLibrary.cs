namespace Mochuan.Practice.Problems;

/// <summary>The proved problems that tools/Problems has made, in the order of their ids: the easier first.</summary>
public static class ProblemLibrary
{
    public static IReadOnlyList<Problem> All { get; } = Read();

    public static Problem? Find(long? id) => All.FirstOrDefault(problem => problem.Id == id);

    public static List<Problem> Of(int? level) => [.. All.Where(problem => problem.Level == level)];

    public static List<Problem> Of(int? level, Topic topic) => Of(level).FindAll(problem => problem.Topic == topic);

    static Problem[] Read()
    {
        using var file = new StreamReader(typeof(ProblemLibrary).Assembly.GetManifestResourceStream("Problems.tsv")!);
        return
        [
            .. file.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                .Select(line => line.Split('\t'))
                .Select(fields => new Problem(Number(fields[0]), Number(fields[1]), fields[2])),
        ];

        static int Number(string field) => int.Parse(field, CultureInfo.InvariantCulture);
    }
}
