namespace Mochuan.Runtime;

/// <summary>A running sequence of steps with waits between them. It ends with the component that started it.</summary>
public sealed class Routine
{
    readonly World world;
    readonly Component host;
    readonly IEnumerator<Wait?> steps;
    Func<bool>? isDue;
    bool waitsForEndOfFrame;

    internal Routine(World world, Component host, IEnumerator<Wait?> steps)
    {
        this.world = world;
        this.host = host;
        this.steps = steps;
    }

    public bool IsOver { get; private set; }

    public void Stop()
    {
        if (IsOver)
            return;
        IsOver = true;
        steps.Dispose();
    }

    /// <summary>Runs the next step if its wait is over. A step that fails ends the routine.</summary>
    internal void GoOn(bool atEndOfFrame)
    {
        if (!host)
            Stop();
        if (IsOver || waitsForEndOfFrame != atEndOfFrame)
            return;
        try
        {
            if (isDue?.Invoke() == false)
                return;
            if (steps.MoveNext())
                Begin(steps.Current ?? Wait.Frame);
            else
                Stop();
        }
        catch (Exception error)
        {
            World.Fault(error.ToString());
            Stop();
        }
    }

    void Begin(Wait wait)
    {
        waitsForEndOfFrame = wait == Wait.EndOfFrame;
        isDue = wait.Begin(world);
    }
}
