using Avalonia;
using Avalonia.Headless;
using Mochuan.Client.Ui;
using Mochuan.Client.Util;
using Mochuan.Runtime;
using Mochuan.Tests;

[assembly: CaptureConsole]
[assembly: AvaloniaTestApplication(typeof(TestApp))]

namespace Mochuan.Tests;

/// <summary>The client's application without a window of the desktop, but with real pixels. Every test gets a new one, and a new world with it.</summary>
public static class TestApp
{
    static readonly string folder = Directory.CreateTempSubdirectory("client").FullName;

    static TestApp() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);

    public static AppBuilder BuildAvaloniaApp() => AppBuilder
        .Configure(() =>
        {
            string own = Directory.CreateDirectory(Path.Combine(folder, Guid.NewGuid().ToString("N"))).FullName;
            new World(new Folders(own, own, PackagedFiles.Open)).Settle();
            return new ClientApplication();
        })
        .UseSkia()
        .UseHarfBuzz()
        .UseHeadless(new AvaloniaHeadlessPlatformOptions { UseHeadlessDrawing = false });
}
