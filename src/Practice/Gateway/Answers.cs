namespace Mochuan.Practice.Gateway;

/// <summary>Remembers the answers to numbered requests, for clients that ask again because none has reached them.</summary>
/// <remarks>A client sends its next request of a kind only when it has done with the last, so the latest answer of each kind is enough.</remarks>
public sealed class Answers
{
    readonly Database database = World.Current.Single<Database>();

    public Answers() => database.Define("answers",
        "CREATE TABLE answers (uid INTEGER, kind TEXT, number INTEGER, answer BLOB, PRIMARY KEY (uid, kind))");

    /// <summary>Null when this request has not been answered yet.</summary>
    public byte[]? Find(long uid, string kind, long number) =>
        database.Query($"SELECT answer FROM answers WHERE uid = {uid} AND kind = {kind} AND number = {number}", row => row.Bytes("answer")).FirstOrDefault();

    /// <summary>Called in the transaction that carries the request out.</summary>
    public void Keep(long uid, string kind, long number, byte[] answer) =>
        database.Run($"INSERT OR REPLACE INTO answers VALUES ({uid}, {kind}, {number}, {answer})");
}
