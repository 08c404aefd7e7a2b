namespace Mochuan.Runtime;

/// <summary>A file that is replaced whenever something in it has changed. A disk may take its time, so another thread writes it.</summary>
public sealed class BackgroundFile(string path)
{
    Task writing = Task.CompletedTask;

    public string Path => path;

    /// <summary>Replaces the whole file, after what was handed over before.</summary>
    public void Write(byte[] content) => writing = writing.ContinueWith(_ => AtomicFile.TryWrite(path, content), TaskScheduler.Default);

    /// <summary>Waits until everything is on disk.</summary>
    public void Wait() => writing.Wait();
}
