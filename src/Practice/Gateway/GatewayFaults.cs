namespace Mochuan.Practice.Gateway;

/// <summary>Troubles of a real network, switched on to see how a client copes.</summary>
public sealed class GatewayFaults
{
    /// <summary>How many seconds later the next message leaves. One that is less late overtakes it.</summary>
    public Func<double> Delay { get; set; } = () => 0;

    /// <summary>A user who signs in again does so on a second device: the first stays signed in, and keeps its game until it is handed over.</summary>
    public bool AllowsSecondDevice { get; set; }

    /// <summary>How many seconds later a request under this server type and message id is taken up; infinitely many for never.</summary>
    public Func<int, int, double> Holds { get; set; } = (_, _) => 0;

    /// <summary>The refusal of this type that comes in place of an answer; null when the request is carried out.</summary>
    public Func<Type, IExtensible?> Refuses { get; set; } = _ => null;

    /// <summary>Whether what is sent under this server type and message id gets lost on the way.</summary>
    public Func<int, int, bool> Loses { get; set; } = (_, _) => false;

    /// <summary>Whether the connection breaks halfway through what is sent under this server type and message id.</summary>
    public Func<int, int, bool> Cuts { get; set; } = (_, _) => false;

    /// <summary>How many seconds later the next message arrives a second time, when the client may be in another room; 0 for never.</summary>
    public Func<double> Repeats { get; set; } = () => 0;
}
