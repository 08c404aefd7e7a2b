using Common;
using proto.online_push;
using ProtoBuf;

namespace Mochuan.Practice.Gateway;

/// <summary>One client's connection to the gateway.</summary>
public sealed class Session
{
    readonly GatewayServer gateway;
    readonly TCPLink socket;

    internal Session(GatewayServer gateway, TCPLink socket, long handle)
    {
        this.gateway = gateway;
        this.socket = socket;
        Handle = handle;
    }

    /// <summary>Names this connection for as long as the gateway runs.</summary>
    public long Handle { get; }

    /// <summary>Who has signed in here; 0 for nobody yet.</summary>
    public long Uid { get; internal set; }

    /// <summary>Sends an answer (under the server type and message id of its request) or a push.</summary>
    public void Send<T>(int serverType, int messageId, T message, uint? serverId = null) where T : class, IExtensible
    {
        var head = new QGWHead { server_type = (uint)serverType, server_id = serverId, message_id = (uint)messageId };
        if (gateway.Faults.Loses(serverType, messageId) || GatewayPacket.Build(head, message)?.toBytes() is not { } frame)
            return;
        var isCut = gateway.Faults.Cuts(serverType, messageId);
        InTime(() => socket.SendBytes(isCut ? frame[..(frame.Length / 2)] : frame));
        if (isCut)
            CloseAfterSending();
    }

    /// <summary>Shows a short text wherever in the client the user is. The client translates it.</summary>
    public void Toast(string text) => Send(Servers.SVR_TYPE_ONLINE_PUSH_SVR, (int)ClientMessageID.DIALOG_MESSAGE_NOTIFY, new DialogMessageNotify
    {
        type = DialogType.DialogType_Modeless,
        duration_s = 3,
        msg = text,
    });

    /// <summary>Cuts the connection without a word.</summary>
    public void Drop() => socket.Dispose();

    /// <summary>Ends the connection behind everything that was sent on it.</summary>
    public void CloseAfterSending() => InTime(socket.CloseAfterSending);

    /// <summary>Hands over everything that has come in; false once the connection has ended.</summary>
    internal bool Step()
    {
        var isOver = socket.IsClosed;
        while (socket.Take(out var frame))
            if (GatewayPacket.Split(frame, out var head, out var body))
                gateway.Receive(this, (int)(head.server_type ?? 0), (int)(head.message_id ?? 0), body);
        return !isOver;
    }

    void InTime(Action action)
    {
        if (gateway.Faults.DelaySeconds > 0)
            gateway.Delay(gateway.Faults.DelaySeconds, action);
        else
            action();
    }
}
