using proto.system_notice;
using static proto.system_notice.SYSTEM_NOTICE_MSG_ID;

namespace Mochuan.Practice.Chat;

/// <summary>What the service has to tell one user. It waits among their system messages until they look.</summary>
public sealed class SystemNotices(PracticeContext practice)
{
    const int LongestList = 100;

    MessageServer Server => practice.Gateway.Server(Servers.SVR_TYPE_SYSTEM_NOTICE);

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("notices", """
            CREATE TABLE notices (id INTEGER PRIMARY KEY, uid INTEGER, type INTEGER, title TEXT, content TEXT, time INTEGER, is_read INTEGER);
            CREATE INDEX notices_of_user ON notices (uid)
            """);
        var notices = practice.Notices;
        notices.Server.On<GetRecentSystemNoticeListRequest, GetRecentSystemNoticeListResponse>(MTID_GET_RECENT_SYSTEM_NOTICE_LIST, notices.List);
    }

    /// <summary>Title and text are Simplified Chinese; the user gets them translated.</summary>
    public void Send(long uid, SystemNoticeType type, string title, string text, params object?[] args)
    {
        var content = practice.Translate(uid, text, args);
        practice.Database.Run($"INSERT INTO notices VALUES (NULL, {uid}, {type}, {practice.Translate(uid, title)}, {content}, {practice.Now}, 0)");
        var push = new SystemNoticePush { target_uid = uid, system_notice_type = (int)type, system_notice_num = Unread(uid) };
        Server.Push(uid, MTID_SYSTEM_NOTICE_PUSH, push);
    }

    GetRecentSystemNoticeListResponse List(Session from, GetRecentSystemNoticeListRequest request)
    {
        if (request.mark_read == true)
            practice.Database.Run($"UPDATE notices SET is_read = 1 WHERE uid = {from.Uid}");
        var reply = new GetRecentSystemNoticeListResponse { result = 0, no_reading_notice_num = Unread(from.Uid) };
        reply.notice.AddRange(practice.Database.Query(
            $"SELECT * FROM notices WHERE uid = {from.Uid} ORDER BY id DESC LIMIT {LongestList}",
            row => new Notice
            {
                notice_id = row.Long("id"),
                type = row.Int("type"),
                type_name = row.Text("title"),
                notice_content = row.Text("content"),
                time = row.Time("time").ToUnixTimeSeconds(),
            }));
        return reply;
    }

    int Unread(long uid) => (int)practice.Database.Number($"SELECT count(*) FROM notices WHERE uid = {uid} AND NOT is_read");
}
