using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mochuan.Practice.Analysis;

/// <summary>What the engine has said about each position, for good.</summary>
/// <remarks>Positions are named by <see cref="GameLine.PositionKeys"/>.</remarks>
public sealed partial class EvaluationStore
{
    readonly Database database;

    public EvaluationStore(Database database)
    {
        this.database = database;
        database.Define(
            "evaluations",
            "CREATE TABLE evaluations (position INTEGER, is_deep INTEGER, json TEXT, PRIMARY KEY (position, is_deep))",
            "DROP TABLE evaluations; CREATE TABLE evaluations (position INTEGER PRIMARY KEY, json TEXT)");
    }

    /// <summary>The evaluations of those of the positions that have one.</summary>
    public Dictionary<long, Evaluation> Find(IReadOnlyList<long> positions)
    {
        var found = database.Query(
            $"SELECT * FROM evaluations WHERE position IN (SELECT value FROM json_each({$"[{string.Join(',', positions)}]"}))",
            row => (row.Long("position"), JsonSerializer.Deserialize(row.Text("json"), EvaluationJson.Default.Evaluation)!)).ToDictionary();
        foreach (var position in positions)
            if (HouseEvaluations.Find(position) is { } builtIn)
                found[position] = builtIn;
        return found;
    }

    public Evaluation? Find(long position) => Find([position]).GetValueOrDefault(position);

    /// <summary>The latest evaluation of a position stays: it has looked longest.</summary>
    public void Add(IEnumerable<(long Position, Evaluation Evaluation)> found) => database.Transact(() =>
    {
        foreach (var (position, evaluation) in found)
            database.Run($"INSERT OR REPLACE INTO evaluations VALUES ({position}, {JsonSerializer.Serialize(evaluation, EvaluationJson.Default.Evaluation)})");
    });

    [JsonSerializable(typeof(Evaluation))]
    [JsonSourceGenerationOptions(IgnoreReadOnlyProperties = true)]
    sealed partial class EvaluationJson : JsonSerializerContext;
}
