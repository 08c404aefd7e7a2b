using System.Diagnostics;
using Avalonia.Headless;
using Avalonia.Threading;
using Mochuan.Gallery;

namespace Mochuan.Tests.Endurance;

/// <summary>The gallery's samples open the screens and windows, one after the other in the same client.</summary>
[Collection(typeof(Alone))]
public sealed class MemoryTests
{
    const int Rounds = 20;

    static readonly TimeSpan LongestAnimation = TimeSpan.FromSeconds(20), PoolsEmptied = TimeSpan.FromSeconds(90);

    readonly ViewWatch views = new();

    [AvaloniaFact]
    public void Closed_views_are_collected_and_memory_stays_level()
    {
        using var window = new SampleWindow(UILanguage.English, Shape.Tall);
        // The samples are painted by the gallery's test; here it would only take time.
        window.Window.Opacity = 0;
        views.Listen();

        var oneForEachView = Catalogue.SampleNames.Where(sample => ShowsAnotherView(window, sample)).ToList();
        // Both figures are taken after the same views, so that pools and caches hold the same.
        oneForEachView.ForEach(sample => OpenAndClose(window, sample));
        var first = SettledMemory(window);
        for (var round = 1; round < Rounds; round++)
            oneForEachView.ForEach(sample => OpenAndClose(window, sample));
        var last = SettledMemory(window);
        // Pools give their buffers back in real time; what has leaked stays.
        for (var watch = Stopwatch.StartNew(); last > first * 1.1 && watch.Elapsed < PoolsEmptied;)
            last = SettledMemory(window);

        TestContext.Current.TestOutputHelper!.WriteLine(
            $"{views.Seen.Count} views: {first >> 10} KB after the first round, {last >> 10} KB after the last");
        Assert.InRange(last, 0, first * 1.1);
    }

    bool ShowsAnotherView(SampleWindow window, string sample)
    {
        var known = views.Seen.Count;
        OpenAndClose(window, sample);
        return views.Seen.Count > known;
    }

    void OpenAndClose(SampleWindow window, string sample)
    {
        window.Show(sample);
        Draw();
        window.World.Step(2);
        window.Clear();
        Faults.Check();
    }

    long SettledMemory(SampleWindow window)
    {
        // Toasts and time-outs end.
        window.World.Step(2400);
        Draw();
        var survivors = views.Survivors(window.World);
        // The toolkit's animations run in real time, and hold their view until they end.
        for (var watch = Stopwatch.StartNew(); survivors.Count > 0 && watch.Elapsed < LongestAnimation;)
        {
            Draw();
            survivors = views.Survivors(window.World);
        }
        Assert.True(survivors.Count == 0, string.Join('\n', survivors));
        return GC.GetTotalMemory(forceFullCollection: true);
    }

    static void Draw()
    {
        Dispatcher.UIThread.RunJobs();
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();
        Dispatcher.UIThread.RunJobs();
    }
}
