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

    /// <summary>Up to today: a clock that was ahead may have left counts for days to come.</summary>
    public long Since(DateOnly day, long uid, string name) =>
        database.Number($"SELECT sum(count) FROM counters WHERE uid = {uid} AND name = {name} AND day BETWEEN {day} AND {world.Today}");

    /// <summary>The sum of all days.</summary>
    public int Total(long uid, string name) =>
        (int)database.Number($"SELECT sum(count) FROM counters WHERE uid = {uid} AND name = {name}");

    public void Add(long uid, string name, int count = 1) => Add(world.Today, uid, name, count);

    public void Add(DateOnly day, long uid, string name, int count = 1) => database.Run(
        $"INSERT INTO counters VALUES ({uid}, {name}, {day}, {count}) ON CONFLICT DO UPDATE SET count = count + excluded.count");

    /// <summary>The last day before today on which anything was counted.</summary>
    public DateOnly? LastBefore(DateOnly today, long uid, string name) => database
        .Query($"SELECT day FROM counters WHERE uid = {uid} AND name = {name} AND day < {today} ORDER BY day DESC LIMIT 1", row => row.Text("day"))
        .Select(day => (DateOnly?)DateOnly.Parse(day, CultureInfo.InvariantCulture)).FirstOrDefault();

    /// <summary>Counts one more use; false when today's limit is reached.</summary>
    public bool TryUse(long uid, string name, int limit)
    {
        if (Today(uid, name) >= limit)
            return false;
        Add(uid, name);
        return true;
    }
}
