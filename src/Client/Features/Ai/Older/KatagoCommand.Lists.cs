using pos_judge_svr;
using static pos_judge_svr.POS_MSG_ID;

namespace Mochuan.Client.Features.Ai;

public static partial class KatagoCommand
{
    /// <summary>The records that the user has had reviewed, by pages from 0.</summary>
    public static Question<NewOrlenReplayListResponse> SendNewOrlenReplayList(Component owner, int? clienttype = null, int? qipuType = null, int? page = null) =>
        Ask<NewOrlenReplayListRequest, NewOrlenReplayListResponse>(
            owner, MTID_NEW_ORLEN_REPLAY_LIST, new() { uid = Uid, clienttype = clienttype, qipu_type = qipuType, page = page });
}
