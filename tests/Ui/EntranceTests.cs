using System.Runtime.CompilerServices;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Mochuan.Client.Ui;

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
