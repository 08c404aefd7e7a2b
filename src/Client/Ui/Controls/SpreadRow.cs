using Avalonia;
using Avalonia.Controls;

namespace Mochuan.Client.Ui;

/// <summary>A row for captions too unlike in length for equal columns: each gets the width it needs and an equal share of the rest.</summary>
public sealed class SpreadRow : Panel
{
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
