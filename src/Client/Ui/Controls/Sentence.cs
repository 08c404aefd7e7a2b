using System.Buffers;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.TextFormatting;

namespace Mochuan.Client.Ui;

/// <summary>What a dialog says. Chinese has no blanks to break at: its lines end after a comma or a full stop, not inside a word, even if that takes one line more.</summary>
public sealed class Sentence : TextBlock
{
    static readonly SearchValues<char> ClauseEnds = SearchValues.Create("，。；！？"); // Not shown

    protected override Type StyleKeyOverride => typeof(TextBlock);

    protected override TextLayout CreateTextLayout(string? text)
    {
        var usual = base.CreateTextLayout(text);
        if (text is null || usual.TextLines.Count < 2 || InClauses(text, usual.TextLines) is not { } clauses)
            return usual;
        // The toolkit's own method would take up the letters of the first layout again.
        var better = new TextLayout(
            clauses, new Typeface(FontFamily, FontStyle, FontWeight), FontSize, Foreground, TextAlignment, TextWrapping, TextTrimming,
            maxWidth: usual.MaxWidth, lineHeight: LineHeight, maxLines: MaxLines, fontFeatures: FontFeatures);
        var fits = better.TextLines.Count <= usual.TextLines.Count + 1;
        (fits ? usual : better).Dispose();
        return fits ? better : usual;
    }

    /// <summary>With a new line after the last clause that ends in each line but the last. Null where none does.</summary>
    static string? InClauses(string text, IReadOnlyList<TextLine> lines)
    {
        var clauses = text;
        foreach (var line in lines.SkipLast(1).Reverse())
        {
            var words = text.AsSpan(line.FirstTextSourceIndex, line.Length).TrimEnd();
            var end = words.LastIndexOfAny(ClauseEnds) + 1;
            if (end > 0 && end < words.Length)
                clauses = clauses.Insert(line.FirstTextSourceIndex + end, "\n");
        }
        return clauses == text ? null : clauses;
    }
}
