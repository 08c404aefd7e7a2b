namespace Mochuan.Runtime;

/// <summary>Notices a thread that has stood still for ten seconds, and ends the program if it stays so: a restart is better than a dead window.</summary>
/// <remarks>
/// Time is counted in the naps of the watching thread: it stands while the program is suspended. A thread that works, or would
/// if a busy machine had a processor for it, does not stand still.
/// </remarks>
/// <param name="ask">Has the other thread run something as soon as it can.</param>
/// <param name="works">Whether the other thread runs, or only waits for a processor.</param>
/// <param name="nap">Sleeps for some milliseconds.</param>
/// <param name="report">Tells that the thread stands still.</param>
/// <param name="end">Ends the program.</param>
public sealed class Watchdog(Action<Action> ask, Func<bool> works, Action<int> nap, Action report, Action end)
{
    const int ShortNap = 20, Rest = 1000;
    const int NapsUntilReport = 10_000 / ShortNap, NapsUntilEnd = 30_000 / ShortNap;

    /// <summary>Watches until it has ended the program.</summary>
    public void Run()
    {
        while (IsAnswered())
            nap(Rest);
        end();
    }

    bool IsAnswered()
    {
        var isAnswered = false;
        ask(() => Volatile.Write(ref isAnswered, true));
        for (var naps = 0; naps < NapsUntilEnd;)
        {
            nap(ShortNap);
            if (Volatile.Read(ref isAnswered))
                return true;
            if (!works() && ++naps == NapsUntilReport)
                report();
        }
        return false;
    }
}
