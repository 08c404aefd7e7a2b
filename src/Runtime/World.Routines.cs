namespace Mochuan.Runtime;

/// <summary>Routines and delayed calls.</summary>
public sealed partial class World
{
    readonly List<Routine> routines = [];
    readonly PriorityQueue<DelayedCall, (double Due, long Order)> calls = new();
    long nextCall;

    internal Routine Run(Component host, IEnumerator<Wait?> steps)
    {
        var routine = new Routine(this, host, steps);
        // The first part runs inside the call that starts the routine.
        routine.GoOn();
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

    void RunDueCalls()
    {
        var before = nextCall;
        // A call that is made in this pass waits for the next frame, so that a delay of 0 cannot spin.
        while (calls.TryPeek(out var call, out var when) && when.Due <= Time + 1e-9 && when.Order < before)
        {
            calls.Dequeue();
            if (call.IsOver)
                continue;
            if (call.Every is { } every)
                Schedule(call, when.Due + every);
            else
                call.Stop();
            Guard(call.Action);
        }
    }

    void StepRoutines(bool atEndOfFrame)
    {
        var known = routines.Count;
        for (var i = 0; i < known; i++)
            if (!routines[i].IsOver && routines[i].IsDue(atEndOfFrame))
                routines[i].GoOn();
        routines.RemoveAll(routine => routine.IsOver);
    }
}
