using pos_judge_svr;

namespace Mochuan.Client.Features.Ai;

/// <summary>The requests of the playing-style test.</summary>
public static class ChessStyleService
{
    public static Question<QiFengResponse> RequestQiFeng(Component owner) =>
        Ask<QiFengRequest, QiFengResponse>(owner, POS_MSG_ID.MTID_QI_FENG, new() { uid = Uid }).Saying(reply => reply.result_desc);

    /// <param name="userName">Comes back with the answer.</param>
    public static Question<FetchQiFengResponse> RequestFetchQiFeng(Component owner, long uid, string userName) =>
        Ask<FetchQiFengRequest, FetchQiFengResponse>(owner, POS_MSG_ID.MTID_FETCH_QI_FENG, new() { uid = uid, client_trans = userName })
            .Saying(reply => reply.result_desc);

    public static void ReportQiFengShare() =>
        Ask<QiFengShareReportRequest, QiFengShareReportResponse>(UserSession.Current, POS_MSG_ID.MTID_QI_FENG_SHARE_REPORT, new() { uid = Uid });

    static Question<TReply> Ask<T, TReply>(Component owner, POS_MSG_ID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)id, request, ServerType.POS_JUDGE_SVR);
}
