using Avalonia.Media.TextFormatting;

namespace Mochuan.Client.Ui;

/// <summary>
/// The caption of a button or a tab. Where a language needs more room it is set one step smaller before it takes a second line,
/// and with it the others of its row.
/// </summary>
public sealed class FitText : TextBlock
{
    const double NextStep = 0.86, SmallestType = 20, LineHeightOfTwo = 1.2;

    /// <summary>The captions in a row of equal parts.</summary>
    static readonly AttachedProperty<List<FitText>?> CaptionsProperty = AvaloniaProperty.RegisterAttached<FitText, Panel, List<FitText>?>("Captions");

    List<FitText> row = [];
    bool isOption, lacksRoom;

    protected override Type StyleKeyOverride => typeof(TextBlock);

    double SmallerSize => Math.Min(FontSize, Math.Max(SmallestType, FontSize * NextStep));

    IEnumerable<FitText> Alike => row.Where(other => other != this && other.FontSize == FontSize);

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        isOption = this.FindAncestorOfType<RadioButton>() is not null;
        if (this.GetVisualAncestors().FirstOrDefault(parent => parent is UniformGrid or EntriesPanel) is not Panel panel)
            return;
        row = panel.GetValue(CaptionsProperty) ?? [];
        panel.SetValue(CaptionsProperty, row);
        row.Add(this);
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        row.Remove(this);
        Tell(lacksRoom: false);
        row = [];
    }

    /// <summary>In whole units: a fraction can come back from the parent a rounding error smaller, and the text would shrink for nothing.</summary>
    protected override Size MeasureOverride(Size availableSize)
    {
        if (row.Count > 0 && double.IsFinite(availableSize.Width))
            Tell(!FitsIn(availableSize.Width));
        var size = base.MeasureOverride(availableSize);
        return size.WithWidth(Math.Ceiling(size.Width));
    }

    protected override TextLayout CreateTextLayout(string? text)
    {
        var usual = base.CreateTextLayout(text);
        if (Fits(usual, text) && !lacksRoom && !Alike.Any(other => other.lacksRoom))
            return usual;
        var (width, size) = (usual.MaxWidth, SmallerSize);
        usual.Dispose();

        // Close lines push the letters down, so a single line keeps the font's own height.
        var smaller = Layout(text, FontWeight, size, width, lineHeight: double.NaN);
        // What has no second line becomes as small as it must.
        while (TextWrapping == TextWrapping.NoWrap && size > SmallestType && smaller.TextLines is [{ HasCollapsed: true }])
        {
            smaller.Dispose();
            size = Math.Max(size * NextStep, SmallestType);
            smaller = Layout(text, FontWeight, size, width, lineHeight: double.NaN);
        }
        if (smaller.TextLines.Count == 1)
            return smaller;
        smaller.Dispose();
        return Layout(text, FontWeight, size, width, size * LineHeightOfTwo);
    }

    static bool Fits(TextLayout layout, string? text) =>
        layout.TextLines is [] || layout.TextLines[0] is { HasCollapsed: false, HasOverflowed: false } first && first.Length >= text?.Length;

    /// <summary>Chosen, an option turns bold: its row must not change then.</summary>
    bool FitsIn(double width)
    {
        using var usual = Layout(Text, isOption ? FontWeight.Bold : FontWeight, FontSize, width, lineHeight: double.NaN);
        return Fits(usual, Text);
    }

    void Tell(bool lacksRoom)
    {
        if (lacksRoom == this.lacksRoom)
            return;
        this.lacksRoom = lacksRoom;
        foreach (var other in Alike)
            other.InvalidateMeasure();
    }

    TextLayout Layout(string? text, FontWeight weight, double size, double width, double lineHeight) => new(
        text, new Typeface(FontFamily, FontStyle, weight), size, Foreground, TextAlignment, TextWrapping, TextTrimming,
        maxWidth: width, lineHeight: lineHeight, maxLines: MaxLines, fontFeatures: FontFeatures);
}
