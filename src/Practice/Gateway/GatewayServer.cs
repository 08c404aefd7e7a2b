using Common;
using QGW;

namespace Mochuan.Practice.Gateway;

/// <summary>The gateway: takes clients in, checks who they are and hands their messages to the services behind it.</summary>
public sealed class GatewayServer : Link
{
    const int ServerType = Servers.SVR_TYPE_QGW, ServerId = 1;

    /// <summary>Results of the gateway: the credential is not one that a login gave out; the user signed in on another device.</summary>
    const int InvalidToken = 1, SignedInElsewhere = 2;

    /// <summary>Tells a client that its user has signed in on another device, and closes its connection.</summary>
    public void KickOut(Session session)
    {
        session.Send(ServerType, (int)ClientMessageID.MID_KICKOUT_NOTIFY, new KickOutNotify
        {
            op_code = SignedInElsewhere,
            player_id = session.Uid,
            qgw_handle = session.Handle,
            qgw_server_type = ServerType,
            qgw_server_id = ServerId,
        });
        session.CloseAfterSending();
        Remove(session);
    }

    internal override NetMessage? Pack<T>(int serverType, int messageId, T message, uint? serverId, long? number) => GatewayPacket.Build(
        new QGWHead { server_type = (uint)serverType, server_id = serverId, message_id = (uint)messageId, sequence_id = number }, message);

    protected override void Receive(Session from, NetMessage frame)
    {
        if (!GatewayPacket.Split(frame, out var head, out var body))
            return;
        var (serverType, messageId) = ((int)(head.server_type ?? 0), (int)(head.message_id ?? 0));
        from.RequestNumber = head.sequence_id;
        from.Language = head.language;
        if (serverType == ServerType)
            ReceiveOwn(from, (ClientMessageID)messageId, body);
        else if (from.Uid != 0)
            Dispatch(from, serverType, messageId, body);
    }

    void ReceiveOwn(Session from, ClientMessageID messageId, byte[] body)
    {
        if (messageId == ClientMessageID.MID_LOGIN_REQUEST && NetMessage.DecodeProto<LoginRequest>(body) is { } login)
            SignIn(from, login);
        else if (messageId == ClientMessageID.MID_HEART_BEAT_REQUEST && NetMessage.DecodeProto<HeartBeatRequest>(body) is { } beat)
        {
            from.Silence = 0;
            from.Send(ServerType, (int)messageId, new HeartBeatResponse
            {
                client_time = beat.client_time,
                server_time = World.Now.ToUnixTimeMilliseconds(),
            });
        }
    }

    void SignIn(Session session, LoginRequest login)
    {
        var uid = Identify(login.session ?? []);
        if (IsOutdated(session, uid))
        {
            session.Drop();
            return;
        }
        if (uid != 0 && !Faults.AllowsSecondDevice && Find(uid) is { } earlier && earlier != session)
            KickOut(earlier);
        SetUser(session, uid);
        session.Send(ServerType, (int)ClientMessageID.MID_LOGIN_REQUEST, new LoginResponse
        {
            op_code = uid == 0 ? InvalidToken : 0,
            qgw_server_type = ServerType,
            qgw_server_id = ServerId,
            qgw_handle = session.Handle,
            client_session_id = login.client_session_id,
        });
        if (uid != 0)
            Join(session);
    }
}
