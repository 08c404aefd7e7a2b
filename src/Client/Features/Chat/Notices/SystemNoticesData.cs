using proto.system_notice;

namespace Mochuan.Client.Features.Chat;

/// <summary>The user's system messages.</summary>
public sealed class SystemNoticesData : SessionSingleton<SystemNoticesData>
{
    public int TotalUnreadNum { get; private set; }

    /// <summary>Newest first; null until the server has listed them.</summary>
    public IReadOnlyList<Notice>? Totallist { get; private set; }

    /// <summary>Counts those that the user has not read.</summary>
    public async void Refresh()
    {
        if ((await SystemNotifyCommand.GetSystemNoticeTotalListRequest(markRead: false).Quietly()).Reply is { } reply)
            SetList(reply.notice, reply.no_reading_notice_num ?? 0);
    }

    public void SetList(IEnumerable<Notice> notices, int unread)
    {
        Totallist = [.. notices.OrderByDescending(notice => notice.time)];
        SetUnread(unread);
    }

    public void SetUnread(int count)
    {
        TotalUnreadNum = ShowTypeManager.Inst.ShortMessageShow ? count : 0;
        Msgs.Inst.Fire(eEventType.SYSTEM_NOTICE_LIST_REFRESH);
    }
}
