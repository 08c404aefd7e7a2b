namespace Mochuan.Practice.Storage;

/// <summary>How often a user has done something today, by a name such as "tasks.games". Each count starts at 0 at local midnight.</summary>
public sealed class DailyCounters
{
    readonly Database database;
    readonly World world;

    public DailyCounters(Database database, World world)
    {
        (this.database, this.world) = (database, world);
        database.Define("counters",
            "CREATE TABLE counters (uid INTEGER, name TEXT, day TEXT, count INTEGER NOT NULL, PRIMARY KEY (uid, name, day))");
    }

    public int Today(long uid, string name) => On(world.Today, uid, name);

    public int On(DateOnly day, long uid, string name) =>
        (int)database.Number($"SELECT count FROM counters WHERE uid = {uid} AND name = {name} AND day = {day}");

    public long Since(DateOnly day, long uid, string name) =>
        database.Number($"SELECT sum(count) FROM counters WHERE uid = {uid} AND name = {name} AND day >= {day}");

    /// <summary>The sum of all days.</summary>
    public int Total(long uid, string name) =>
        (int)database.Number($"SELECT sum(count) FROM counters WHERE uid = {uid} AND name = {name}");

    public void Add(long uid, string name, int count = 1) => database.Run(
        $"INSERT INTO counters VALUES ({uid}, {name}, {world.Today}, {count}) ON CONFLICT DO UPDATE SET count = count + excluded.count");

    /// <summary>Counts one more use; false when today's limit is reached.</summary>
    public bool TryUse(long uid, string name, int limit)
    {
        if (Today(uid, name) >= limit)
            return false;
        Add(uid, name);
        return true;
    }
}
