namespace Mochuan.Runtime;

/// <summary>Faults: mistakes of the program itself that it survives. A player's client logs them and goes on; a test fails.</summary>
public sealed partial class World
{
    /// <summary>Raised for every fault in the process, on the thread where it happened.</summary>
    public static event Action<string>? Faulted;

    /// <summary>Records a mistake of the program. Bad input, a full disk or a silent server is none: that is only logged.</summary>
    public static void Fault(string what)
    {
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
