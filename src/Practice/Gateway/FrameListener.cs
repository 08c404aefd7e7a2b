using System.Net;
using System.Net.Sockets;

namespace Mochuan.Practice.Gateway;

/// <summary>Listens for connections that carry frames, on this machine's own address only.</summary>
public abstract class FrameListener : Component
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    /// <summary>The port where clients connect: one that was free when the service started.</summary>
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    protected abstract void Accepted(TCPLink socket);

    protected override void OnCreated()
    {
        listener.Start();
        AcceptAll().Forget();
    }

    protected override void OnDestroyed() => listener.Dispose();

    // Goes on in the world of this component after each connection.
    async Task AcceptAll()
    {
        while (!IsDestroyed)
        {
            try
            {
                Accepted(TCPLink.Accepted(await listener.AcceptSocketAsync(), World.Wake));
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException)
            {
                // A client that gave up, or a moment without free handles, must not shut out all who come later.
                if (!IsDestroyed)
                    ConsoleLog.Write(LogKind.Error, $"A connection was not accepted: {error.Message}");
                await Task.Yield();
            }
        }
    }
}
