namespace Mochuan.Client.Ui;

/// <summary>Lies below the topmost modal window and takes every click beside it.</summary>
public sealed class Scrim : Border
{
    const double PaperOpacity = 0.6;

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
        IsHitTestVisible = window is not null;
        // A page hides the column by itself, and the margins stay as they are.
        if (window is null or { IsPage: true } or { Dimming: 0 })
        {
            Opacity = 0;
            return;
        }
        shade.Classes.Set("paper", besideBoard is not null);
        shade.HorizontalAlignment = besideBoard is not null ? HorizontalAlignment.Left : HorizontalAlignment.Stretch;
        shade.Width = besideBoard?.Width ?? double.NaN;
        shade.Margin = new Thickness(besideBoard?.X ?? 0, besideBoard?.Y ?? 0, 0, 0);
        Opacity = besideBoard is not null ? PaperOpacity : window.Dimming;
    }
}
