namespace Mochuan.Practice.People;

/// <summary>Who follows whom, and who has blocked whom.</summary>
public sealed class Relations
{
    readonly Database database;

    public Relations(Database database)
    {
        this.database = database;
        database.Define("relations",
            "CREATE TABLE follows (uid INTEGER, other INTEGER, PRIMARY KEY (uid, other))",
            "CREATE INDEX follows_by_other ON follows (other)",
            "CREATE TABLE blocks (uid INTEGER, other INTEGER, PRIMARY KEY (uid, other))");
    }

    public bool IsFollowing(long uid, long other) => database.Number($"SELECT COUNT(*) FROM follows WHERE uid = {uid} AND other = {other}") > 0;

    /// <summary>Whether the user wants to hear nothing from the other one.</summary>
    public bool Blocks(long uid, long other) => database.Number($"SELECT COUNT(*) FROM blocks WHERE uid = {uid} AND other = {other}") > 0;

    /// <summary>Whether one of the two wants to hear nothing from the other: then the service never brings them together.</summary>
    public bool KeepApart(long one, long other) => Blocks(one, other) || Blocks(other, one);

    /// <summary>Oldest first, so that a new follow does not shift the pages of a list.</summary>
    public List<long> FollowedBy(long uid) => database.Query($"SELECT other FROM follows WHERE uid = {uid} ORDER BY rowid", row => row.Long("other"));

    public int CountFans(long uid) => (int)database.Number($"SELECT COUNT(*) FROM follows WHERE other = {uid}");

    public void Follow(long uid, long other) => database.Run($"INSERT OR IGNORE INTO follows VALUES ({uid}, {other})");

    public void Unfollow(long uid, long other) => database.Run($"DELETE FROM follows WHERE uid = {uid} AND other = {other}");

    public void Block(long uid, long other) => database.Run($"INSERT OR IGNORE INTO blocks VALUES ({uid}, {other})");

    public void Unblock(long uid, long other) => database.Run($"DELETE FROM blocks WHERE uid = {uid} AND other = {other}");

    /// <summary>Removes all relations of a deleted account.</summary>
    public void Forget(long uid)
    {
        database.Run($"DELETE FROM follows WHERE uid = {uid} OR other = {uid}");
        database.Run($"DELETE FROM blocks WHERE uid = {uid} OR other = {uid}");
    }
}
