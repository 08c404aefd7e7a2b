namespace Mochuan.Runtime;

/// <summary>Routines and delayed calls.</summary>
public sealed partial class World
{
    readonly List<Routine> routines = [];
    readonly PriorityQueue<DelayedCall, (double Due, long Order)> calls = new();
    readonly Queue<(DelayedCall Call, double Time)> dueCalls = [];
    long nextCall;

    /// <summary>A small tolerance: 40 frames of 0.025 s must make a second in spite of rounding.</summary>
    internal bool IsDue(double time) => time <= Time + 1e-9;

    internal Routine Run(Component host, IEnumerator<Wait?> steps)
    {
        var routine = new Routine(this, host, steps);
        // The first part runs inside the call that starts the routine.
        routine.GoOn(atEndOfFrame: false);
        if (!routine.IsOver)
            routines.Add(routine);
        return routine;
    }

    internal DelayedCall Delay(Component host, double seconds, double? every, Action action)
    {
        var call = new DelayedCall(host, action, every);
        Schedule(call, Time + seconds);
        return call;
    }

    void Schedule(DelayedCall call, double due) => calls.Enqueue(call, (due, nextCall++));

    /// <summary>Until its time had come, a call would keep its destroyed host alive.</summary>
    void DropEndedCalls()
    {
        var waiting = calls.UnorderedItems.Where(entry => !entry.Element.IsOver).ToList();
        calls.Clear();
        calls.EnqueueRange(waiting);
    }

    void RunDueCalls()
    {
        // Taken out first: a call that is made in this pass waits for the next frame, so that a delay of 0 cannot spin.
        while (calls.TryPeek(out _, out var when) && IsDue(when.Due))
            dueCalls.Enqueue((calls.Dequeue(), when.Due));
        while (dueCalls.TryDequeue(out var due))
        {
            var call = due.Call;
            if (call.IsOver)
                continue;
            // Turns that were missed while the machine slept are not made up for.
            if (call.Every is { } every)
                Schedule(call, (IsDue(due.Time + every) ? Time : due.Time) + every);
            else
                call.Stop();
            Guard(call.Action);
        }
    }

    void StepRoutines(bool atEndOfFrame)
    {
        var known = routines.Count;
        for (var i = 0; i < known; i++)
            routines[i].GoOn(atEndOfFrame);
        routines.RemoveAll(routine => routine.IsOver);
    }
}
