using Avalonia.Headless;
using Avalonia.Threading;
using BenchmarkDotNet.Attributes;
using Mochuan.Client.Features.Records;
using Mochuan.Tests;

namespace Mochuan.Bench;

/// <summary>The replay page on the longest record, in a tall window.</summary>
[MemoryDiagnoser]
public class ReplayBench
{
    readonly World world = TestFolders.StartWorld(TestFolders.New(), TestFolders.New());
    Window window = null!;
    int direction = 1;

    /// <summary>Counts the pixels too, which here means the whole window without a graphics card; else only the window's thread.</summary>
    [Params(false, true)]
    public bool Painted { get; set; }

    [GlobalSetup]
    public void OpenWindow()
    {
        Frame(() =>
        {
            window = new Window { Width = 520, Height = 1040, Content = AppUIManager.Inst.Stage = new Stage() };
            window.Show();
            GoNotationController.Open(new() { Path = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Records")).MaxBy(file => new FileInfo(file).Length)! });
        });
    }

    /// <summary>From the record's file to the first picture of a new page.</summary>
    [Benchmark]
    public void FirstBoard() => Frame(() =>
    {
        SceneMgr.Inst.Clear();
        GoNotationController.Open(AppData.Inst.Record);
    });

    /// <summary>One move back or on at the end of the game.</summary>
    [Benchmark]
    public void Step() => Frame(() => GoNotationController.Instance!.Try.Step(direction = -direction));

    [GlobalCleanup]
    public void CloseWindow() => WindowThread.Run(() =>
    {
        window.Close();
        world.Dispose();
    });

    void Frame(Action action) => WindowThread.Run(() =>
    {
        using var scope = world.Enter();
        action();
        world.Step();
        Dispatcher.UIThread.RunJobs();
        if (Painted)
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
    });
}
