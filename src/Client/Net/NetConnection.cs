using LegacyQivwq;
using Mochuan.Client.Web;
using ProtoBuf;

namespace Mochuan.Client.Net;

/// <summary>The connection to one of the two older servers. While it is open it comes back by itself whenever it is lost.</summary>
public sealed class NetConnection(string tag, ServiceType service, Action login)
{
    FrameSocket? socket;
    bool isOpen, isLoggedIn;

    /// <summary>Connects, and signs in after each connect.</summary>
    public void Open()
    {
        if (isOpen)
            return;
        isOpen = true;
        Connect();
    }

    /// <param name="willReconnect">Ends this connection only: a new one takes its place within a second.</param>
    public void Close(bool willReconnect)
    {
        isOpen &= willReconnect;
        socket?.Dispose();
    }

    /// <summary>Starts the next attempt unless the server is reached.</summary>
    public void KeepOpen()
    {
        if (isOpen && socket is not { IsConnected: true })
            Connect();
    }

    /// <summary>Sends a frame; one without a message holds its type alone.</summary>
    public void Send<T>(MsgTypeID msgTypeID, T? message) where T : class, IExtensible =>
        socket?.Send(new NetMessage((int)msgTypeID, message == null ? null : NetMessage.EncodeProto(message)));

    public void Send(MsgTypeID msgTypeID) => socket?.Send(new NetMessage((int)msgTypeID));

    /// <summary>Signs in on a new connection and hands over what has come in.</summary>
    public void Update(Action<NetMessage> received)
    {
        if (!isLoggedIn && socket is { IsConnected: true })
        {
            isLoggedIn = true;
            login();
        }
        while (socket?.Take(out var message) == true)
            received(message);
    }

    void Connect()
    {
        var address = DynamicIPConfigManger.Inst.GetIPConfigByType(service);
        Log.Info($"{tag} connects to {address.IP}:{address.Port}");
        socket?.Dispose();
        socket = FrameSocket.Connect(address.IP, address.Port);
        isLoggedIn = false;
    }
}
