using proto.game;

namespace Mochuan.Practice.Live;

/// <summary>What the arena keeps over a restart. Watchers and links know the room by its opening time, gifts know a game by its number.</summary>
public sealed class ArenaStore
{
    const int MillisecondsASecond = 1000;

    readonly Database database;

    /// <summary>In which games were played here, by their opening time in seconds.</summary>
    readonly HashSet<(int Room, long Opened)> rooms;

    State state;

    public ArenaStore(Database database, DateTimeOffset now)
    {
        this.database = database;
        database.Define("arena",
            "CREATE TABLE arena (id INTEGER PRIMARY KEY, opened INTEGER, games INTEGER, holder INTEGER, wins INTEGER)",
            "ALTER TABLE arena ADD COLUMN shown INTEGER; ALTER TABLE arena ADD COLUMN begins INTEGER",
            "CREATE TABLE arena_rooms (room INTEGER, opened INTEGER, PRIMARY KEY (room, opened))");
        database.Run($"INSERT OR IGNORE INTO arena (id, opened, games, holder, wins) VALUES (1, {now.ToUnixTimeSeconds()}, 0, 0, 0)");
        Opened = database.Number($"SELECT opened FROM arena");
        state = database.Query($"SELECT * FROM arena", row =>
            new State(row.Int("games"), row.Long("holder"), row.Int("wins"), (row.Long("shown"), row.Time("begins")))).Single();
        rooms = [.. database.Query($"SELECT * FROM arena_rooms", row => (row.Int("room"), row.Long("opened")))];
    }

    /// <summary>In Unix seconds.</summary>
    public long Opened { get; }

    public int Games => state.Games;

    /// <summary>0 while the ring is with the house and nobody has won it yet.</summary>
    public long Holder => state.Holder;

    public int Wins => state.Wins;

    /// <summary>The game that is on; no id for none. Stored games run by the calendar.</summary>
    public (long Id, DateTimeOffset Begins) Shown => state.Shown;

    /// <summary>Counts a game, unless it was on when the last service ended.</summary>
    public void Begin(long id, DateTimeOffset begins)
    {
        if (Shown.Id != id)
            Keep(state with { Games = Games + 1, Shown = (id, begins) });
    }

    /// <summary>The players of a game go on knowing the arena by its key, in which the time is in milliseconds.</summary>
    public bool HasPlayedIn(RoomKey key) => key is { room_id: { } room, create_time: { } opened }
        && (rooms.Contains((room, opened)) || rooms.Contains((room, opened / MillisecondsASecond)));

    /// <param name="key">Of the game's live room: its time is in seconds.</param>
    public void PlayIn(RoomKey key)
    {
        var room = (key.room_id ?? 0, key.create_time ?? 0);
        if (!rooms.Add(room))
            return;
        database.IfUndone(() => rooms.Remove(room));
        database.Run($"INSERT INTO arena_rooms VALUES ({key.room_id}, {key.create_time})");
    }

    public void End() => Keep(state with { Shown = default });

    public void GiveRing(long holder, int wins) => Keep(state with { Holder = holder, Wins = wins });

    void Keep(State next)
    {
        var before = state;
        database.IfUndone(() => state = before);
        state = next;
        database.Run($"UPDATE arena SET games = {Games}, holder = {Holder}, wins = {Wins}, shown = {Shown.Id}, begins = {Shown.Begins}");
    }

    sealed record State(int Games, long Holder, int Wins, (long Id, DateTimeOffset Begins) Shown);
}
