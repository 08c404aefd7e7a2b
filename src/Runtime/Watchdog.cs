namespace Mochuan.Runtime;

/// <summary>Notices a thread that has stood still for ten seconds, and ends the program if it stays so: a restart is better than a dead window.</summary>
/// <remarks>
/// Time is counted in the naps of the watching thread: it stands while the program is suspended. A thread that only waits for a
/// busy machine's processor does not stand still. One that works may be at something long, so its time counts a third: at 90 seconds
/// of processor time it works for ever.
/// </remarks>
/// <param name="ask">Has the other thread run something as soon as it can.</param>
/// <param name="look">Whether the other thread runs, or only waits for a processor, and for how many seconds it has had one so far.</param>
/// <param name="nap">Sleeps for some milliseconds.</param>
/// <param name="report">Tells that the thread stands still.</param>
/// <param name="end">Ends the program.</param>
public sealed class Watchdog(Action<Action> ask, Func<(bool Works, double Worked)> look, Action<int> nap, Action report, Action end)
{
    const int ShortNap = 20, Rest = 1000;
    const double SecondsUntilReport = 10, SecondsUntilEnd = 30, WeightOfWork = 1 / 3.0;

    /// <summary>Watches until it has ended the program.</summary>
    public void Run()
    {
        while (IsAnswered())
            nap(Rest);
        end();
    }

    bool IsAnswered()
    {
        var (isAnswered, isReported) = (false, false);
        ask(() => Volatile.Write(ref isAnswered, true));
        var (before, naps) = (look().Worked, 0);
        while (true)
        {
            nap(ShortNap);
            if (Volatile.Read(ref isAnswered))
                return true;
            var (works, worked) = look();
            if (!works)
                naps++;
            var seconds = naps * ShortNap / 1000.0 + (worked - before) * WeightOfWork;
            if (seconds >= SecondsUntilReport && !isReported)
            {
                isReported = true;
                report();
            }
            if (seconds >= SecondsUntilEnd)
                return false;
        }
    }
}
