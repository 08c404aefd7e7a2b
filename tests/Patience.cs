using System.Diagnostics;

namespace Mochuan.Tests;

/// <summary>Keeps the speed of the machine out of the tests: only what never happens makes one fail.</summary>
static class Patience
{
    static readonly TimeSpan Longest = TimeSpan.FromMinutes(2);

    /// <summary>For the time limits of web requests: on this clock none runs out.</summary>
    public static TimeProvider StoppedClock { get; } = new Stopped();

    /// <summary>Takes one step after the other while other threads are at work.</summary>
    public static void Until(Func<bool> hasHappened, Action step, string what)
    {
        for (var clock = Stopwatch.StartNew(); !hasHappened(); Thread.Yield())
        {
            Assert.True(clock.Elapsed < Longest, $"Still waiting for {what}");
            step();
        }
    }

    sealed class Stopped : TimeProvider
    {
        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            base.CreateTimer(callback, state, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }
}
