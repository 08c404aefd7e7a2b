namespace Mochuan.Client.Ui.Board;

/// <summary>
/// The pictures of stones and boards at the sizes in use, shared by all controls that show them.
/// Drawing happens on the window's drawing thread: whoever draws holds the lock on this object meanwhile.
/// </summary>
public sealed class BoardPictures
{
    /// <summary>More than one frame ever needs; a window that is being resized leaves many sizes behind.</summary>
    const int Most = 48;

    readonly Dictionary<object, (IDisposable Picture, long Used)> pictures = [];
    long clock;

    /// <summary>The picture with this key, drawn now if it is new.</summary>
    public T Get<T>(object key, Func<T> draw) where T : IDisposable
    {
        var picture = pictures.TryGetValue(key, out var known) ? (T)known.Picture : draw();
        pictures[key] = (picture, ++clock);
        if (pictures.Count > Most) DropOldest();
        return picture;
    }

    void DropOldest()
    {
        object oldest = pictures.MinBy(entry => entry.Value.Used).Key;
        pictures.Remove(oldest, out var dropped);
        dropped.Picture.Dispose();
    }
}
