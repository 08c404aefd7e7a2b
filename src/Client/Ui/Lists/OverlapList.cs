namespace Mochuan.Client.Ui;

/// <summary>A list that a server sends page by page; a page received again replaces the one before.</summary>
public sealed partial class OverlapList<T>
{
    readonly List<T> items = [];

    public IReadOnlyList<T> List => items;

    /// <summary>Where the page received last begins.</summary>
    public int CurIndex { get; private set; }

    /// <summary>The total that the server gave with that page.</summary>
    public int TotalCount { get; private set; }

    /// <summary>Lays a page over the list. One that would leave a gap is left out.</summary>
    public void AddList(IReadOnlyList<T> page, int startIndex, int totalCount)
    {
        if (startIndex < 0 || startIndex > items.Count)
        {
            Log.Error($"A page that begins at {startIndex} does not join a list of {items.Count}");
            return;
        }
        items.RemoveRange(startIndex, Math.Min(page.Count, items.Count - startIndex));
        items.InsertRange(startIndex, page);
        CurIndex = startIndex;
        TotalCount = totalCount;
    }
}
