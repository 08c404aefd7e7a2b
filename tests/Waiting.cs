using System.Diagnostics;

namespace Mochuan.Tests;

/// <summary>Keeps the speed of the machine out of the tests: only what never happens makes one fail.</summary>
static class Patience
{
    static readonly TimeSpan Longest = TimeSpan.FromMinutes(2);

    /// <summary>For the time limits of web requests: on this clock none runs out.</summary>
    public static TimeProvider StoppedClock { get; } = new Stopped();

    /// <summary>Takes one step after the other while other threads are at work, and leaves them the processor in between.</summary>
    public static void Until(Func<bool> hasHappened, Action step, string what)
    {
        var (clock, idle) = (Stopwatch.StartNew(), new SpinWait());
        while (!hasHappened())
        {
            if (clock.Elapsed > Longest)
                throw new TimeoutException($"Still waiting for {what}");
            idle.SpinOnce();
            step();
        }
    }

    sealed class Stopped : TimeProvider
    {
        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            base.CreateTimer(callback, state, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }
}
