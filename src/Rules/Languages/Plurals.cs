namespace Mochuan.Rules;

/// <summary>
/// Of the five languages only English has a singular. The table writes both forms, as in "{0} move(s)", "{0} match(es)" or
/// "{0} (person|people)"; the last placeholder before the brackets decides.
/// </summary>
static partial class Plurals
{
    /// <summary>The text with one form in each place: the plural, unless the argument is 1.</summary>
    public static string Choose(string text, object?[] args)
    {
        if (!text.Contains('('))
            return text;
        var isOne = false;
        return PlaceholderOrForms().Replace(text, match =>
        {
            if (!int.TryParse(match.Groups["index"].ValueSpan, out var index))
                return match.Groups[isOne ? "one" : "many"].Value;
            isOne = Convert.ToString(args.ElementAtOrDefault(index), CultureInfo.InvariantCulture) == "1";
            return match.Value;
        });
    }

    [GeneratedRegex(@"\{(?<index>\d+)|\((?:(?<many>e?s)|(?<one>\w+)\|(?<many>\w+))\)")]
    private static partial Regex PlaceholderOrForms();
}
