namespace Mochuan.Runtime;

/// <summary>A call that waits for its time, once or again and again.</summary>
public sealed class DelayedCall
{
    readonly Component host;
    bool stopped;

    internal DelayedCall(Component host, Action action, double? every)
    {
        this.host = host;
        Action = action;
        Every = every;
    }

    internal Action Action { get; }

    internal double? Every { get; }

    public bool IsOver => stopped || !host;

    public void Stop() => stopped = true;
}
