using proto.system_notice;
using static proto.system_notice.SYSTEM_NOTICE_MSG_ID;

namespace Mochuan.Client.Features.Chat;

/// <summary>What the client asks of the notice server.</summary>
public static partial class SystemNotifyCommand
{
    const int LongestList = 100;

    /// <param name="markRead">The user is looking at the list.</param>
    public static Question<GetRecentSystemNoticeListResponse> GetSystemNoticeTotalListRequest(bool markRead) =>
        Ask<GetRecentSystemNoticeListRequest, GetRecentSystemNoticeListResponse>(MTID_GET_RECENT_SYSTEM_NOTICE_LIST, new() { mark_read = markRead });

    /// <summary>Posts a line in the hall that leads to what the user has shared.</summary>
    public static void SendNoticeToLobbyRequest(NoticeLobbyType type, string content, string? url) =>
        Post(new() { url = url, barrier = 1, id = Uid, notice_type = (int)type, notice_content = content });

    /// <summary>The same for a run of the AI pass, which the server puts into words.</summary>
    public static void GetNoticeLobbyRequest(string? url, int barrier, long id) => Post(new() { url = url, barrier = barrier, id = id });

    static async void Post(NoticeLobbyRequest request)
    {
        request.uid = Uid;
        var answer = await Ask<NoticeLobbyRequest, NoticeLobbyResponse>(MTID_NOTICE_LOBBY, request).Saying(
            reply => reply.result == (int)ERROR_CODE.ERROR_LOBBY_NOTICE_COUNT_LIMIT ? StrUtil.GetStr("请勿重复分享") : StrUtil.GetStr("分享失败，错误码：{0}", reply.result));
        if (answer.Reply is not null)
            Tips.Show(StrUtil.GetStr("分享成功"));
    }

    static Question<TReply> Ask<T, TReply>(SYSTEM_NOTICE_MSG_ID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(UserSession.Current, (int)id, request, ServerType.SVR_TYPE_SYSTEM_NOTICE);
}
