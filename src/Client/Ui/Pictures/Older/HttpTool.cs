namespace Mochuan.Client.Ui;

/// <summary>Fetches each address once, four at a time, and keeps what came for the whole run. A failed download calls nobody back.</summary>
public sealed class HttpTool : SingletonBase<HttpTool>
{
    const int MostAtOnce = 4;

    static readonly TimeSpan DownloadTimeOut = TimeSpan.FromSeconds(5);

    readonly Dictionary<string, DownCache> finished = [];
    readonly Dictionary<string, List<Action<DownCache>>> callbacks = [];
    readonly OrderedDictionary<string, string> waiting = [];
    readonly HashSet<string> running = [];

    /// <param name="url">What is kept already is handed over before this returns.</param>
    /// <param name="hashKey">The first caller's own key; it comes back with the result.</param>
    /// <param name="callback">Called once, however often it is given.</param>
    public void Download(string url, string hashKey, Action<DownCache> callback)
    {
        if (finished.TryGetValue(url, out var known))
        {
            callback(known);
            return;
        }
        callbacks.TryAdd(url, []);
        if (!callbacks[url].Contains(callback))
            callbacks[url].Add(callback);
        if (!running.Contains(url))
            waiting.TryAdd(url, hashKey);
        StartNext();
    }

    /// <summary>Withdraws one callback, or all. A download that is running still ends and is kept.</summary>
    public void RemoveHandle(string url, Action<DownCache>? callback = null)
    {
        if (!callbacks.TryGetValue(url, out var asked))
            return;
        asked.RemoveAll(each => callback is null || each == callback);
        if (asked.Count == 0 && callbacks.Remove(url))
            waiting.Remove(url);
    }

    void StartNext()
    {
        if (waiting.Count == 0 || running.Count >= MostAtOnce)
            return;
        var (url, hashKey) = waiting.GetAt(0);
        waiting.RemoveAt(0);
        running.Add(url);
        Fetch(url, hashKey).Forget();
    }

    async Task Fetch(string url, string hashKey)
    {
        var reply = await WebClient.Inst.Get(url, DownloadTimeOut);
        running.Remove(url);
        callbacks.Remove(url, out var asked);
        StartNext();
        if (!reply.IsSuccess)
            return;
        var result = finished[url] = new(reply, url, hashKey);
        asked?.ForEach(callback => callback(result));
    }

    public sealed record DownCache(WebReply Reply, string url, string hashKey)
    {
        /// <summary>Decoded when it is first asked for; null for a GIF and for what is no picture.</summary>
        public Bitmap? tex =>
            field ??= ImageTypeHelper.GetImageType(Reply.Body) == ImageTypeHelper.ImageType.Gif ? null : WebPicture.Decode(Reply.Body)?.Image;
    }
}
