using System.Diagnostics;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Rendering.Composition;
using Mochuan.Client.App;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Online;
using Mochuan.Runtime;
using Log = LegacyQivwq.Log;

namespace Mochuan.Desktop;

/// <summary>Logs how long after a click its result was drawn, when MOCHUAN_TIME_CLICKS is set; bench/clicks reads these lines.</summary>
sealed class ClickTimer(Window window) : Component
{
    Moment clicked = Moment.Now;
    bool isServerWorking;

    public static bool IsWanted => Environment.GetEnvironmentVariable("MOCHUAN_TIME_CLICKS") is { Length: > 0 };

    protected override void OnCreated()
    {
        window.AddHandler(InputElement.PointerReleasedEvent, (_, _) =>
        {
            clicked = Moment.Now;
            isServerWorking = false;
            Report();
        }, RoutingStrategies.Tunnel, handledEventsToo: true);
        // What a key opens is not the late result of the click before it.
        window.AddHandler(InputElement.KeyDownEvent, (_, _) => clicked = Moment.Now, RoutingStrategies.Tunnel, handledEventsToo: true);
        // Some windows open only with a server's reply. A hint comes by itself, and what follows a wait when the server is ready.
        this.Listen(eEventType.ON_SHOW_APPUI, data =>
        {
            if (data[0] is OneTimeHint || isServerWorking)
                return;
            isServerWorking = data[0] is WaitView;
            Report();
        });
    }

    async void Report()
    {
        var since = clicked;
        var compositor = ElementComposition.GetElementVisual(window)!.Compositor;
        // What fades in is still invisible in its first picture.
        await compositor.RequestCompositionBatchCommitAsync().Rendered;
        var drawn = await compositor.RequestCompositionBatchCommitAsync().Rendered
            .ContinueWith(_ => Moment.Now, TaskContinuationOptions.ExecuteSynchronously);
        var (time, work) = (Stopwatch.GetElapsedTime(since.Clock, drawn.Clock), drawn.Work - since.Work);
        Log.Info($"Drawn {(int)time.TotalMilliseconds} ms after the click, with {(int)work.TotalMilliseconds} ms of work");
    }

    /// <param name="Clock">The stopwatch's timestamp.</param>
    /// <param name="Work">The processor time of all threads, which a busy machine distorts far less.</param>
    readonly record struct Moment(long Clock, TimeSpan Work)
    {
        public static Moment Now => new(Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
    }
}
