namespace Mochuan.Client.Ui;

public sealed partial class NetworkTextureManager
{
    /// <summary>Forgets a picture, so that the next load reads it from disk or, without its file, fetches it again.</summary>
    public void ClearCache(string address, bool removeFromDisk)
    {
        var key = PreferAnimatedUrl(address);
        shown.Remove(key);
        if (removeFromDisk)
            foreach (var path in CachePaths(key).Where(File.Exists))
                File.Delete(path);
    }
}
