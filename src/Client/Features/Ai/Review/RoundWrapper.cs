namespace Mochuan.Client.Features.Ai;

/// <summary>One position of a detailed review, as the service writes it.</summary>
/// <param name="round">How many moves have been played.</param>
/// <param name="data">The candidates, best first.</param>
public sealed partial record RoundWrapper(int round, IReadOnlyList<RoundWrapper.MoveData> data)
{
    /// <param name="win_rate">A fraction.</param>
    /// <param name="score2">The lead in points, where one is given.</param>
    /// <param name="path_split">Rows count from 1 at the bottom; a pass is (-1, -1).</param>
    public sealed record MoveData(double win_rate, float? score2, IReadOnlyList<(int col, int row)> path_split);

    /// <summary>Null for a text that is no list.</summary>
    public static List<RoundWrapper>? PaserJson(string text) => JsonFields.ReadJsonList(text)?
        .Select(entry => new RoundWrapper(entry.GetJsonInt("round"), [.. entry.GetJsonDictionary("map").GetJsonList("data").Select(ReadMove)]))
        .ToList();

    /// <summary>There is no column I.</summary>
    public static int ConvertCol(string letters)
    {
        var column = letters.Aggregate(0, (number, letter) => number * 26 + letter - 'A' + 1) - 1;
        return column > 7 ? column - 1 : column;
    }

    static MoveData ReadMove(JsonElement move) => new(
        Number(move, "win_rate") ?? 0,
        Number(move, "score2") is { } lead ? Percent.Round(lead) : null,
        [.. move.GetJsonList("path").Select(point => ReadPoint(point.ToString())).OfType<(int, int)>()]);

    internal static double? Number(JsonElement json, string key) =>
        double.TryParse(json.GetJsonString(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number
            : null;

    static (int, int)? ReadPoint(string text) =>
        text == "PASS" ? (-1, -1)
        : Vertex().Match(text) is { Success: true } vertex
            ? (ConvertCol(vertex.Groups[1].Value), int.Parse(vertex.Groups[2].Value, CultureInfo.InvariantCulture))
        : null;

    [GeneratedRegex("^([A-Z]+)([0-9]{1,9})$")]
    private static partial Regex Vertex();
}
