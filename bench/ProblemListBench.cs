using Avalonia.Headless;
using Avalonia.Threading;
using BenchmarkDotNet.Attributes;
using Mochuan.Client.Features.Lad;
using Mochuan.Practice.Problems;
using Mochuan.Tests;

namespace Mochuan.Bench;

/// <summary>
/// One frame of a list of 300 problems that is being scrolled, laid out and drawn whole without a graphics card. Each frame
/// brings a new row into sight, which is the most that a frame has to do. It should stay under 25 ms on a quiet machine.
/// </summary>
[MaxColumn, InvocationCount(1, 1), WarmupCount(100), IterationCount(100), Outliers(Perfolizer.Mathematics.OutlierDetection.OutlierMode.DontRemove)]
public class ProblemListBench
{
    const int Problems = 300, Rows = Problems / ProblemTiles.Columns - 5;

    readonly World world = TestFolders.StartWorld(TestFolders.New(), TestFolders.New());
    Window window = null!;
    PagedList list = null!;
    int row;

    [GlobalSetup]
    public void OpenList() => WindowThread.Run(() =>
    {
        // The toolkit also draws after a call has ended.
        world.MakeCurrent();
        var stage = AppUIManager.Inst.Stage = new Stage();
        window = new Window { Content = stage, Width = 720, Height = 1440 };
        window.Show();
        var page = Template.Load("ui://LADPractice/PracticeChess");
        stage.Show(page, WindowLevel.Scene);
        list = page.Child<PagedList>("chessList");
        list.ShowTiles(ProblemLibrary.All.Take(Problems).Select(problem => new ProblemTiles.Tile(problem.Sgf, $"{problem.Id}", default, () => { })));
        Scroll();
        if (list.Offset == 0)
            throw new InvalidOperationException("The list does not scroll.");
    });

    [Benchmark]
    public void ScrollOneRow() => WindowThread.Run(Scroll);

    [GlobalCleanup]
    public void Close() => WindowThread.Run(() =>
    {
        window.Close();
        world.Dispose();
    });

    void Scroll()
    {
        // Up to the top, down to the end, and again.
        list.Offset = Math.Abs(Rows - row++ % (2 * Rows)) * ProblemTiles.RowHeight;
        list.UpdateLayout();
        Dispatcher.UIThread.RunJobs();
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();
    }
}
