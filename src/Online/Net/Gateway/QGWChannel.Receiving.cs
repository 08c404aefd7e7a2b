using Common;
using QGW;

namespace Mochuan.Online.Net;

/// <summary>Receiving: replies and pushes go to whoever awaits them, to the channel itself or to the services.</summary>
public sealed partial class QGWChannel
{
    public QgwNetEvents QgwNetEvents { get; } = new();

    /// <summary>Hands on what has arrived. Any frame may call it, <see cref="Update"/> does.</summary>
    public void ReceiveFrames()
    {
        while (Link?.Take(out var frame) == true)
            if (GatewayPacket.Split(frame, out var head, out var body))
                Dispatch(head, body);
    }

    void Dispatch(QGWHead head, byte[] body)
    {
        var (serverType, messageId) = ((int)(head.server_type ?? 0), (int)(head.message_id ?? 0));
        World.Doing = $"message {serverType}:{messageId}";
        var number = RepeatedRequests.NumberOf(head.sequence_id);
        if (RemoveFromMsgList(serverType, messageId, number) is { } request)
            onSortingQgwMessage(0, head, body, request.Cause());
        else if (!requestCallbacks.OnResponse(ToLong(serverType, messageId), body, number))
            onSortingQgwMessage(0, head, body);
    }

    /// <param name="cause">That of the request, if the user has asked for this.</param>
    void onSortingQgwMessage(int result, QGWHead head, byte[]? body, object? cause = null)
    {
        try
        {
            if (head.server_type == ServerType.SVR_TYPE_QGW)
                Process(result, (int)(head.message_id ?? 0), body);
            else
                QgwNetEvents.onReceiveQgwMessage(result, head, body, cause);
        }
        catch (Exception error)
        {
            World.Fault($"onSortingQgwMessage SvrType exception: {error}");
        }
    }

    /// <summary>The gateway's own messages.</summary>
    void Process(int result, int msgid, byte[]? bytes)
    {
        switch (msgid)
        {
            case (int)ClientMessageID.MID_LOGIN_REQUEST:
                if (result != 0)
                    OnLoginOverTime();
                else if (NetMessage.DecodeProto<LoginResponse>(bytes) is { } login)
                    OnLoginResponse(login);
                break;
            case (int)ClientMessageID.MID_HEART_BEAT_REQUEST:
                if (result != 0)
                    OnHeartBeatOverTime();
                else if (NetMessage.DecodeProto<HeartBeatResponse>(bytes) is { client_time: { } sent })
                    OnHeartBeat(UtilityTools.GetMillSecondsTimeStamp() - sent);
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
