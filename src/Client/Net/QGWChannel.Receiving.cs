/*
 * Drains the frames of the current link and finds one taker for each. A call awaiting that server
 * type and message id comes first; otherwise the matching entry leaves SendMsgList and the message
 * goes on to Process, for the gateway's own type, or to QgwNetEvents.
 */
using Common;
using QGW;

namespace Mochuan.Client.Net;

/// <summary>Receiving: replies and pushes go to whoever awaits them, to the channel itself or to the services.</summary>
public sealed partial class QGWChannel
{
    readonly QgwNetEvents _QgwNetEvents = new();

    public QgwNetEvents QgwNetEvents => _QgwNetEvents;

    void ReceiveFrames()
    {
        // What came in ahead of the connection's end still counts: it may say why the gateway ended it.
        var current = link;
        // Handling a frame can replace the link, for instance after a kick-out; the loop then
        // stops, and frames of the new link wait for the next call.
        while (current == link && link?.Take(out var frame) == true)
            if (GatewayPacket.Split(frame, out var head, out var body))
                Dispatch(head, body);
    }

    void Dispatch(QGWHead head, byte[] body)
    {
        var (serverType, messageId) = ((int)(head.server_type ?? 0), (int)(head.message_id ?? 0));
        // An awaited reply ends here, so neither SendMsgList nor the services see it.
        if (requestCallbacks.Complete((serverType, messageId), new IResponse(0, body)))
            return;
        // One reply settles one request: of two entries with the same pair, only the one nearer
        // the front is removed. A push that matches nothing gives -1.
        var answered = SendMsgList.FindIndex(request => request.ServerType == serverType && request.MessageId == messageId);
        if (answered >= 0)
            SendMsgList.RemoveAt(answered);
        onSortingQgwMessage(0, head, body);
    }

    void onSortingQgwMessage(int result, QGWHead head, byte[]? body)
    {
        // An exception from a handler is logged here, so the remaining frames are still taken.
        try
        {
            if (head.server_type == ServerType.SVR_TYPE_QGW)
                Process(result, (int)(head.message_id ?? 0), body);
            else
                _QgwNetEvents.onReceiveQgwMessage(result, head, body);
        }
        catch (Exception error)
        {
            LegacyQivwq.Log.Error($"onSortingQgwMessage SvrType exception: {error}");
        }
    }

    /// <summary>The gateway's own messages.</summary>
    void Process(int result, int msgid, byte[]? bytes)
    {
        switch (msgid)
        {
            case (int)ClientMessageID.MID_LOGIN_REQUEST:
                // A failed login request disconnects the channel, while a reply that decodes to
                // nothing leaves its status as it is.
                if (result != 0)
                    GoToStatus(ChannelStatus.Disconnected);
                else if (NetMessage.DecodeProto<LoginResponse>(bytes) is { } login)
                    OnLoginResponse(login);
                break;
            case (int)ClientMessageID.MID_HEART_BEAT_REQUEST:
                // OnHeartBeat is called for failures too, with null in place of the response.
                OnHeartBeat(result == 0 ? NetMessage.DecodeProto<HeartBeatResponse>(bytes) : null);
                break;
            case (int)ClientMessageID.MID_KICKOUT_NOTIFY:
                if (NetMessage.DecodeProto<KickOutNotify>(bytes) is { } notice)
                    OnKickOut(notice);
                break;
            case (int)ServerMessageID.MID_KICKOUT_PLAYER_NOTIFY:
                if (NetMessage.DecodeProto<KickOutNotify>(bytes) is { } removal)
                    OnKickOutPlayer(removal);
                break;
        }
    }
}
