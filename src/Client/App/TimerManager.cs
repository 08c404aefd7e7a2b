namespace Mochuan.Client.App;

/// <summary>Tasks that are known by a number, for callers that outlive or replace the component they started on.</summary>
/// <remarks>A task runs so many times or, with a count below 1, until it is deleted.</remarks>
public sealed class TimerManager : SingletonMono<TimerManager>
{
    /// <summary>In the order of <see cref="TimeType"/>.</summary>
    static readonly double[] SecondsPerUnit = [0.001, 1, 60, 3600, 86400];

    readonly Dictionary<int, DelayedCall> timerTasks = [], frameTasks = [];
    int lastId;

    public int AddTimerTask(double delay, Action action, TimeType unit = TimeType.Second, int count = 1) =>
        Add(timerTasks, delay * SecondsPerUnit[(int)unit], 0, action, count);

    /// <summary>Lets so many frames pass before each run: with 0 it runs in every frame.</summary>
    public int AddFrameTask(int delay, Action action, int count = 1) => Add(frameTasks, 0, delay, action, count);

    public bool DelTimerTask(int id) => Delete(timerTasks, id);

    public bool DelFrameTimerTask(int id) => Delete(frameTasks, id);

    int Add(Dictionary<int, DelayedCall> tasks, double seconds, int turnsLeftOut, Action action, int count)
    {
        var id = ++lastId;
        var turns = 0L;
        tasks[id] = Repeat(seconds, seconds, () =>
        {
            if (++turns % (turnsLeftOut + 1) != 0)
                return;
            if (count > 0 && --count == 0)
                Delete(tasks, id);
            action();
        });
        return id;
    }

    static bool Delete(Dictionary<int, DelayedCall> tasks, int id)
    {
        if (!tasks.Remove(id, out var task))
            return false;
        task.Stop();
        return true;
    }
}
