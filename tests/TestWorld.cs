using System.Runtime.CompilerServices;

namespace Mochuan.Tests;

/// <summary>A client's world in a folder of its own. It is the current one of the test until the test ends.</summary>
sealed class TestWorld : IDisposable
{
    World.Scope scope;

    public TestWorld() => World = Start();

    public string Folder { get; } = TestFolders.New();

    public World World { get; private set; }

    /// <summary>Ends the client and starts it again with the same files.</summary>
    public void Restart()
    {
        Dispose();
        World = Start();
    }

    /// <summary>Runs frames while another thread is at work.</summary>
    public void Until(Func<bool> hasHappened, [CallerArgumentExpression(nameof(hasHappened))] string what = "") =>
        Waiting.Until(hasHappened, () => World.Step(), what);

    /// <summary>Runs frames until the task is done.</summary>
    public T Wait<T>(Task<T> task)
    {
        Wait((Task)task);
        return task.Result;
    }

    public void Wait(Task task)
    {
        Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        scope.Dispose();
        World.Dispose();
        Faults.Check();
    }

    World Start()
    {
        var world = TestFolders.StartWorld(Folder, Folder);
        scope = world.Enter();
        return world;
    }
}
