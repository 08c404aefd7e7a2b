namespace Mochuan.Client.Ui;

/// <summary>
/// A row for captions too unlike in length for equal columns: each gets the width it needs and an equal share of the rest.
/// Where they would stand too close, they are set smaller.
/// </summary>
public sealed class SpreadRow : Panel
{
    const double LeastShare = 16;

    protected override Size MeasureOverride(Size availableSize)
    {
        var size = base.MeasureOverride(availableSize);
        var shown = Children.Where(child => child.IsVisible).ToList();
        if (shown.Sum(child => child.DesiredSize.Width + LeastShare) > availableSize.Width)
            shown.ForEach(child => child.Measure(new(child.DesiredSize.Width - 1, availableSize.Height)));
        return size;
    }

    protected override Size ArrangeOverride(Size finalSize)
    {
        var shown = Children.Where(child => child.IsVisible).ToList();
        var spare = finalSize.Width - shown.Sum(child => child.DesiredSize.Width);
        var left = 0.0;
        foreach (var child in shown)
        {
            var width = Math.Max(0, child.DesiredSize.Width + spare / shown.Count);
            child.Arrange(new Rect(left, 0, width, finalSize.Height));
            left += width;
        }
        return finalSize;
    }
}
