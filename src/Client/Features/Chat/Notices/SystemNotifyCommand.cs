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

    /// <summary>Posts a line in the hall that leads to what the user has shared.</summary>
    public static void SendNoticeToLobbyRequest(NoticeLobbyType type, string content, string? url) =>
        Post(new() { url = url, barrier = 1, id = UserInfoData.Inst.Self.uid, notice_type = (int)type, notice_content = content });

    /// <summary>The same for a run of the AI pass, which the server puts into words.</summary>
    public static void GetNoticeLobbyRequest(string? url, int barrier, long id) => Post(new() { url = url, barrier = barrier, id = id });

    static async void Post(NoticeLobbyRequest request)
    {
        const int sharedAlready = 10004;
        request.uid = UserInfoData.Inst.Self.uid;
        var reply = await ChannelMgr.Inst.Ask<NoticeLobbyRequest, NoticeLobbyResponse>(
            UserSession.Current, (int)MTID_NOTICE_LOBBY, request, ServerType.SVR_TYPE_SYSTEM_NOTICE);
        Tips.Show(reply switch
        {
            null => StrUtil.GetStr("分享失败，请稍后重试"),
            { result: 0 or null } => StrUtil.GetStr("分享成功"),
            { result: sharedAlready } => StrUtil.GetStr("请勿重复分享"),
            _ => StrUtil.GetStr("分享失败，错误码：{0}", reply.result),
        });
    }
}
