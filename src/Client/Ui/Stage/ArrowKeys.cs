using Avalonia.Controls.Presenters;

namespace Mochuan.Client.Ui;

/// <summary>Arrows that no control has a use for move the focus, and scroll where there is only text. Home and End lead to the ends of a list, and a page up or down takes the ring along.</summary>
static class ArrowKeys
{
    const double ScrollStep = 120;
    const int MostLooks = 10;

    /// <summary>A plain list would look for a row that takes the focus itself, and scroll to its end on the way.</summary>
    public static void TakeFromLists()
    {
        InputElement.KeyDownEvent.AddClassHandler<ItemsPresenter>((rows, e) =>
        {
            if (rows.TemplatedParent is not SelectingItemsControl)
                Use(e);
        });
        InputElement.KeyDownEvent.AddClassHandler<ScrollContentPresenter>((view, e) =>
        {
            if (e is { Key: Key.PageUp or Key.PageDown, KeyModifiers: KeyModifiers.None, Source: Control part and not TextBox } && view.TemplatedParent is ScrollViewer list)
                e.Handled = MoveByPage(list, part, e.Key == Key.PageUp ? -1 : 1);
        });
    }

    public static void Use(KeyEventArgs e)
    {
        if (e is { Key: Key.Home or Key.End, Handled: false, KeyModifiers: KeyModifiers.None, Source: Control part and not TextBox })
            e.Handled = MoveToEnd(part, isLast: e.Key == Key.End);
        Vector? direction = e.Key switch { Key.Left => new(-1, 0), Key.Right => new(1, 0), Key.Up => new(0, -1), Key.Down => new(0, 1), _ => null };
        if (direction is not { } way || e is not { Handled: false, KeyModifiers: KeyModifiers.None, Source: Control from })
            return;
        // A board that is played on and a field have a use for their arrows.
        if (from is Board.RezovEvBoard { IsHitTestVisible: true } || from is TextBox && way.Y == 0
            || from.FindAncestorOfType<StageLayer>(includeSelf: true) is not { } layer)
            return;
        e.Handled = true;
        if (MoveInList(from, way) || ScrollText(layer, way))
            return;
        var stops = FocusStops.In(layer).Where(FocusStops.IsInSight);
        (from == layer ? stops.FirstOrDefault() : FocusStops.Next(from, way, stops))?.Focus(NavigationMethod.Directional);
    }

    /// <summary>The focus leaves a list only at its end, and skips nothing that has not been in sight.</summary>
    static bool MoveInList(Control from, Vector way)
    {
        if (from.GetVisualAncestors().OfType<ScrollViewer>().FirstOrDefault(list => CanScroll(list, way)) is not { } list)
            return false;
        var near = new Rect(list.Bounds.Size).Inflate(ScrollStep);
        if (FocusStops.Next(from, way, FocusStops.In(list)) is { } next && next.PlaceIn(list).Intersects(near))
            next.Focus(NavigationMethod.Directional);
        else
            list.Offset += way * ScrollStep;
        return true;
    }

    static bool MoveByPage(ScrollViewer list, Control from, int way)
    {
        var (start, place) = (list.Offset, from.PlaceIn(list).Center);
        list.Offset += new Vector(0, way * list.Viewport.Height);
        if (list.Offset == start)
            return MoveToEnd(from, isLast: way > 0);
        list.UpdateLayout();
        FocusStops.In(list).Where(FocusStops.IsInSight).MinBy(stop => Point.Distance(stop.PlaceIn(list).Center, place))?.Focus(NavigationMethod.Directional);
        return true;
    }

    static bool MoveToEnd(Control from, bool isLast)
    {
        if (from.FindAncestorOfType<ItemsControl>() is not { ItemCount: > 0 } rows || rows.FindAncestorOfType<ScrollViewer>() is not { } list)
            return false;
        // A long list guesses the heights of rows that it has not shown yet, and may never settle.
        var height = double.NaN;
        for (var looks = 0; looks < MostLooks && height != list.Extent.Height; looks++)
        {
            height = list.Extent.Height;
            list.Offset = new Vector(list.Offset.X, isLast ? height : 0);
            list.UpdateLayout();
        }
        // The first row may be a heading.
        var stops = Enumerable.Range(0, rows.ItemCount)
            .Select(index => rows.ContainerFromIndex(isLast ? rows.ItemCount - 1 - index : index))
            .TakeWhile(row => row is not null)
            .Select(row => FocusStops.In(row!).ToList())
            .FirstOrDefault(stops => stops.Count > 0);
        // A row may hold several entries of one kind; buttons with other names only belong to them.
        if (stops is [var first, ..])
            (isLast ? stops.Last(stop => stop.Name == first.Name) : first).Focus(NavigationMethod.Directional);
        return true;
    }

    static bool ScrollText(StageLayer layer, Vector way)
    {
        var text = layer.GetVisualDescendants().OfType<ScrollViewer>().LastOrDefault(view =>
            view is { IsEffectivelyVisible: true, TemplatedParent: not TextBox } && FocusStops.IsInSight(view) && CanScroll(view, way)
            && !FocusStops.In(view).Any(FocusStops.IsInSight));
        text?.Offset += way * ScrollStep;
        return text is not null;
    }

    static bool CanScroll(ScrollViewer view, Vector way) => Vector.Dot(way.X + way.Y > 0 ? view.ScrollBarMaximum - view.Offset : -view.Offset, way) >= 1;
}
