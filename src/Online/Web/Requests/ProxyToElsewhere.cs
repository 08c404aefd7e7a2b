using System.Net;

namespace Mochuan.Online.Web;

/// <summary>The system's proxy, but never for this machine: the proxy would look for the practice service on its own, and read what goes there.</summary>
sealed class ProxyToElsewhere(IWebProxy system) : IWebProxy
{
    public ICredentials? Credentials
    {
        get => system.Credentials;
        set => system.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => system.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || system.IsBypassed(host);
}
