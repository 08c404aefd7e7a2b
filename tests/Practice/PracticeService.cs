using System.Diagnostics;
using System.Runtime.CompilerServices;
using Mochuan.Practice;
using Mochuan.Runtime;

namespace Mochuan.Tests.Practice;

/// <summary>The whole practice service in the test's process, on a clock that can jump.</summary>
sealed class PracticeService : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    readonly string folder = Directory.CreateTempSubdirectory("practice").FullName;
    readonly Stopwatch stopwatch = Stopwatch.StartNew();
    TimeSpan skipped;

    public PracticeService([CallerFilePath] string here = "")
    {
        var assets = Path.Combine(Path.GetDirectoryName(here)!, "../../src/Client/Assets");
        Server = new PracticeServer(new Folders(folder, folder, path => File.OpenRead(Path.Combine(assets, path))));
        Wait(Server.Open());
    }

    public PracticeServer Server { get; }

    public HttpClient Http { get; } = new();

    /// <summary>A player who has logged in by name and signed in at the gateway.</summary>
    public PracticePlayer LogIn(string name) => new(this, name);

    public void Until(Func<bool> hasHappened, [CallerArgumentExpression(nameof(hasHappened))] string what = "")
    {
        for (var start = stopwatch.Elapsed; !hasHappened(); Tick())
            Assert.True(stopwatch.Elapsed - start < patience, $"Still waiting for {what}");
    }

    public void Wait(Task task)
    {
        Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public T Wait<T>(Task<T> task)
    {
        Wait((Task)task);
        return task.Result;
    }

    /// <summary>Lets seconds pass in no time, frame by frame.</summary>
    public void Pass(double seconds)
    {
        for (var frame = 0; frame < seconds / World.FrameSeconds; frame++)
        {
            skipped += TimeSpan.FromSeconds(World.FrameSeconds);
            Tick();
        }
    }

    void Tick()
    {
        Server.World.Tick(stopwatch.Elapsed + skipped);
        Thread.Yield();
    }

    public void Dispose()
    {
        Server.DisposeAsync().AsTask().Wait();
        Directory.Delete(folder, recursive: true);
    }
}
