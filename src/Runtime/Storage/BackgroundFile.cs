namespace Mochuan.Runtime;

/// <summary>A file that is replaced whenever something in it has changed, in the order of the changes.</summary>
public sealed class BackgroundFile(string path)
{
    Task writing = Task.CompletedTask;

    public string Path => path;

    /// <summary>Replaces the whole file, after what was handed over before.</summary>
    public void Write(byte[] content) => writing = writing.ContinueWith(_ => AtomicFile.TryWrite(path, content), TaskScheduler.Default).Unwrap();

    /// <summary>Waits until everything is on disk.</summary>
    public void Wait() => writing.Wait();
}
