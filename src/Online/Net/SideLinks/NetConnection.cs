using LegacyQivwq;

namespace Mochuan.Online.Net;

/// <summary>The connection to one of the two older servers. Between <see cref="Open"/> and the end its owner starts it again whenever it is lost.</summary>
public sealed class NetConnection(string tag, ServiceType service)
{
    TCPLink? link;
    bool wasConnected;

    public enum ConnectStatus
    {
        NCConnecting_TCP,
        NCConnected,
        NCClosed,
    }

    /// <summary>Raised in the first frame of each new connection, before anything that has come in on it is handled.</summary>
    public event Action? onConnected;

    /// <summary>Raised when a connection or an attempt has ended, after everything that had come in on it was handled.</summary>
    public event Action? onClosed;

    /// <summary>The connection has been opened, whether or not the server is reached.</summary>
    public bool IsOpen { get; private set; }

    public ConnectStatus Status =>
        link is null ? ConnectStatus.NCClosed : wasConnected ? ConnectStatus.NCConnected : ConnectStatus.NCConnecting_TCP;

    public void Open()
    {
        if (!IsOpen)
            ReConnect();
    }

    /// <summary>Starts a new attempt, at the address that the table has now.</summary>
    public void ReConnect()
    {
        Close(willReconnect: true);
        var address = DynamicIPConfigManger.Inst.GetIPConfigByType(service);
        Log.Info($"{tag} connects to {address.IP}:{address.Port}");
        (link, IsOpen) = (TCPLink.ConnectLink(address.IP, address.Port), true);
    }

    /// <param name="willReconnect">Ends this connection only: a new one takes its place within a second.</param>
    public void Close(bool willReconnect)
    {
        IsOpen &= willReconnect;
        if (link is null)
            return;
        link.Dispose();
        (link, wasConnected) = (null, false);
        onClosed?.Invoke();
    }

    /// <summary>The frame waits for a connection that is on its way, and is lost without one.</summary>
    public void SendNetMessage(NetMessage message) => link?.SendNetMessage(message);

    public void sendHeartBeat()
    {
        if (wasConnected)
            SendNetMessage(new NetMessage((int)MsgTypeID.MTID_CS_KEEPALIVE_MSG));
    }

    /// <summary>Hands over what has happened since the last frame, in its order.</summary>
    public void OnReceiveNetMessage()
    {
        if (link is not { } current)
            return;
        var hasEnded = current.IsClosed;
        if (!wasConnected && current.IsConnected)
        {
            wasConnected = true;
            onConnected?.Invoke();
        }
        while (link == current && current.Take(out var message))
            NetDispatcher.Dispatch(message);
        if (hasEnded && link == current)
            Close(willReconnect: true);
    }
}
