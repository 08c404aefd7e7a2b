using Mochuan.Practice.Guess;
using proto.game;

namespace Mochuan.Practice.Live;

/// <summary>All live rooms: the games being played, the house's boards, the arena, the vote room and stored games. Knows who watches which.</summary>
public sealed class Broadcasts
{
    /// <summary>The server id in a room's key tells the kinds apart.</summary>
    const int HouseServer = GameServer.Id + 1, ArchiveServer = GameServer.Id + 2, ArenaServer = GameServer.Id + 3, VoteServer = GameServer.Id + 4;

    const int VoteRoom = 999, ArenaRoom = 1000, FirstHouseRoom = 1001;
    const double SecondsWithoutHeartbeat = 15, SecondsPerStep = .25;

    readonly PracticeContext practice;
    readonly List<GameBroadcast> games = [];
    readonly List<ReplayBroadcast> replays = [];
    readonly Dictionary<long, Broadcast> byWatcher = [];

    public Broadcasts(PracticeContext practice)
    {
        this.practice = practice;
        var kept = new ArenaStore(practice.Database, practice.Now);
        Arena = new(practice, Key(ArenaServer, ArenaRoom, kept.Opened), kept);
        var votes = new VoteStore(practice.Database, practice.Now);
        Vote = new(practice, Key(VoteServer, VoteRoom, votes.Opened), votes);
        practice.Games.HasResumed += Vote.Resume;
        practice.Games.Opened += room => games.Add(new GameBroadcast(practice, room));
        practice.Gateway.Left += Leave;
        practice.Every(SecondsPerStep, Step);
    }

    /// <summary>A user has begun to watch a room.</summary>
    public event Action<Broadcast, long>? Entered;

    public ArenaBroadcast Arena { get; }

    public VoteBroadcast Vote { get; }

    /// <summary>Set by whoever takes the stakes.</summary>
    public Func<Broadcast, (int White, int Black)> CountSupporters { get; set; } = _ => default;

    /// <summary>The rooms in which games are played, or have just been, newest first.</summary>
    public IEnumerable<GameBroadcast> Games => games.Where(game => game.LastNumber > 0 && !Arena.IsNamedBy(game.Key)).Reverse();

    /// <summary>What is on the house's boards now; the first has the commentary.</summary>
    public IEnumerable<ReplayBroadcast> House => HouseAt(practice.Now);

    /// <summary>The room of a stored game. Its key is the game's id, cut into seconds and milliseconds.</summary>
    public ReplayBroadcast Of(PlayedGame game)
    {
        var key = Key(ArchiveServer, (int)(game.Id % 1000) + 1, game.Id / 1000);
        return Opened(key) ?? new(practice, key, game, begins: null);
    }

    public GameBroadcast? Of(GameRoom room) => games.Find(game => game.Room == room);

    public Broadcast? Find(RoomKey? key) => key?.server_id switch
    {
        not null when Arena.IsNamedBy(key) => Arena,
        VoteServer when Vote.IsNamedBy(key) => Vote,
        GameServer.Id => Games.FirstOrDefault(game => game.IsNamedBy(key)),
        HouseServer => Opened(key) ?? House.FirstOrDefault(room => room.IsNamedBy(key)),
        ArchiveServer => practice.PlayedGames.Find(key.create_time * 1000 + key.room_id - 1 ?? 0) is { IsUploaded: false } game ? Of(game) : null,
        _ => null,
    };

    public Broadcast? Find(Common.RoomKey? key) => Find(key?.TransferRoomKey());

    /// <summary>A game on which stakes were taken, though it may be over by now. Null when nobody knows it any more.</summary>
    public SupportableGame? FindSupported(RoomKey key)
    {
        Broadcast? room = key.server_id switch
        {
            HouseServer => HouseAt(DateTimeOffset.FromUnixTimeSeconds(key.create_time ?? 0)).ElementAtOrDefault((key.room_id ?? 0) - FirstHouseRoom),
            ArenaServer => Arena.HouseGame(key),
            _ => games.Find(game => game.GameKey.IsSame(key)),
        };
        // The program may have changed with the client.
        if (room?.GameKey.IsSame(key) != true)
            room = null;
        room?.CatchUp();
        return room?.Supportable
            ?? (key.server_id == GameServer.Id && practice.PlayedGames.Find(key.create_time ?? 0) is { } game ? Of(game).AsSupportable() : null);
    }

    public Broadcast? WatchedBy(long uid) => byWatcher.GetValueOrDefault(uid);

    /// <summary>A user watches one room at a time. What the room records from now on is pushed.</summary>
    public Watcher Enter(Session from, Broadcast room, RoomKey key)
    {
        Dismiss(from.Uid);
        if (room is ReplayBroadcast replay && !replays.Contains(replay))
            Keep(replay);
        room.CatchUp();
        var watcher = new Watcher(from, key) { LastHeard = practice.World.Time };
        room.Admit(watcher);
        byWatcher[from.Uid] = room;
        practice.NewGames.Watch(room.Summarize().GameId);
        Entered?.Invoke(room, from.Uid);
        return watcher;
    }

    public void Leave(Session session)
    {
        if (WatchedBy(session.Uid)?.WatcherOf(session.Uid)?.Session == session)
            Dismiss(session.Uid);
    }

    /// <summary>Somebody looks at the game that is shown in this place, or would be.</summary>
    internal bool IsWatched(ShownGame shown) => Opened(KeyOf(shown)) is { Watchers.Count: > 0 };

    /// <summary>There is a new game for this place. Nobody watches the old one.</summary>
    internal void Renew(ShownGame shown) => replays.RemoveAll(room => room.IsNamedBy(KeyOf(shown)));

    IEnumerable<ReplayBroadcast> HouseAt(DateTimeOffset time) => practice.Exhibitions.At(time).Select(shown =>
    {
        var key = KeyOf(shown);
        return Opened(key) ?? Keep(ReplayBroadcast.Of(practice, key, shown));
    });

    static RoomKey KeyOf(ShownGame shown) => Key(HouseServer, FirstHouseRoom + shown.Board, shown.Begins.ToUnixTimeSeconds());

    static RoomKey Key(int server, int room, long created) =>
        new() { server_type = GameServer.Type, server_id = server, room_id = room, create_time = created };

    ReplayBroadcast? Opened(RoomKey key) => replays.Find(room => room.IsNamedBy(key));

    ReplayBroadcast Keep(ReplayBroadcast room)
    {
        replays.Add(room);
        return room;
    }

    void Dismiss(long uid)
    {
        if (byWatcher.Remove(uid, out var room))
            room.Dismiss(uid);
    }

    void Step()
    {
        foreach (var (uid, room) in byWatcher.ToList())
            if (practice.World.Time - room.WatcherOf(uid)!.LastHeard > SecondsWithoutHeartbeat)
                Dismiss(uid);
        foreach (var room in replays.Append<Broadcast>(Arena).Where(room => room.Watchers.Count > 0))
            room.CatchUp();
        replays.RemoveAll(room => room is { IsOver: true, Watchers.Count: 0 });
        games.RemoveAll(game => game.Watchers.Count == 0 && !practice.Games.Rooms.Contains(game.Room));
    }
}
