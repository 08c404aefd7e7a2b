namespace Mochuan.Online.Net;

public sealed partial class ChannelMgr
{
    /// <summary>Sends a request and enters a callback for every later message of its id: the result code, and the message only when that is 0.</summary>
    /// <remarks>The callback has no owner and cannot tell replies apart. Who wants the reply to one request calls <see cref="Ask"/>.</remarks>
    public void SendQGWChannelMsgCallback<T, TReply>(int msgid, T? request, int server_type, Action<int, TReply?> callback)
        where T : class, IExtensible where TReply : class, IExtensible
    {
        SendQGWChannelMsg(msgid, request, server_type);
        _qgwChannel?.QgwNetEvents.SetCallback(server_type, msgid, callback);
    }
}
