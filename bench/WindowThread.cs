using Avalonia;
using Avalonia.Headless;

namespace Mochuan.Bench;

/// <summary>The thread of all benchmarks with a window: the toolkit knows only one in a process.</summary>
static class WindowThread
{
    static readonly HeadlessUnitTestSession Session = HeadlessUnitTestSession.StartNew(typeof(WindowThread), AvaloniaTestIsolationLevel.PerAssembly);

    public static AppBuilder BuildAvaloniaApp() =>
        AppBuilder.Configure<ClientApplication>().UseSkia().UseHarfBuzz().UseHeadless(new() { UseHeadlessDrawing = false });

    public static void Run(Action action) => Session.Dispatch(action, CancellationToken.None).GetAwaiter().GetResult();
}
