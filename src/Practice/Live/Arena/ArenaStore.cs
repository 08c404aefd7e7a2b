using proto.game;

namespace Mochuan.Practice.Live;

/// <summary>What the arena keeps over a restart. Watchers and links know the room by its opening time, gifts know a game by its number.</summary>
public sealed class ArenaStore
{
    const int MillisecondsASecond = 1000;

    readonly Database database;

    /// <summary>In which games were played here, by their opening time in seconds.</summary>
    readonly HashSet<(int Room, long Opened)> rooms;

    public ArenaStore(Database database, DateTimeOffset now)
    {
        this.database = database;
        database.Define("arena",
            "CREATE TABLE arena (id INTEGER PRIMARY KEY, opened INTEGER, games INTEGER, holder INTEGER, wins INTEGER)",
            "ALTER TABLE arena ADD COLUMN shown INTEGER; ALTER TABLE arena ADD COLUMN begins INTEGER",
            "CREATE TABLE arena_rooms (room INTEGER, opened INTEGER, PRIMARY KEY (room, opened))");
        database.Run($"INSERT OR IGNORE INTO arena (id, opened, games, holder, wins) VALUES (1, {now.ToUnixTimeSeconds()}, 0, 0, 0)");
        (Opened, Games, Holder, Wins, Shown) = database
            .Query($"SELECT * FROM arena", row =>
                (row.Long("opened"), row.Int("games"), row.Long("holder"), row.Int("wins"), (row.Long("shown"), row.Time("begins"))))
            .Single();
        rooms = [.. database.Query($"SELECT * FROM arena_rooms", row => (row.Int("room"), row.Long("opened")))];
    }

    /// <summary>In Unix seconds.</summary>
    public long Opened { get; }

    public int Games { get; private set; }

    /// <summary>0 while the ring is with the house and nobody has won it yet.</summary>
    public long Holder { get; private set; }

    public int Wins { get; private set; }

    /// <summary>The game that is on; no id for none. Stored games run by the calendar.</summary>
    public (long Id, DateTimeOffset Begins) Shown { get; private set; }

    /// <summary>Counts a game, unless it was on when the last service ended.</summary>
    public void Begin(long id, DateTimeOffset begins)
    {
        if (Shown.Id == id)
            return;
        Games++;
        Shown = (id, begins);
        database.Run($"UPDATE arena SET games = {Games}, shown = {id}, begins = {begins}");
    }

    /// <summary>The players of a game go on knowing the arena by its key, in which the time is in milliseconds.</summary>
    public bool HasPlayedIn(RoomKey key) => key is { room_id: { } room, create_time: { } opened }
        && (rooms.Contains((room, opened)) || rooms.Contains((room, opened / MillisecondsASecond)));

    /// <param name="key">Of the game's live room: its time is in seconds.</param>
    public void PlayIn(RoomKey key)
    {
        if (rooms.Add((key.room_id ?? 0, key.create_time ?? 0)))
            database.Run($"INSERT INTO arena_rooms VALUES ({key.room_id}, {key.create_time})");
    }

    public void End()
    {
        Shown = default;
        database.Run($"UPDATE arena SET shown = 0");
    }

    public void GiveRing(long holder, int wins)
    {
        (Holder, Wins) = (holder, wins);
        database.Run($"UPDATE arena SET holder = {holder}, wins = {wins}");
    }
}
