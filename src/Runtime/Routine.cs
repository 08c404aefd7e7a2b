namespace Mochuan.Runtime;

/// <summary>A running sequence of steps with waits between them. It ends with the component that started it.</summary>
public sealed class Routine
{
    readonly World world;
    readonly Component host;
    readonly IEnumerator<Wait?> steps;
    Func<bool>? over;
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

    internal bool IsDue(bool atEndOfFrame)
    {
        if (!host)
        {
            Stop();
            return false;
        }
        return waitsForEndOfFrame == atEndOfFrame && (over is null || over());
    }

    internal void GoOn()
    {
        try
        {
            if (!steps.MoveNext())
            {
                Stop();
                return;
            }
        }
        catch (Exception error)
        {
            ConsoleLog.Write(LogKind.Exception, error.ToString());
            Stop();
            return;
        }
        var wait = steps.Current ?? Wait.Frame;
        waitsForEndOfFrame = wait == Wait.EndOfFrame;
        over = wait.Begin(world);
    }
}
