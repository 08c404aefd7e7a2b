using Avalonia.Media.TextFormatting;

namespace Mochuan.Client.Ui;

/// <summary>Around a centred text: its lines end after a sign where they can, or else are about as long as each other. No last word stands alone.</summary>
public sealed class EvenLines : Decorator
{
    const double Step = 4;

    public EvenLines() => HorizontalAlignment = HorizontalAlignment.Center;

    /// <summary>The text may become narrower, but no higher.</summary>
    protected override Size MeasureOverride(Size availableSize)
    {
        var usual = Measure(availableSize.Width);
        var (tooNarrow, narrowest) = (usual.Width / 2, usual.Width);
        while (narrowest - tooNarrow > Step)
        {
            var width = (tooNarrow + narrowest) / 2;
            if (Measure(width).Height > usual.Height)
                tooNarrow = width;
            else
                narrowest = width;
        }
        // The usual width is among them: only there may the longest line have room for its sign.
        var wider = (int)((usual.Width - narrowest) / Step);
        return Measure(Enumerable.Range(0, wider + 1).Select(step => Math.Ceiling(narrowest) + step * Step).Append(Math.Ceiling(usual.Width)).MaxBy(Signs));

        Size Measure(double width) => base.MeasureOverride(availableSize.WithWidth(width));

        int Signs(double width)
        {
            Measure(width);
            return Child is TextBlock text ? text.TextLayout.TextLines.SkipLast(1).Count(EndsAfterSign) : 0;
        }
    }

    /// <summary>A Japanese line can end in the break that <see cref="StringHelper.KeepWordsWhole"/> has written out.</summary>
    static bool EndsAfterSign(TextLine line) =>
        string.Concat(line.TextRuns.Select(run => run.Text)).TrimEnd().TrimEnd('\u200B') is [.., var last]
        && char.IsPunctuation(last) && char.GetUnicodeCategory(last) != UnicodeCategory.OpenPunctuation;
}
