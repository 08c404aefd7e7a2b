using System.Runtime.CompilerServices;
using Avalonia.Headless;

namespace Mochuan.Tests.Ui;

public sealed class EntranceTests
{
    [AvaloniaFact]
    public void An_entrance_that_never_came_into_sight_does_not_keep_its_control()
    {
        // Leaving a calm stage is what sets a sheet's entrance.
        var stage = new Stage();
        stage.SetValue(Stage.IsCalmProperty, true);
        var window = new Window { Content = stage };
        window.Show();
        var sheet = AddHiddenAndRemove(window, stage);
        Waiting.Until(() => !sheet.IsAlive, () =>
        {
            window.CaptureRenderedFrame()?.Dispose();
            GC.Collect();
        }, "the sheet to be collected");
        window.Close();
    }

    [AvaloniaFact]
    public void A_window_that_was_hidden_while_it_opened_is_seen_when_it_is_shown_again()
    {
        var stage = new Stage();
        stage.Show(new Border(), WindowLevel.Scene);
        var window = new Window { Content = stage };
        window.Show();
        // The first entrance of all takes its whole time for one frame.
        stage.Show(new Border(), WindowLevel.Normal);
        window.CaptureRenderedFrame()?.Dispose();
        var layer = stage.Show(new Border(), WindowLevel.Normal);
        window.CaptureRenderedFrame()?.Dispose();
        layer.Shown = false;
        window.CaptureRenderedFrame()?.Dispose();
        layer.Shown = true;
        Waiting.Until(
            () => layer.Opacity == 1,
            () => window.CaptureRenderedFrame()?.Dispose(),
            "the window to be seen");
        window.Close();
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference AddHiddenAndRemove(Window window, Stage stage)
    {
        var sheet = new Border { Classes = { "sheet" }, IsVisible = false };
        var layer = stage.Show(new ContentControl { IsVisible = false, Content = sheet }, WindowLevel.Scene);
        window.CaptureRenderedFrame()?.Dispose();
        layer.Close();
        return new(sheet);
    }
}
