using System.Globalization;
using System.Text.RegularExpressions;

namespace Mochuan.Practice.Storage;

/// <summary>Reads the records that the service itself has written: one line of play, one value a property.</summary>
sealed partial class SgfProperties(string sgf)
{
    readonly List<(string Name, string Value)> all = [.. Property().Matches(sgf).Select(found => (found.Groups[1].Value, found.Groups[2].Value))];

    /// <summary>Null for a pass.</summary>
    public IEnumerable<(int X, int Y)?> Moves =>
        all.Where(property => property.Name is "B" or "W").Select(move => move.Value is [var x, var y] ? (x - 'a', y - 'a') : ((int, int)?)null);

    public IEnumerable<(int X, int Y, StoneColor Side)> SetUpStones => all
        .Where(property => property is { Name: "AB" or "AW", Value.Length: 2 })
        .Select(stone => (stone.Value[0] - 'a', stone.Value[1] - 'a', stone.Name == "AB" ? StoneColor.SC_BLACK : StoneColor.SC_WHITE));

    public string Text(string name) => all.Find(property => property.Name == name).Value ?? "";

    public double Number(string name) => double.TryParse(Text(name), CultureInfo.InvariantCulture, out var number) ? number : 0;

    [GeneratedRegex(@"([A-Z]+)\[((?:\\.|[^\]\\])*)\]")]
    private static partial Regex Property();
}
