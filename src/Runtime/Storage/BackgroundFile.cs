namespace Mochuan.Runtime;

/// <summary>A file that is replaced whenever something in it has changed, in the order of the changes.</summary>
public sealed class BackgroundFile(string path)
{
    public string Path => path;

    /// <summary>Done when everything is on disk that was handed over before.</summary>
    public Task Written { get; private set; } = Task.CompletedTask;

    /// <summary>Replaces the whole file, after what was handed over before.</summary>
    public void Write(byte[] content) => Written = Written.ContinueWith(_ => AtomicFile.TryWrite(path, content), TaskScheduler.Default).Unwrap();
}
