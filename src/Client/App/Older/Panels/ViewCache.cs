namespace Mochuan.Client.App;

/// <summary>The open views of one manager, the latest on top, and the closed ones that wait to be used again.</summary>
sealed class ViewCache<TView> where TView : CachedView
{
    readonly List<TView> open = [], closed = [];

    /// <summary>A view whose object somebody destroyed does not count.</summary>
    public IEnumerable<TView> Open => open.Where(view => view);

    public TView? Top => Open.LastOrDefault();

    /// <summary>Brings the one view of this class to the top, making it if need be; null when its template cannot be shown.</summary>
    public T? Show<T>() where T : TView, new()
    {
        if (Open.FirstOrDefault(IsAsked) is { } shown)
            Close(shown);
        var view = (T?)closed.Find(IsAsked) ?? new T();
        var wasCached = closed.Remove(view);
        if (!wasCached && !view.PutOnStage())
            return null;
        open.Add(view);
        view.OnReset();
        view.OnShow();
        if (wasCached)
            view.BringToTop();
        view.Announce();
        return view;

        static bool IsAsked(TView other) => other && other.GetType() == typeof(T);
    }

    public void Close(TView view)
    {
        open.Remove(view);
        closed.Add(view);
        view.OnHide();
    }

    public void Delete(TView view)
    {
        open.Remove(view);
        closed.Remove(view);
        if (!view)
            return;
        view.OnDelete();
        view.TakeOff();
    }

    public void Clear()
    {
        foreach (var view in closed.Concat(open).Reverse())
            Delete(view);
    }
}
