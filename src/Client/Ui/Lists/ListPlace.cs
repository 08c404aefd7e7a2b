namespace Mochuan.Client.Ui;

/// <summary>Which row a list shows first. The list can go back to it once its rows stand in another number of columns.</summary>
sealed class ListPlace
{
    /// <summary>A panel that has built none of its rows yet only guesses where they lie.</summary>
    const int MostTries = 4;

    readonly ScrollViewer scroll;
    readonly ItemsControl rows;
    readonly int first;
    readonly double top;
    Vector restored;

    ListPlace(ScrollViewer scroll, ItemsControl rows, Control row)
    {
        (this.scroll, this.rows) = (scroll, rows);
        (first, top) = (rows.IndexFromContainer(row), row.PlaceIn(scroll).Top);
    }

    /// <summary>Of all lists that have been scrolled.</summary>
    /// <param name="former">Places that were restored before. They still hold where nobody has scrolled since: the first row of a line is not always theirs.</param>
    public static List<ListPlace> In(Visual page, List<ListPlace> former) =>
    [
        .. page.GetVisualDescendants().OfType<ScrollViewer>()
            .Where(scroll => scroll is { Offset.Y: > 0, IsEffectivelyVisible: true })
            .SelectMany(scroll => former.Where(place => place.scroll == scroll && place.restored == scroll.Offset).Concat(Shown(scroll)).Take(1)),
    ];

    public void Restore()
    {
        for (var tries = 0; tries < MostTries; tries++)
        {
            if (rows.ContainerFromIndex(first) is null)
                rows.ScrollIntoView(first);
            rows.UpdateLayout();
            var distance = rows.ContainerFromIndex(first) is { } row ? row.PlaceIn(scroll).Top - top : 0;
            restored = scroll.Offset;
            if (Math.Abs(distance) < 1)
                return;
            scroll.Offset += new Vector(0, distance);
            rows.UpdateLayout();
        }
    }

    static IEnumerable<ListPlace> Shown(ScrollViewer scroll) =>
        from rows in scroll.GetVisualDescendants().OfType<ItemsControl>()
        let row = rows.GetRealizedContainers().Where(row => row.PlaceIn(scroll).Bottom > 0).MinBy(rows.IndexFromContainer)
        where row is not null
        select new ListPlace(scroll, rows, row);
}
