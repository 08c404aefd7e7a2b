namespace Mochuan.Runtime;

/// <summary>A file that is replaced whenever something in it has changed, in the order of the changes.</summary>
public sealed class BackgroundFile(string path)
{
    int refusals;

    /// <summary>The file of this path cannot be written. Raised once for each, on any thread.</summary>
    public static event Action<string>? Refused;

    public string Path => path;

    /// <summary>Done when everything is on disk that was handed over before.</summary>
    public Task Written { get; private set; } = Task.CompletedTask;

    /// <summary>Replaces the whole file, after what was handed over before.</summary>
    public void Write(byte[] content) => Written = Written.ContinueWith(
        async _ =>
        {
            if (!await AtomicFile.TryWrite(path, content))
                Refuse();
        },
        TaskScheduler.Default).Unwrap();

    /// <summary>For whoever must read the file before he writes it, and cannot.</summary>
    public void Refuse()
    {
        if (Interlocked.Increment(ref refusals) == 1)
            Refused?.Invoke(path);
    }
}
