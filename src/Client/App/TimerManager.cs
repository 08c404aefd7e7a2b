namespace Mochuan.Client.App;

/// <summary>Timed tasks that are known by a number, for callers that outlive or replace the component they started on.</summary>
public sealed class TimerManager : SingletonBase<TimerManager>
{
    readonly Dictionary<int, DelayedCall> tasks = [];
    int lastId;

    /// <summary>Runs the action after every delay, so many times or, with -1, until the task is deleted.</summary>
    public int AddTimerTask(double seconds, Action action, int count = 1)
    {
        var id = ++lastId;
        tasks[id] = World.Current.Root.Repeat(seconds, seconds, () =>
        {
            if (count > 0 && --count == 0)
                DelTimerTask(id);
            action();
        });
        return id;
    }

    public bool DelTimerTask(int id)
    {
        if (!tasks.Remove(id, out var task))
            return false;
        task.Stop();
        return true;
    }
}
