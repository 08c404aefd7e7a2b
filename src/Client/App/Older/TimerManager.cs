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
        Add(timerTasks, ++lastId, delay * SecondsPerUnit[(int)unit], 0, action, count);

    /// <summary>Lets so many frames pass before each run: with 0 it runs in every frame.</summary>
    public int AddFrameTask(int delay, Action action, int count = 1) => Add(frameTasks, ++lastId, 0, delay, action, count);

    /// <summary>Puts another task under the number; false when no timed task has it.</summary>
    public bool RepTimerTask(int id, double delay, Action action, TimeType unit = TimeType.Second, int count = 1) =>
        DelTimerTask(id) && Add(timerTasks, id, delay * SecondsPerUnit[(int)unit], 0, action, count) == id;

    public bool RepFrameTimerTask(int id, int delay, Action action, int count = 1) =>
        DelFrameTimerTask(id) && Add(frameTasks, id, 0, delay, action, count) == id;

    public bool DelTimerTask(int id) => Delete(timerTasks, id);

    public bool DelFrameTimerTask(int id) => Delete(frameTasks, id);

    int Add(Dictionary<int, DelayedCall> tasks, int id, double seconds, int turnsLeftOut, Action action, int count)
    {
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
