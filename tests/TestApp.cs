using Avalonia;
using Avalonia.Headless;
using Mochuan.Tests;

[assembly: CaptureConsole]
[assembly: AvaloniaTestApplication(typeof(TestApp))]

namespace Mochuan.Tests;

/// <summary>The client's application without a window of the desktop, but with real pixels. Every test gets a new one, and a new world with it.</summary>
public static class TestApp
{
    public static AppBuilder BuildAvaloniaApp() => AppBuilder
        .Configure(() =>
        {
            MemoryCollector.IsOn = false;
            var folder = TestFolders.New();
            TestFolders.StartWorld(folder, folder).MakeCurrent();
            return new ClientApplication();
        })
        .UseSkia()
        .UseHarfBuzz()
        .UseHeadless(new AvaloniaHeadlessPlatformOptions { UseHeadlessDrawing = false });
}
