namespace Mochuan.Drawing;

/// <summary>
/// The pictures of stones and boards at the sizes in use, shared by all controls that show them.
/// Drawing happens on the window's drawing thread: whoever draws holds the lock on this object meanwhile.
/// </summary>
public sealed class BoardPictures
{
    /// <summary>64 MB: several times what one screen needs. A window that is being resized leaves many sizes behind.</summary>
    const long MostPixels = 16_000_000;

    readonly Dictionary<object, (IBoardArt Picture, long Used)> pictures = [];
    long clock, pixels;

    /// <summary>The picture with this key, drawn now if it is new.</summary>
    public T Get<T>(object key, Func<T> draw) where T : IBoardArt
    {
        if (pictures.TryGetValue(key, out var known))
        {
            pictures[key] = known with { Used = ++clock };
            return (T)known.Picture;
        }
        var picture = draw();
        pictures[key] = (picture, ++clock);
        pixels += picture.Pixels;
        while (pixels > MostPixels && pictures.Count > 3)
            DropOldest();
        return picture;
    }

    void DropOldest()
    {
        var oldest = pictures.MinBy(entry => entry.Value.Used).Key;
        pictures.Remove(oldest, out var dropped);
        pixels -= dropped.Picture.Pixels;
        dropped.Picture.Dispose();
    }
}
