namespace Mochuan.Client.Ui;

/// <summary>
/// Where a page leads: a large dark card and smaller ones, which stand beside it. A wide page has lists elsewhere and room to fill:
/// there the large card is as wide as the column, and the others stand below it.
/// </summary>
public sealed class EntriesPanel : Panel
{
    const double Gap = 16, GapInColumn = 14, EntryHeight = 92;

    static readonly Size Large = new(412, 304);

    static EntriesPanel() => AffectsMeasure<EntriesPanel>(Stage.IsWidePageProperty);

    protected override Size MeasureOverride(Size availableSize)
    {
        var bottom = 0.0;
        foreach (var (entry, place) in Places(availableSize.Width))
        {
            entry.Measure(place.Size);
            bottom = Math.Max(bottom, place.Bottom);
        }
        return new Size(availableSize.Width, bottom);
    }

    protected override Size ArrangeOverride(Size finalSize)
    {
        foreach (var (entry, place) in Places(finalSize.Width))
            entry.Arrange(place);
        return finalSize;
    }

    IEnumerable<(Control Entry, Rect Place)> Places(double width)
    {
        var isWide = Stage.GetIsWidePage(this);
        var (large, others) = (isWide ? Large * (width / Large.Width) : Large, Children.Count - 1);
        var inRow = (width - Gap * (others - 1)) / others;
        return Children.Select((entry, index) => (entry,
            index == 0 ? new Rect(large)
            : isWide ? new Rect((index - 1) * (inRow + Gap), large.Height + Gap, inRow, EntryHeight)
            : new Rect(large.Width + Gap, (index - 1) * (EntryHeight + GapInColumn), width - large.Width - Gap, EntryHeight)));
    }
}
