using QGW;

namespace Mochuan.Practice.Gateway;

/// <summary>The gateway: takes clients in, checks who they are and hands their messages to the services behind it.</summary>
public sealed class GatewayServer : FrameListener
{
    const int ServerType = Servers.SVR_TYPE_QGW, ServerId = 1;

    /// <summary>Results of the gateway: the credential is not one that a login gave out; the user signed in on another device.</summary>
    const int InvalidToken = 1, SignedInElsewhere = 2;

    readonly Dictionary<int, IFeatureServer> services = [];
    readonly List<Session> sessions = [];
    long lastHandle;

    /// <summary>Finds the user whom a login credential belongs to; 0 when it is not valid.</summary>
    public Func<byte[], long> Identify { get; set; } = _ => 0;

    public GatewayFaults Faults { get; } = new();

    /// <summary>Raised when a user has signed in, and when a signed-in connection has ended.</summary>
    public event Action<Session>? Joined, Left;

    /// <summary>Puts a service behind the gateway.</summary>
    public void Add(IFeatureServer service) => services.Add(service.ServerType, service);

    /// <summary>Who is signed in.</summary>
    public IEnumerable<long> Users => sessions.Select(session => session.Uid).Where(uid => uid != 0);

    public int People => Users.Count();

    /// <summary>The connection on which this user is signed in.</summary>
    public Session? Find(long uid) => sessions.Find(session => session.Uid == uid);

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

    /// <summary>Removes a user in the name of the service's administrators.</summary>
    public void KickOutPlayer(Session session, string reason)
    {
        session.Send(ServerType, (int)ServerMessageID.MID_KICKOUT_PLAYER_NOTIFY, new KickOutNotify
        {
            op_code = 0,
            player_id = session.Uid,
            reason_phrase = reason,
        });
        session.CloseAfterSending();
        Remove(session);
    }

    protected override void Accepted(TCPLink socket) => sessions.Add(new Session(this, socket, ++lastHandle));

    protected override void OnUpdate()
    {
        foreach (var session in sessions.ToArray())
            if (!session.Step())
                Remove(session);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        sessions.ForEach(session => session.Drop());
    }

    internal void Receive(Session from, int serverType, int messageId, byte[] body)
    {
        if (serverType == ServerType)
            ReceiveOwn(from, (ClientMessageID)messageId, body);
        else if (from.Uid != 0 && services.TryGetValue(serverType, out var service))
            service.Receive(from, messageId, body);
    }

    void ReceiveOwn(Session from, ClientMessageID messageId, byte[] body)
    {
        if (messageId == ClientMessageID.MID_LOGIN_REQUEST && NetMessage.DecodeProto<LoginRequest>(body) is { } login)
            SignIn(from, login);
        else if (messageId == ClientMessageID.MID_HEART_BEAT_REQUEST && NetMessage.DecodeProto<HeartBeatRequest>(body) is { } beat)
            from.Send(ServerType, (int)messageId, new HeartBeatResponse
            {
                client_time = beat.client_time,
                server_time = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(),
            });
    }

    void SignIn(Session session, LoginRequest login)
    {
        var uid = Identify(login.session ?? []);
        if (uid != 0 && !Faults.AllowsSecondDevice && Find(uid) is { } earlier && earlier != session)
            KickOut(earlier);
        session.Uid = uid;
        session.Send(ServerType, (int)ClientMessageID.MID_LOGIN_REQUEST, new LoginResponse
        {
            op_code = uid == 0 ? InvalidToken : 0,
            qgw_server_type = ServerType,
            qgw_server_id = ServerId,
            qgw_handle = session.Handle,
            client_session_id = login.client_session_id,
        });
        if (uid != 0)
            Joined?.Invoke(session);
    }

    void Remove(Session session)
    {
        if (sessions.Remove(session) && session.Uid != 0)
            Left?.Invoke(session);
    }
}
