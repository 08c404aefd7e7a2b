namespace Mochuan.Rules;

/// <summary>Japanese and Korean write the half behind the unit: 7目半, 7집반. Estimates with a sign keep their decimals.</summary>
static partial class HalfPoints
{
    /// <summary>The text with such a figure filled in; all other placeholders stay.</summary>
    public static string Write(string text, object?[] args) => Points().Replace(text, match =>
    {
        var points = args.ElementAtOrDefault(match.Groups["index"].ValueSpan[0] - '0') switch { float figure => figure, double figure => figure, _ => 0 };
        var whole = (int)points;
        if (points - whole != 0.5)
            return match.Value;
        var (unit, half) = (match.Groups["unit"].Value, match.Groups["unit"].ValueSpan[0] == '目' ? '半' : '반');
        return whole == 0 ? $"{half}{unit}" : $"{whole}{unit}{half}";
    });

    [GeneratedRegex(@"(?<!\+)\{(?<index>\d)\}(?<unit>\u76EE|\uC9D1)")]
    private static partial Regex Points();
}
