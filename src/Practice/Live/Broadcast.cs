using Mochuan.Practice.Guess;
using proto.broadcast;
using proto.broadcast_svr;
using proto.game;
using RoomKey = proto.game.RoomKey;

namespace Mochuan.Practice.Live;

/// <summary>A live room: the messages of a game, numbered from 1, and the people who get each new one.</summary>
public abstract class Broadcast(PracticeContext practice, RoomKey key)
{
    readonly List<(GoGameMessageID Type, Func<UserLanguage, byte[]> Body)> frames = [];

    /// <summary>Clients enter again on each connection.</summary>
    readonly Dictionary<long, Watcher> watchers = [];

    /// <summary>A message of the game has been recorded.</summary>
    public event Action<GoGameMessageID, byte[]>? Recorded;

    /// <summary>Its time is in seconds, since links carry it in 32 bits.</summary>
    public RoomKey Key { get; } = key;

    /// <summary>Also tells apart the games that follow each other in the same room: by it stakes find theirs again.</summary>
    public virtual RoomKey GameKey { get; protected init; } = key;

    public int LastNumber => frames.Count;

    public IReadOnlyCollection<Watcher> Watchers => watchers.Values;

    /// <summary>The people who are playing here just now.</summary>
    public virtual IEnumerable<Account> Players => [];

    /// <summary>The game that is on just now, where its players can be supported.</summary>
    public virtual SupportableGame? Supportable => null;

    public Commentator? Commentator { get; protected init; }

    /// <summary>Both clocks at this moment. Those in the frames are as old as the last move.</summary>
    public abstract IEnumerable<GameCountdownNotify> Clocks { get; }

    protected PracticeContext Practice { get; } = practice;

    public abstract RoomSummary Summarize();

    public virtual bool IsNamedBy(RoomKey other) =>
        (other.server_id, other.room_id, other.create_time) == (Key.server_id, Key.room_id, Key.create_time);

    /// <summary>Records what has become due, in a room that does nothing while nobody looks.</summary>
    public virtual void CatchUp()
    {
    }

    public void Record<T>(GoGameMessageID type, T message) where T : class, IExtensible => Record(type, NetMessage.EncodeProto(message));

    public void Record(GoGameMessageID type, byte[] body)
    {
        Add(type, _ => body);
        Recorded?.Invoke(type, body);
    }

    /// <summary>Records a message with words, which each watcher gets in their own language.</summary>
    public void RecordWorded<T>(GoGameMessageID type, Func<UserLanguage, T> message) where T : class, IExtensible =>
        Add(type, language => NetMessage.EncodeProto(message(language)));

    public IEnumerable<Operation> FramesFor(Watcher watcher) => Enumerable.Range(1, LastNumber).Select(number => Frame(number, watcher));

    public Watcher? WatcherOf(long uid) => watchers.GetValueOrDefault(uid);

    internal void Admit(Watcher watcher) => watchers[watcher.Session.Uid] = watcher;

    internal void Dismiss(long uid) => watchers.Remove(uid);

    /// <summary>Numbering starts again, which a watcher would take for a fault.</summary>
    protected void ForgetFramesIfUnwatched()
    {
        if (watchers.Count == 0)
            frames.Clear();
    }

    void Add(GoGameMessageID type, Func<UserLanguage, byte[]> body)
    {
        frames.Add((type, body));
        foreach (var watcher in Watchers)
            watcher.Session.Send(Servers.BROADCAST_SVR, (int)BroadCastSvrMessageID.OPERATION_NOTIFY,
                new OperationNotify { opt = Frame(LastNumber, watcher) });
    }

    Operation Frame(int number, Watcher watcher)
    {
        var (type, body) = frames[number - 1];
        return new() { room_key = watcher.Key, op_type = (int)type, data = body(Practice.Accounts[watcher.Session.Uid].Language), seq = number };
    }

    protected GameUserInfo Player(long uid, StoneColor side) => GameRoom.Describe(Practice, Practice.Accounts[uid], side);
}
