using System.Diagnostics;

namespace Mochuan.Tests;

/// <summary>Keeps the speed of the machine out of the tests: only what never happens makes one fail.</summary>
static class Waiting
{
    /// <summary>Long enough for a busy machine; while writing a test, TEST_WAIT_SECONDS makes it fail sooner.</summary>
    static readonly TimeSpan TimeLimit =
        TimeSpan.FromSeconds(int.TryParse(Environment.GetEnvironmentVariable("TEST_WAIT_SECONDS"), out var seconds) ? seconds : 120);

    /// <summary>Raised before each step; what a listener throws ends the wait.</summary>
    public static event Action? Stepping;

    /// <summary>For the time limits of web requests: on this clock none runs out.</summary>
    public static TimeProvider StoppedClock { get; } = new Stopped();

    /// <summary>Repeats the step until the condition holds, yielding to other threads in between.</summary>
    public static void Until(Func<bool> hasHappened, Action step, string what)
    {
        var (clock, idle) = (Stopwatch.StartNew(), new SpinWait());
        while (!hasHappened())
        {
            Stepping?.Invoke();
            if (clock.Elapsed > TimeLimit)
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
