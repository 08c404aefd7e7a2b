using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.TextFormatting;

namespace Mochuan.Client.Ui;

/// <summary>The caption of a button or a tab. Where a language needs more room it is set one step smaller before it takes a second line.</summary>
public sealed class FitText : TextBlock
{
    const double NextStep = 0.86, SmallestType = 20, LineHeightOfTwo = 1.2;

    protected override Type StyleKeyOverride => typeof(TextBlock);

    double SmallerSize => Math.Min(FontSize, Math.Max(SmallestType, FontSize * NextStep));

    /// <summary>In whole units: a fraction can come back from the parent a rounding error smaller, and the text would shrink for nothing.</summary>
    protected override Size MeasureOverride(Size availableSize)
    {
        var size = base.MeasureOverride(availableSize);
        return size.WithWidth(Math.Ceiling(size.Width));
    }

    protected override TextLayout CreateTextLayout(string? text)
    {
        var usual = base.CreateTextLayout(text);
        if (usual.TextLines is [] || usual.TextLines[0] is { HasCollapsed: false, HasOverflowed: false } first && first.Length >= text?.Length)
            return usual;
        var width = usual.MaxWidth;
        usual.Dispose();

        // Close lines push the letters down, so a single line keeps the font's own height.
        var smaller = Smaller(text, width, lineHeight: double.NaN);
        if (smaller.TextLines.Count == 1)
            return smaller;
        smaller.Dispose();
        return Smaller(text, width, SmallerSize * LineHeightOfTwo);
    }

    TextLayout Smaller(string? text, double width, double lineHeight) => new(
        text, new Typeface(FontFamily, FontStyle, FontWeight), SmallerSize, Foreground, TextAlignment, TextWrapping, TextTrimming,
        maxWidth: width, lineHeight: lineHeight, maxLines: MaxLines, fontFeatures: FontFeatures);
}
