using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Presenters;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace Mochuan.Client.Ui;

/// <summary>Which controls the keys can reach, and where they lie.</summary>
static class FocusStops
{
    /// <summary>In the order of the template.</summary>
    public static IEnumerable<Control> In(Visual area) =>
        area.GetVisualDescendants().OfType<Control>().Where(part => part.IsTabStop && IsUsable(part));

    public static bool IsUsable(Control part) =>
        part is { Focusable: true, IsEffectivelyVisible: true, IsEffectivelyEnabled: true, Bounds: { Width: > 0, Height: > 0 } } and not StageLayer
        && !IsCovered(part);

    public static Rect PlaceIn(this Visual part, Visual area) => new Rect(part.Bounds.Size).TransformToAABB(part.TransformToVisual(area) ?? default);

    /// <summary>Some of it lies within every list around it.</summary>
    public static bool IsInSight(Control part) =>
        part.GetVisualAncestors().OfType<ScrollContentPresenter>().All(view => part.PlaceIn(view).Intersects(new Rect(view.Bounds.Size)));

    /// <summary>The nearest stop in a direction; one that is in line counts before one that lies aside.</summary>
    public static Control? Next(Control from, Vector way, IEnumerable<Control> stops)
    {
        var start = from.PlaceIn(from);
        return stops.Where(stop => stop != from && Ahead(stop.PlaceIn(from)) >= 0).MinBy(stop => Distance(stop.PlaceIn(from)));

        // Neighbours may overlap a little.
        double Ahead(Rect place) => 16 + way switch
        {
            { X: > 0 } => place.Left - start.Right,
            { X: < 0 } => start.Left - place.Right,
            { Y: > 0 } => place.Top - start.Bottom,
            _ => start.Top - place.Bottom,
        };

        double Distance(Rect place)
        {
            var offset = place.Center - start.Center;
            var (aside, reach) = way.X == 0 ? (Math.Abs(offset.X), place.Width + start.Width) : (Math.Abs(offset.Y), place.Height + start.Height);
            var gap = Math.Max(0, aside + 1 - reach / 2);
            return Ahead(place) + aside / 100 + (way.X == 0 ? gap / 4 : gap * 1000);
        }
    }

    /// <summary>A sheet or menu of the same screen lies over all of it.</summary>
    static bool IsCovered(Control part)
    {
        Visual subject = part;
        foreach (var step in part.GetSelfAndVisualAncestors().TakeWhile(step => step is not StageLayer))
        {
            // A row can be scrolled to wherever its list is free.
            if (step is ScrollViewer)
                subject = step;
            if (step.GetVisualParent() is Panel panel and not (StackPanel or VirtualizingPanel)
                && panel.Children.SkipWhile(child => child != step).Skip(1).Any(later => later.ZIndex >= step.ZIndex && Covers(later, subject)))
                return true;
        }
        return false;
    }

    static bool Covers(Visual cover, Visual subject) =>
        cover is InputElement { IsVisible: true, IsHitTestVisible: true }
        && new Rect(cover.Bounds.Size).Inflate(1).Contains(subject.PlaceIn(cover))
        && (cover is Border { Background: not null } or Panel { Background: not null } or ContentPresenter { Background: not null }
            || cover.GetVisualChildren().Any(child => Covers(child, subject)));
}
