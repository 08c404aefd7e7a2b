namespace Mochuan.Tests.Runtime;

public sealed class WatchdogTests
{
    [Theory]
    //  seconds until each answer, then never again; seconds of work at the start
    [InlineData("0", 0, "report at 11, end at 31")]
    [InlineData("9 9 9", 0, "report at 40, end at 60")]
    [InlineData("45", 40, "report at 30, report at 56, end at 76")]
    [InlineData("999", 999, "report at 30, end at 90")]
    [InlineData("12 25 1", 0, "report at 10, report at 23, report at 51, end at 71")]
    public void A_thread_that_stands_still_is_reported_and_then_ends_the_program(string answers, int work, string happened)
    {
        var (slept, log) = (0, new List<string>());
        var waiting = new Queue<int>(answers.Split(' ').Select(int.Parse));
        (int At, Action Give)? next = null;
        new Watchdog(
            answer => next = waiting.TryDequeue(out var seconds) ? (slept + seconds * 1000, answer) : null,
            () => (slept < work * 1000, Math.Min(slept / 1000.0, work)),
            milliseconds =>
            {
                slept += milliseconds;
                if (next is var (at, give) && slept >= at)
                    give();
            },
            () => Note("report"), () => Note("end")).Run();
        Assert.Equal(happened, string.Join(", ", log));

        void Note(string what) => log.Add($"{what} at {slept / 1000}");
    }

    [Fact]
    public void What_a_thread_waits_for_is_told()
    {
        using var gate = new ManualResetEventSlim(false, spinCount: 0);
        var thread = new Thread(gate.Wait) { IsBackground = true, Name = "Stuck" };
        thread.Start();
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux tells");
        Assert.True(SpinWait.SpinUntil(() => ThreadStates.Describe().Split('\n').Any(line => line.Contains(" Stuck: ") && !line.Contains("running")), TimeSpan.FromSeconds(20)));
        gate.Set();
    }
}
