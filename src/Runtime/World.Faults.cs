namespace Mochuan.Runtime;

/// <summary>Faults: mistakes of the program itself that it survives. A player's client logs them and goes on; a test fails.</summary>
public sealed partial class World
{
    /// <summary>Raised for every fault in the process, on the thread where it happened.</summary>
    public static event Action<string>? Faulted;

    static volatile object doing = "";

    /// <summary>What has begun last, for the log of a program that does not come back from it.</summary>
    public static object Doing
    {
        get => doing;
        set => doing = value;
    }

    /// <summary>The world has lost what it cannot do without: no further frame runs.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Ends the world here and now, in the middle of a frame. Whoever runs it starts another.</summary>
    public void End(string why)
    {
        if (HasEnded)
            return;
        HasEnded = true;
        ConsoleLog.Write(LogKind.Error, why);
        Wake();
    }

    /// <summary>Records a mistake of the program. Bad input, a full disk or a silent server is none: that is only logged.</summary>
    public static void Fault(string what)
    {
        // What fails in the rest of a world's last frame follows from its end.
        if (current is { HasEnded: true })
            return;
        ConsoleLog.Write(LogKind.Exception, what);
        Faulted?.Invoke(what);
    }

    /// <summary>Runs the actions and records what they throw: one failing listener, component or call never stops the others.</summary>
    public static void Guard(Action? actions)
    {
        foreach (var action in Delegate.EnumerateInvocationList(actions))
            try
            {
                action();
            }
            catch (Exception error)
            {
                Fault(error.ToString());
            }
    }
}
