using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.TextFormatting;

namespace Mochuan.Client.Ui;

/// <summary>The caption of a button or a tab. Where a language needs more room it is set one step smaller before it takes a second line.</summary>
public sealed class FitText : TextBlock
{
    const double NextStep = 0.86, LineHeightOfTwo = 1.2;

    protected override Type StyleKeyOverride => typeof(TextBlock);

    protected override TextLayout CreateTextLayout(string? text)
    {
        var usual = base.CreateTextLayout(text);
        if (usual.TextLines is [] || usual.TextLines[0] is { HasCollapsed: false, HasOverflowed: false } first && first.Length >= text?.Length)
            return usual;
        var width = usual.MaxWidth;
        usual.Dispose();
        return new TextLayout(
            text, new Typeface(FontFamily, FontStyle, FontWeight), FontSize * NextStep, Foreground, TextAlignment, TextWrapping, TextTrimming,
            maxWidth: width, lineHeight: FontSize * NextStep * LineHeightOfTwo, maxLines: MaxLines);
    }
}
