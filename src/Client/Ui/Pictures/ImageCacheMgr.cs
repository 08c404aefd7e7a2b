namespace Mochuan.Client.Ui;

/// <summary>Decoded pictures by their key, so that none is decoded twice. One that nothing shows any more may go; it is still on disk.</summary>
public sealed class ImageCacheMgr : SingletonBase<ImageCacheMgr>
{
    readonly Dictionary<string, WeakReference<WebPicture>> _texture2Dcache = new(StringComparer.Ordinal);

    public bool HasTexture2DInPool(string key) => GetTexture2DFromPool(key) is not null;

    public WebPicture? GetTexture2DFromPool(string key) =>
        _texture2Dcache.GetValueOrDefault(key)?.TryGetTarget(out var picture) == true ? picture : null;

    /// <summary>A key keeps its first picture.</summary>
    public void AddTexture2DToPool(string key, WebPicture picture)
    {
        if (!HasTexture2DInPool(key))
            _texture2Dcache[key] = new(picture);
    }

    public void Remove(string key) => _texture2Dcache.Remove(key);
}
