using System.Diagnostics;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Rendering.Composition;
using Mochuan.Client.App;
using Mochuan.Client.Util;
using Mochuan.Runtime;

namespace Mochuan.Desktop;

/// <summary>Logs how long after a click its result was drawn, when MOCHUAN_TIME_CLICKS is set; bench/clicks reads these lines.</summary>
sealed class ClickTimer(Window window) : Component
{
    long clicked = Stopwatch.GetTimestamp();

    public static bool IsWanted => Environment.GetEnvironmentVariable("MOCHUAN_TIME_CLICKS") is { Length: > 0 };

    protected override void OnCreated()
    {
        window.AddHandler(InputElement.PointerReleasedEvent, (_, _) =>
        {
            clicked = Stopwatch.GetTimestamp();
            Report();
        }, RoutingStrategies.Tunnel, handledEventsToo: true);
        // Some windows open only with a server's reply.
        this.Listen(eEventType.ON_SHOW_APPUI, _ => Report());
    }

    async void Report()
    {
        var since = clicked;
        var compositor = ElementComposition.GetElementVisual(window)!.Compositor;
        // What fades in is still invisible in its first picture.
        await compositor.RequestCompositionBatchCommitAsync().Rendered;
        var drawn = await compositor.RequestCompositionBatchCommitAsync().Rendered
            .ContinueWith(_ => Stopwatch.GetElapsedTime(since), TaskContinuationOptions.ExecuteSynchronously);
        LegacyQivwq.Log.Info(FormattableString.Invariant($"Drawn {drawn.TotalMilliseconds:F0} ms after the click"));
    }
}
