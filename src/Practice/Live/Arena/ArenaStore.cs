namespace Mochuan.Practice.Live;

/// <summary>What the arena keeps over a restart. Watchers and links know the room by its opening time, gifts know a game by its number.</summary>
public sealed class ArenaStore
{
    readonly Database database;

    public ArenaStore(Database database, DateTimeOffset now)
    {
        this.database = database;
        database.Define("arena", "CREATE TABLE arena (id INTEGER PRIMARY KEY, opened INTEGER, games INTEGER, holder INTEGER, wins INTEGER)");
        database.Run($"INSERT OR IGNORE INTO arena VALUES (1, {now.ToUnixTimeSeconds()}, 0, 0, 0)");
        (Opened, Games, Holder, Wins) = database
            .Query($"SELECT * FROM arena", row => (row.Long("opened"), row.Int("games"), row.Long("holder"), row.Int("wins")))
            .Single();
    }

    /// <summary>In Unix seconds.</summary>
    public long Opened { get; }

    public int Games { get; private set; }

    /// <summary>0 while the ring is with the house and nobody has won it yet.</summary>
    public long Holder { get; private set; }

    public int Wins { get; private set; }

    /// <returns>The number of the game that begins.</returns>
    public int CountGame()
    {
        database.Run($"UPDATE arena SET games = {++Games}");
        return Games;
    }

    public void GiveRing(long holder, int wins)
    {
        (Holder, Wins) = (holder, wins);
        database.Run($"UPDATE arena SET holder = {holder}, wins = {wins}");
    }
}
