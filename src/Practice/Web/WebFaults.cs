namespace Mochuan.Practice.Web;

/// <summary>Troubles of a real web server, switched on to see how a client copes.</summary>
public sealed class WebFaults
{
    /// <summary>How many seconds later the next answer leaves.</summary>
    public Func<double> Delay { get; set; } = () => 0;

    /// <summary>The JSON text that comes in place of the page of this path; null when the request is carried out.</summary>
    public Func<string, string?> Refuses { get; set; } = _ => null;

    /// <summary>Whether the next request for this path is carried out but answered with a server error.</summary>
    public Func<string, bool> Loses { get; set; } = _ => false;
}
