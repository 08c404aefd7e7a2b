/*
 * Keeps each user's notices in a table and pushes only the number of unread ones; the texts wait
 * until the client asks for a list. AddTo defines the table, so it has to run before anything is
 * sent, and binds the three handlers to the instance in practice.Notices. Those handlers take the
 * uid from the session, so users read and mark only their own rows.
 */
using proto.system_notice;
using static proto.system_notice.SYSTEM_NOTICE_MSG_ID;

namespace Mochuan.Practice.Chat;

/// <summary>What the service has to tell one user. It waits among their system messages until they look.</summary>
public sealed class SystemNotices(PracticeContext practice)
{
    /// <summary>
    /// Bounds both the rows returned by Latest and the ids marked by one MarkRead request.
    /// </summary>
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
        notices.Server.On<GetSystemNoticeListRequest, GetSystemNoticeListResponse>(MTID_GET_SYSTEM_NOTICE_LIST, notices.ListOfType);
        notices.Server.On<ReportReadSystemNoticeRequest, ReportReadSystemNoticeResponse>(MTID_REPORT_READ_SYSTEM_NOTICE, notices.MarkRead);
    }

    /// <summary>Title and text are Simplified Chinese; the user gets them translated.</summary>
    public void Send(long uid, SystemNoticeType type, string title, string text, params object?[] args)
    {
        // Title and text are translated now and stored that way, so a later change of language
        // leaves old notices as they are.
        var content = practice.Translate(uid, text, args);
        practice.Database.Run($"INSERT INTO notices VALUES (NULL, {uid}, {type}, {practice.Translate(uid, title)}, {content}, {practice.Now}, 0)");
        // Counted after the insert, so the new notice is included: with 2 unread before, the push
        // says 3.
        var push = new SystemNoticePush { target_uid = uid, system_notice_type = (int)type, system_notice_num = Unread(uid) };
        Server.Push(uid, MTID_SYSTEM_NOTICE_PUSH, push);
    }

    GetRecentSystemNoticeListResponse List(Session from, GetRecentSystemNoticeListRequest request)
    {
        // Marks all of the user's notices, also those beyond the list's limit, and does so before
        // the count, so the reply then reports 0 unread. A missing flag marks nothing.
        if (request.mark_read == true)
            practice.Database.Run($"UPDATE notices SET is_read = 1 WHERE uid = {from.Uid}");
        var reply = new GetRecentSystemNoticeListResponse { result = 0, no_reading_notice_num = Unread(from.Uid) };
        reply.notice.AddRange(Latest(from.Uid));
        return reply;
    }

    GetSystemNoticeListResponse ListOfType(Session from, GetSystemNoticeListRequest request)
    {
        var reply = new GetSystemNoticeListResponse { result = 0 };
        // The type and id filters work on the latest 100 notices of all types together. A missing
        // last_notice_id counts as 0 and holds nothing back.
        reply.notice.AddRange(Latest(from.Uid).Where(notice => notice.type == request.type && notice.notice_id > (request.last_notice_id ?? 0)));
        return reply;
    }

    ReportReadSystemNoticeResponse MarkRead(Session from, ReportReadSystemNoticeRequest request)
    {
        // The uid in the condition leaves other users' notices untouched, and ids after the first
        // 100 are ignored.
        foreach (var id in request.notice_id.Take(LongestList))
            practice.Database.Run($"UPDATE notices SET is_read = 1 WHERE uid = {from.Uid} AND id = {id}");
        return new() { result = 0 };
    }

    /// <summary>
    /// Newest first, since ids grow with each insert. The stored title goes out as type_name.
    /// </summary>
    List<Notice> Latest(long uid) => practice.Database.Query(
        $"SELECT * FROM notices WHERE uid = {uid} ORDER BY id DESC LIMIT {LongestList}",
        row => new Notice
        {
            notice_id = row.Long("id"),
            type = row.Int("type"),
            type_name = row.Text("title"),
            notice_content = row.Text("content"),
            time = row.Time("time").ToUnixTimeSeconds(),
        });

    int Unread(long uid) => (int)practice.Database.Number($"SELECT count(*) FROM notices WHERE uid = {uid} AND NOT is_read");
}
