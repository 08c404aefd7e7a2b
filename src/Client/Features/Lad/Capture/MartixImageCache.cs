namespace Mochuan.Client.Features.Lad;

/// <summary>Encoded thumbnails by their key, so that no problem is drawn twice.</summary>
public sealed class MartixImageCache
{
    readonly Dictionary<string, byte[]> _texture2Dcache = [];

    public bool HasTexture2DInPool(string key) => _texture2Dcache.ContainsKey(key);

    /// <summary>Empty for an unknown key.</summary>
    public byte[] GetTexture2DFromPool(string key) => _texture2Dcache.GetValueOrDefault(key, []);

    /// <summary>A key keeps its first picture.</summary>
    public void AddTexture2DToPool(string key, byte[] picture) => _texture2Dcache.TryAdd(key, picture);

    /// <summary>Drops every picture once there are more than so many.</summary>
    public void ForceGC(int count)
    {
        if (_texture2Dcache.Count > count)
            _texture2Dcache.Clear();
    }
}
