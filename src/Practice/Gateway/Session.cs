using proto.online_push;

namespace Mochuan.Practice.Gateway;

/// <summary>One client's connection to the gateway or to one of the side links.</summary>
public sealed class Session
{
    readonly Link link;

    internal Session(Link link, TCPLink socket, long handle)
    {
        this.link = link;
        Socket = socket;
        Handle = handle;
    }

    /// <summary>Names this connection for as long as the service runs.</summary>
    public long Handle { get; }

    /// <summary>Who has signed in here; 0 for nobody yet.</summary>
    public long Uid { get; internal set; }

    /// <summary>That of the latest request, which its reply brings back. Negative when its client sends it once only: then no answer is kept.</summary>
    internal long? RequestNumber { get; set; }

    /// <summary>That of the client, by its number in messages; null when it names none.</summary>
    internal int? Language { get; set; }

    /// <summary>Seconds since the latest heartbeat; null while there has been none.</summary>
    internal double? Silence { get; set; }

    internal TCPLink Socket { get; }

    /// <summary>Requests that came before the login.</summary>
    internal Queue<NetMessage> HeldFrames { get; } = [];

    /// <summary>The latest reply of each kind that had to be waited for. Clients pair replies by kind alone, so the next one follows it.</summary>
    internal Dictionary<(int ServerType, int MessageId), Task> PendingReplies { get; } = [];

    /// <summary>Sends a reply or a push. It leaves when the open transaction is committed, and never if that fails.</summary>
    /// <param name="number">That of the request which this replies to.</param>
    public void Send<T>(int serverType, int messageId, T message, uint? serverId = null, long? number = null) where T : class, IExtensible
    {
        if (link.Faults.Loses(serverType, messageId) || link.Pack(serverType, messageId, message, serverId, number)?.toBytes() is not { } frame)
            return;
        var isCut = link.Faults.Cuts(serverType, messageId);
        Enqueue(() => Socket.SendBytes(isCut ? frame[..(frame.Length / 2)] : frame));
        if (isCut)
            CloseAfterSending();
        else if (link.Faults.Repeats() is > 0 and var seconds)
            Enqueue(() => link.Delay(seconds, () => Socket.SendBytes(frame)));
    }

    /// <summary>On the gateway: shows a short text wherever in the client the user is. The client translates it.</summary>
    public void Toast(string text) => Send(Servers.SVR_TYPE_ONLINE_PUSH_SVR, (int)ClientMessageID.DIALOG_MESSAGE_NOTIFY, new DialogMessageNotify
    {
        type = DialogType.DialogType_Modeless,
        duration_s = 3,
        msg = text,
    });

    /// <summary>The same in a dialog, which stays until the user has read it.</summary>
    public void Tell(string text) => Send(Servers.SVR_TYPE_ONLINE_PUSH_SVR, (int)ClientMessageID.DIALOG_MESSAGE_NOTIFY, new DialogMessageNotify
    {
        type = DialogType.DialogType_Model,
        duration_s = 0,
        msg = text,
    });

    /// <summary>Closes the connection at once.</summary>
    public void Drop() => Socket.Dispose();

    /// <summary>Ends the connection behind everything that was sent on it.</summary>
    public void CloseAfterSending() => Enqueue(Socket.CloseAfterSending);

    void Enqueue(Action action) => link.Database.AfterCommit(() =>
    {
        if (link.Faults.Delay() is > 0 and var seconds)
            link.Delay(seconds, action);
        else
            action();
    });
}
