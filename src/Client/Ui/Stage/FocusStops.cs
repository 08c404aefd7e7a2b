using Avalonia.Controls.Presenters;

namespace Mochuan.Client.Ui;

/// <summary>Which controls the keys can reach, and where they lie.</summary>
static class FocusStops
{
    /// <summary>How far neighbours may reach into each other.</summary>
    const double Overlap = 16;

    public static IEnumerable<Control> In(Visual area) => Parts(area).Where(IsStop);

    public static bool IsStop(Control part) => part.IsTabStop && IsUsable(part);

    /// <summary>
    /// In reading order: a panel holds what is docked to its right or its foot before the rest, the outermost first,
    /// and a long list its rows in the order in which they came into sight.
    /// </summary>
    public static IEnumerable<Control> Parts(Visual area)
    {
        var parts = area.GetVisualChildren().OfType<Control>();
        if (area is PagePanel { IsWide: true } page)
            parts = page.InOrder;
        else if (area is VirtualizingPanel)
            parts = parts.OrderBy(row => row.Bounds.Y).ThenBy(row => row.Bounds.X);
        else if (area is DockPanel)
        {
            var atEnd = parts.ToLookup(part => DockPanel.GetDock(part) is Dock.Right or Dock.Bottom);
            parts = atEnd[false].Concat(atEnd[true].Reverse());
        }
        return parts.SelectMany(WithInside);
    }

    /// <summary>What stands before a field's text comes before the field: Tab leads from there to the next one.</summary>
    static IEnumerable<Control> WithInside(Control part)
    {
        if (part is not TextBox { InnerLeftContent: Visual lead })
            return Parts(part).Prepend(part);
        var inside = Parts(part).ToLookup(lead.IsVisualAncestorOf);
        return [.. inside[true], part, .. inside[false]];
    }

    public static bool IsUsable(Control part) =>
        part is { Focusable: true, IsEffectivelyVisible: true, IsEffectivelyEnabled: true, Bounds: { Width: > 0, Height: > 0 } } and not StageLayer
        && !IsCovered(part);

    public static Rect PlaceIn(this Visual part, Visual area) => new Rect(part.Bounds.Size).TransformToAABB(part.TransformToVisual(area) ?? default);

    /// <summary>Some of it lies within every list around it.</summary>
    public static bool IsInSight(Control part) =>
        part.GetVisualAncestors().OfType<ScrollContentPresenter>().All(view => part.PlaceIn(view).Intersects(new Rect(view.Bounds.Size)));

    /// <summary>
    /// The nearest stop in a direction. Left and right keep to their row; up and down prefer what is in line.
    /// Where parts stand side by side, up and down stay in theirs, and left and right lead to the next.
    /// </summary>
    public static Control? Next(Control from, Vector way, IEnumerable<Control> stops)
    {
        var (start, part) = (new Rect(from.Bounds.Size), PartOf(from));
        var next = stops.Select(stop => (Stop: stop, Place: stop.PlaceIn(from), Part: PartOf(stop)))
            .Where(next => next.Stop != from && Ahead(next.Place) >= -Overlap)
            .Where(next => way.X == 0 ? IsInReach(next.Part) : !Equals(next.Part, part) || BesideRow(next.Place) < 0)
            .OrderBy(next => (part is not null || way.Y == 0) && !Equals(next.Part, part))
            .ThenBy(next => Ahead(next.Place) + Aside(next.Place))
            .FirstOrDefault().Stop;
        return way.X == 0 && next?.GetVisualParent() != from.GetVisualParent() ? Chosen(next) : next;

        // The head of a page stands above both of its parts.
        bool IsInReach(object? other) => Equals(other, part) || (other, part) is (null, bool) or (bool, null);

        double BesideRow(Rect place) => Math.Max(place.Top - start.Bottom, start.Top - place.Bottom);

        double BesideLine(Rect place) => Math.Max(place.Left - start.Right, start.Left - place.Right);

        double Ahead(Rect place) => way switch
        {
            { X: > 0 } => place.Left - start.Right,
            { X: < 0 } => start.Left - place.Right,
            { Y: > 0 } => place.Top - start.Bottom,
            _ => start.Top - place.Bottom,
        };

        // The centres only decide between equals.
        double Aside(Rect place) =>
            Math.Max(0, way.X == 0 ? BesideLine(place) : BesideRow(place)) / 4 + Point.Distance(place.Center, start.Center) / 100;
    }

    /// <summary>The focus enters a row or a list of choices at the one that holds.</summary>
    public static Control? Chosen(Control? stop) =>
        (stop is RadioButton && stop.GetVisualParent() is Panel row
            ? row.Children.FirstOrDefault(other => other is RadioButton { IsChecked: true } && IsUsable(other))
            : null) ?? stop;

    /// <summary>What stands beside others on a wide stage: the tabs' rail, or one of a page's two parts. Null for the rest.</summary>
    static object? PartOf(Control stop)
    {
        foreach (var step in stop.GetSelfAndVisualAncestors().OfType<Control>().TakeWhile(step => step is not StageLayer))
        {
            if (step is UI_FSceneBottom { IsRail: true })
                return step;
            if (step.GetVisualParent() is PagePanel { IsWide: true })
                return step.Classes.Contains("beside");
        }
        return null;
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
