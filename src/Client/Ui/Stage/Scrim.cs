using Avalonia;
using Avalonia.Controls;
using Avalonia.Layout;
using Avalonia.Media;

namespace Mochuan.Client.Ui;

/// <summary>Lies below the topmost modal window and takes every click beside it.</summary>
public sealed class Scrim : Border
{
    const double DialogDimming = 0.5, PaperOpacity = 0.6;

    readonly Border shade = new() { Classes = { "shade" } };

    public Scrim()
    {
        Background = Brushes.Transparent;
        IsHitTestVisible = false;
        Opacity = 0;
        Child = shade;
    }

    /// <param name="window">The topmost modal window; null when there is none.</param>
    /// <param name="besideBoard">What may be shaded while a board stands beside the column; null for the whole stage.</param>
    internal void LieBelow(StageLayer? window, Rect? besideBoard)
    {
        IsHitTestVisible = window != null;
        // A page hides the column by itself, and the margins stay as they are.
        if (window is null or { IsPage: true } or { Dimming: 0 })
        {
            Opacity = 0;
            return;
        }
        // Windows that dim more than a dialog write light text on the scrim, which must then be dark.
        var area = window.Dimming <= DialogDimming ? besideBoard : null;
        shade.Classes.Set("paper", area != null);
        shade.HorizontalAlignment = area != null ? HorizontalAlignment.Left : HorizontalAlignment.Stretch;
        shade.Width = area?.Width ?? double.NaN;
        shade.Margin = new Thickness(area?.X ?? 0, area?.Y ?? 0, 0, 0);
        Opacity = area != null ? PaperOpacity : window.Dimming;
    }
}
