/*
 * Keeps private messages in one table, where every row belongs to one owner and names the other
 * user as partner. A message between two users is stored by two calls of Add, one for each owner.
 * Every query and change is limited to one owner, which keeps the two copies independent.
 */
using proto.privatechat;

namespace Mochuan.Practice.Chat;

/// <summary>The stored private messages. Each partner has a copy of their own, so that one may delete what the other keeps.</summary>
sealed class PrivateMessages
{
    readonly Database database;

    public PrivateMessages(Database database)
    {
        this.database = database;
        // The index covers owner, partner and id, the columns by which the methods below select
        // and sort.
        database.Define("private_messages", """
            CREATE TABLE private_messages (
                id INTEGER PRIMARY KEY AUTOINCREMENT, owner INTEGER, partner INTEGER,
                sender INTEGER, receiver INTEGER, content TEXT, time INTEGER, is_read INTEGER);
            CREATE INDEX private_messages_of_owner ON private_messages (owner, partner, id)
            """);
    }

    /// <summary>Stores the copy of one of the two partners, and gives it with its id.</summary>
    public ChatInfo Add(long owner, long sender, long receiver, string content, DateTimeOffset time)
    {
        // Decides whose name the row is filed under, and whether it starts as read. If 7 writes to
        // 9, the copy of 7 has partner 9 and is read; the copy of 9 has partner 7 and is unread.
        var isOwn = owner == sender;
        return database.Query(
            $"""
            INSERT INTO private_messages VALUES (NULL, {owner}, {(isOwn ? receiver : sender)}, {sender}, {receiver}, {content}, {time}, {isOwn})
            RETURNING *
            """,
            Read)[0];
    }

    /// <summary>Newest first.</summary>
    public List<ChatInfo> Between(long owner, long partner, int count) => database.Query(
        $"SELECT * FROM private_messages WHERE owner = {owner} AND partner = {partner} ORDER BY id DESC LIMIT {count}", Read);

    /// <summary>The conversation with the newest message first.</summary>
    public List<(long Partner, ChatInfo Last, int Unread)> Conversations(long owner) => database.Query(
        $"""
        SELECT *, max(id) AS newest, sum(NOT is_read) AS unread FROM private_messages
        WHERE owner = {owner} GROUP BY partner ORDER BY newest DESC
        """,
        row => (row.Long("partner"), Read(row), row.Int("unread")));

    /// <summary>
    /// Stops at the last id given, so a message that arrives after the client has looked stays
    /// unread.
    /// </summary>
    public void MarkRead(long owner, long partner, long lastId) =>
        database.Run($"UPDATE private_messages SET is_read = 1 WHERE owner = {owner} AND partner = {partner} AND id <= {lastId}");

    public void Delete(long owner, long partner) => database.Run($"DELETE FROM private_messages WHERE owner = {owner} AND partner = {partner}");

    public void DeleteAll(long owner) => database.Run($"DELETE FROM private_messages WHERE owner = {owner}");

    /// <summary>
    /// Conversations reads its grouped rows through this as well. With a single max in a query,
    /// SQLite takes the plain columns from the row that holds it, here the newest message; a second
    /// min or max there would break that.
    /// </summary>
    static ChatInfo Read(Row row) => new()
    {
        chat_id = row.Long("id"),
        sender = row.Long("sender"),
        receiver = row.Long("receiver"),
        content = row.Text("content"),
        time = row.Time("time").ToUnixTimeSeconds(),
    };
}
