using System.Diagnostics;
using Mochuan.Client.Util;
using Mochuan.Runtime;

namespace Mochuan.Tests;

/// <summary>A client's world in a folder of its own. It is the current one of the test until the test ends.</summary>
sealed class TestWorld : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    World.Scope scope;

    public TestWorld()
    {
        Folder = Directory.CreateTempSubdirectory("client").FullName;
        World = Start();
    }

    public string Folder { get; }

    public World World { get; private set; }

    /// <summary>Ends the client and starts it again with the same files.</summary>
    public void Restart()
    {
        End();
        World = Start();
    }

    /// <summary>Runs frames until the task is done.</summary>
    public T Wait<T>(Task<T> task)
    {
        Wait((Task)task);
        return task.Result;
    }

    public void Wait(Task task)
    {
        for (var clock = Stopwatch.StartNew(); !task.IsCompleted; Thread.Yield())
        {
            Assert.True(clock.Elapsed < Patience, "The task does not end");
            World.Step();
        }
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        End();
        Directory.Delete(Folder, recursive: true);
    }

    World Start()
    {
        var world = new World(new Folders(Folder, Folder, PackagedFiles.Open));
        scope = world.Enter();
        return world;
    }

    void End()
    {
        scope.Dispose();
        World.Dispose();
    }
}
