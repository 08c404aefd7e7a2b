namespace Mochuan.Practice.Gateway;

/// <summary>One of the three ways in: the gateway, the transit link or the chat link. Keeps its sessions and the servers behind it.</summary>
public abstract class Link : FrameListener
{
    /// <summary>A client sends a heartbeat every six seconds at the least. What a standstill of the service itself has lasted does not count.</summary>
    const double LongestSilence = 15, LongestFrame = 1;

    readonly Dictionary<int, MessageServer> servers = [];
    readonly List<Session> sessions = [];
    long lastHandle;

    /// <summary>Finds the user whom a login credential belongs to; 0 when it is not valid.</summary>
    public Func<byte[], long> Identify { get; set; } = _ => 0;

    public GatewayFaults Faults { get; } = new();

    /// <summary>Raised when a user has signed in, and when a signed-in connection has ended.</summary>
    public event Action<Session>? Joined, Left;

    /// <summary>Names a request that has no handler and is not ignored on purpose. It gets no answer.</summary>
    public event Action<string>? UnknownRequest;

    /// <summary>Who is signed in, each once.</summary>
    public IEnumerable<long> Users => sessions.Select(session => session.Uid).Where(uid => uid != 0).Distinct();

    public int People => Users.Count();

    internal Database Database => World.Single<Database>();

    internal Answers Answers => World.Single<Answers>();

    /// <summary>The connection on which this user is signed in.</summary>
    public Session? Find(long uid) => uid == 0 ? null : sessions.Find(session => session.Uid == uid);

    /// <summary>The server of this type, which several features may share.</summary>
    public MessageServer Server(int type) => servers.TryGetValue(type, out var known) ? known : servers[type] = new MessageServer(this, type);

    /// <summary>The frame that carries a message on this link; null when it is too long.</summary>
    internal abstract NetMessage? Pack<T>(int serverType, int messageId, T message, uint? serverId, long? number) where T : class, IExtensible;

    protected abstract void Receive(Session from, NetMessage frame);

    /// <summary>Hands a request of a signed-in user to its handler.</summary>
    protected void Dispatch(Session from, int serverType, int messageId, byte[] body)
    {
        var number = from.RequestNumber;
        if (Faults.Holds(serverType, messageId) is > 0 and var seconds)
            Delay(seconds, () => Database.Transact(TakeUp));
        else
            TakeUp();

        void TakeUp()
        {
            from.RequestNumber = number;
            if (servers.GetValueOrDefault(serverType)?.Handle(from, messageId, body) != true)
                UnknownRequest?.Invoke($"{GetType().Name} {serverType}:{messageId}");
        }
    }

    /// <summary>
    /// The user has signed in on a later connection. After a standstill the logins of all connections lie here that the client has
    /// given up meanwhile, and may be read in any order.
    /// </summary>
    protected bool IsOutdated(Session session, long uid) => Find(uid) is { } other && other.Handle > session.Handle;

    protected void Join(Session session) => Joined?.Invoke(session);

    protected void Remove(Session session)
    {
        if (sessions.Remove(session))
            SignOut(session);
    }

    /// <summary>Whom the connection belongs to from now on; 0 for nobody. Anybody else who was signed in on it leaves.</summary>
    protected void SetUser(Session session, long uid)
    {
        if (session.Uid != uid)
            SignOut(session);
        session.Uid = uid;
    }

    protected override void Accepted(TCPLink socket) => sessions.Add(new Session(this, socket, ++lastHandle));

    protected override void OnUpdate()
    {
        foreach (var session in sessions.ToArray())
        {
            var isOver = session.Socket.IsClosed;
            while (session.Socket.Take(out var frame))
                Handle(session, frame);
            // A machine that sleeps or has lost its network closes nothing.
            if ((session.Silence += Math.Min(World.DeltaTime, LongestFrame)) > LongestSilence)
                session.Drop();
            if (isOver)
                Remove(session);
        }
    }

    /// <summary>Each request is one transaction, and one that throws does not hold up the others.</summary>
    protected void Handle(Session from, NetMessage frame) => World.Guard(() => Database.Transact(() => Receive(from, frame)));

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        sessions.ForEach(session => session.Drop());
    }

    void SignOut(Session session)
    {
        if (session.Uid != 0)
            World.Guard(() => Database.Transact(() => Left?.Invoke(session)));
    }
}
