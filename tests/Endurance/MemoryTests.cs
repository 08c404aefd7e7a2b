using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Threading;
using Mochuan.Client.App;
using Mochuan.Client.Util;
using Mochuan.Gallery;

namespace Mochuan.Tests.Endurance;

/// <summary>The gallery's samples open the screens and windows, one after the other in the same client.</summary>
[Collection(typeof(Alone))]
public sealed class MemoryTests : IDisposable
{
    const int Rounds = 20;

    readonly Tile tile = new("", UILanguage.English, Shape.Tall, TestFolders.New());
    readonly ViewWatch views = new();
    readonly Window window = new();

    [AvaloniaFact]
    public void Closed_views_are_collected_and_memory_stays_level()
    {
        using var scope = tile.World.Enter();
        (window.Width, window.Height, window.Content) = (tile.Size.Width, tile.Size.Height, tile.Stage);
        window.DrawCoarsely();
        window.Show();
        // The samples are painted by the gallery's test; here it would only take time.
        window.Opacity = 0;
        views.Listen();

        var oneForEachView = Catalogue.SampleNames.Where(ShowsAnotherView).ToList();
        var first = SettledMemory();
        for (var round = 1; round < Rounds; round++)
            oneForEachView.ForEach(OpenAndClose);
        var last = SettledMemory();

        TestContext.Current.TestOutputHelper!.WriteLine(
            $"{views.Seen.Count} views: {first >> 10} KB after the first round, {last >> 10} KB after the last\n" +
            $"Without a sample: {string.Join(' ', ViewWatch.All.Except(views.Seen))}");
        Assert.InRange(last, 0, first * 1.1);
    }

    public void Dispose()
    {
        window.Close();
        tile.Dispose();
    }

    bool ShowsAnotherView(string sample)
    {
        var known = views.Seen.Count;
        OpenAndClose(sample);
        return views.Seen.Count > known;
    }

    void OpenAndClose(string sample)
    {
        Catalogue.Show(sample, pages: []);
        Draw();
        tile.World.Step(2);
        AppRoot.Inst.ClearStage();
        // Some samples put a bare control on the stage.
        tile.Stage.Layers.ToList().ForEach(layer => layer.Close());
        tile.World.Step();
        Faults.Check();
    }

    long SettledMemory()
    {
        // Toasts and time-outs end.
        tile.World.Step(2400);
        Draw();
        var survivors = views.Survivors(tile.World);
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
