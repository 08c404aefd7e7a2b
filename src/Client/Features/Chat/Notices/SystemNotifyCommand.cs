using proto.system_notice;
using static proto.system_notice.SYSTEM_NOTICE_MSG_ID;

namespace Mochuan.Client.Features.Chat;

/// <summary>What the client asks of the notice server.</summary>
public static class SystemNotifyCommand
{
    /// <param name="markRead">The user is looking at the list.</param>
    /// <param name="failed">Runs when no list has come.</param>
    public static async void GetSystemNoticeTotalListRequest(bool markRead, Action? failed = null)
    {
        var reply = await ChannelMgr.Inst.Ask<GetRecentSystemNoticeListRequest, GetRecentSystemNoticeListResponse>(
            SystemNoticesData.Inst, (int)MTID_GET_RECENT_SYSTEM_NOTICE_LIST, new() { mark_read = markRead }, ServerType.SVR_TYPE_SYSTEM_NOTICE);
        if (reply is { result: 0 or null })
            SystemNoticesData.Inst.SetList(reply.notice, reply.no_reading_notice_num ?? 0);
        else
            failed?.Invoke();
    }
}
