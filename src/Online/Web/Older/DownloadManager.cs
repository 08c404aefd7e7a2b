namespace Mochuan.Online.Web;

/// <summary>Fetches whole files in the background. Requests for the same file share one download.</summary>
/// <remarks>To keep a file, hand it to <see cref="FileManager.CreateModelFile"/>: it writes atomically.</remarks>
public sealed class DownloadManager : SingletonBase<DownloadManager>
{
    static readonly TimeSpan DownloadTimeout = TimeSpan.FromMinutes(5);

    readonly WebRequestMgr queue = new(DownloadTimeout);
    readonly Dictionary<string, TaskCompletionSource<byte[]?>> running = new(StringComparer.Ordinal);

    /// <summary>Null when the download failed. The next call tries again.</summary>
    public Task<byte[]?> Download(string address)
    {
        if (running.TryGetValue(address, out var same))
            return same.Task;
        var download = running[address] = new TaskCompletionSource<byte[]?>();
        queue.AddTask(address, reply =>
        {
            running.Remove(address);
            download.SetResult(reply.IsSuccess ? reply.Body : null);
        });
        return download.Task;
    }
}
