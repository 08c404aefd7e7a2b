using pos_judge_svr;
using static pos_judge_svr.POS_MSG_ID;
using AiScene = pos_judge_svr.SceneType;

namespace Mochuan.Client.Features.Ai;

/// <summary>The requests to the AI analysis server.</summary>
public static partial class KatagoCommand
{
    /// <summary>How long the AI may think. What it answers has been paid for, so it gets longer than other servers.</summary>
    public const int AnalysisSeconds = 12;

    public static Question<FetchOrlenAiCardResponse> RequestFetchKataGoAiCard(Component owner, AiScene scene) =>
        Ask<FetchOrlenAiCardRequest, FetchOrlenAiCardResponse>(owner, MTID_FETCH_ORLEN_AI_CARD, new() { uid = Uid, scene = (int)scene });

    public static Question<OrlenReplayResponse> RequestKatago(Component owner, ReqKatagoParam position, int recType) =>
        Ask<OrlenReplayRequest, OrlenReplayResponse>(owner, MTID_ORLEN_REPLAY, new()
        {
            board_size = position.boardsize,
            komi = position.komi,
            sgf = position.pieces,
            scene = (int)position.scene,
            replay_chessbook_id = position.qipuId,
            chessbook_type = position.chessbookType,
            rec_type = recType,
        });

    /// <summary>The user does not want the analysis any more. It is answered all the same, and costs nothing.</summary>
    public static Question<OrlenReplayCancelResponse> CancelRequestKatago(Component owner, ReqKatagoParam position) =>
        Ask<OrlenReplayCancelRequest, OrlenReplayCancelResponse>(
            owner, MTID_ORLEN_REPLAY_CANCEL, new() { uid = Uid, board_size = position.boardsize, sgf = position.pieces, komi = position.komi });

    /// <summary>How many analyses come before this one.</summary>
    public static Question<OrlenReplayStatusResponse> OrlenReplayStatusRequest(Component owner, string sgf) =>
        Ask<OrlenReplayStatusRequest, OrlenReplayStatusResponse>(owner, MTID_ORLEN_REPLAY_STATUS, new() { uid = Uid, sgf = sgf });

    public static Question<OrlenReportStatusResponse> RequestOrlenReportStatus(Component owner, long chessid) =>
        Ask<OrlenReportStatusRequest, OrlenReportStatusResponse>(owner, MTID_ORLEN_REPORT_STATUS, new() { uid = Uid, chessid = chessid });

    public static Question<OrlenReportResponse> RequestOrlenReport(Component owner, long chessid) =>
        Buy<OrlenReportRequest, OrlenReportResponse>(owner, MTID_ORLEN_REPORT, new() { uid = Uid, chessid = chessid }, reply => reply.score_count);

    public static Question<AdvancedPosJudgeResponse> AdvancedPosJudgeRequest(Component owner, ReqKatagoParam position, int handNum, string chessId) =>
        Ask<AdvancedPosJudgeRequest, AdvancedPosJudgeResponse>(owner, MTID_ADVANCED_POS_JUDGE, new()
        {
            uid = Uid,
            board_size = position.boardsize,
            komi = position.komi,
            sgf = position.pieces,
            hand_num = handNum,
            chess_id_str = chessId,
        });

    public static Question<GetAdvancedPosJudgeCountResponse> GetAdvancedPosJudgeCountRequest(Component owner, string chessId) =>
        Ask<GetAdvancedPosJudgeCountRequest, GetAdvancedPosJudgeCountResponse>(
            owner, MTID_GET_ADVANCED_POS_JUDGE_COUNT, new() { uid = Uid, chess_id_str = chessId });

    public static Question<NewOrlenReplayResponse> NewOrlenReplayRequest(Component owner, long qipu_id) =>
        Buy<NewOrlenReplayRequest, NewOrlenReplayResponse>(owner, MTID_NEW_ORLEN_REPLAY, new() { uid = Uid, qipu_id = qipu_id }, reply => reply.score_count);

    /// <param name="hand">The number of the move to be found.</param>
    public static Question<NewOrlenRecommandResponse> NewOrlenRecommandRequest(Component owner, long qipu_id, int hand, int rec_type) =>
        Buy<NewOrlenRecommandRequest, NewOrlenRecommandResponse>(
            owner, MTID_NEW_ORLEN_RECOMMAND, new() { uid = Uid, qipu_id = qipu_id, hand = hand, rec_type = rec_type }, reply => reply.score_count);

    public static Question<NewOrlenChessReplayStatusResponse> SendNewOrlenChessReplayStatus(Component owner, long qipu_id) =>
        Ask<NewOrlenChessReplayStatusRequest, NewOrlenChessReplayStatusResponse>(
            owner, MTID_NEW_ORLEN_CHESS_REPLAY_STATUS, new() { uid = Uid, qipu_id = qipu_id });

    public static Question<NewFetchOrlenTimesResponse> RequestNewFetchOrlenTimes(Component owner, long chessbookId) =>
        Ask<NewFetchOrlenTimesRequest, NewFetchOrlenTimesResponse>(owner, MTID_NEW_ORLEN_FETCH_TIMES, new() { uid = Uid, chessbook_id = chessbookId });

    /// <summary>An answer that came too late for another record may arrive in the place of this one's.</summary>
    /// <param name="answered">The record that the answer names, if it does.</param>
    public static bool IsAbout(long record, long? answered) => (answered ?? record) == record;

    /// <summary>The points that are left show even when the user has gone on to another record.</summary>
    static Question<TReply> Buy<T, TReply>(Component owner, POS_MSG_ID id, T request, Func<TReply, int?> pointsLeft)
        where T : class, IExtensible where TReply : class, IReply
    {
        return new(Bought().For(owner));

        async Task<Answer<TReply>> Bought()
        {
            var answer = await Ask<T, TReply>(UserSession.Current, id, request).Quietly();
            if ((answer.Reply ?? answer.Refusal) is { } reply)
                OrlenData.Inst.SetScore(pointsLeft(reply));
            return answer;
        }
    }

    static Question<TReply> Ask<T, TReply>(Component owner, POS_MSG_ID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)id, request, ServerType.POS_JUDGE_SVR,
            outOfTime: id is MTID_ORLEN_REPLAY or MTID_NEW_ORLEN_RECOMMAND ? AnalysisSeconds : ChannelMgr.OutOfTime);
}
