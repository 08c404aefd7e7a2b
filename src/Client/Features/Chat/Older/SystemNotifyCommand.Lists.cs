using proto.system_notice;
using static proto.system_notice.SYSTEM_NOTICE_MSG_ID;

namespace Mochuan.Client.Features.Chat;

public static partial class SystemNotifyCommand
{
    /// <summary>Shows the messages of one type, and reports them as read.</summary>
    public static async void GetSystemNoticeListRequest(int type)
    {
        if (await Ask<GetSystemNoticeListRequest, GetSystemNoticeListResponse>(MTID_GET_SYSTEM_NOTICE_LIST,
            new() { uid = Uid, type = type, last_notice_id = 0, notice_num = LongestList, language = 0 }) is not { Reply: { } reply })
            return;
        AppUIManager.Inst.OpenFGUIByWindow(new SystemNoticeDetailPanel(reply.notice));
        ReportReadSystemNoticeRequest(reply.notice.Select(notice => notice.notice_id ?? 0));
    }

    public static async void ReportReadSystemNoticeRequest(IEnumerable<long> ids)
    {
        var request = new ReportReadSystemNoticeRequest { uid = Uid };
        request.notice_id.AddRange(ids);
        if ((await Ask<ReportReadSystemNoticeRequest, ReportReadSystemNoticeResponse>(MTID_REPORT_READ_SYSTEM_NOTICE, request).Quietly()).Reply is not null)
            SystemNoticesData.Inst.SetUnread(0);
    }
}
