using System.Text.RegularExpressions;

namespace Mochuan.Practice.Storage;

/// <summary>The properties along the main line of a record's text, in their order.</summary>
sealed partial class SgfProperties(string sgf)
{
    readonly List<(string Name, string Value)> all =
    [
        .. Property().Matches(sgf)
            .TakeWhile(property => property.Value != ")")
            .SelectMany(property => property.Groups[2].Captures.Select(value => (property.Groups[1].Value, value.Value))),
    ];

    public List<Move> Moves => Stones("B", "W");

    public List<Move> SetUpStones => Stones("AB", "AW");

    public IEnumerable<(int X, int Y)> Marks => all.Where(property => property.Name == "MA").Select(mark => (mark.Value[0] - 'a', mark.Value[1] - 'a'));

    public string Text(string name) => all.Find(property => property.Name == name).Value ?? "";

    public double Number(string name, double missing = 0) => double.TryParse(Text(name), CultureInfo.InvariantCulture, out var number) ? number : missing;

    List<Move> Stones(string black, string white) =>
    [
        .. from property in all
           where property.Name == black || property.Name == white
           let side = property.Name == black ? StoneColor.SC_BLACK : StoneColor.SC_WHITE
           select property.Value is [>= 'a' and var x, var y] and not "tt" ? new Move(x - 'a', y - 'a', side) : Move.Pass(side),
    ];

    /// <summary>A property with its values, or the bracket that ends the main line.</summary>
    [GeneratedRegex(@"\b([A-Z]+)(?:\s*\[((?>[^\]\\]|\\.)*)\])+|\)", RegexOptions.Singleline)]
    private static partial Regex Property();
}
