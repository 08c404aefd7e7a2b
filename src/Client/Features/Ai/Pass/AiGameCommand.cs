/*
 * Sends the requests of the AI pass, all through the private Ask, which fixes the server type and
 * supplies the texts for known error codes. Apart from the permission check and the fetch of a new
 * question list, the requests name the run by the id held in LevelCrashModel, so a run must have
 * begun before they are sent. The owner passed in is the component on whose behalf the question is
 * asked.
 */
using game_ai_vs;
using Mochuan.Client.Features.Share;
using POS_ERR_CODE = pos_judge_svr.POS_ERR_CODE;

namespace Mochuan.Client.Features.Ai;

/// <summary>The requests to the server of the AI pass.</summary>
public static class AiGameCommand
{
    /// <summary>
    /// Read anew at each request, so a request made after Begin carries the new run's id.
    /// </summary>
    static long CurrentRun => LevelCrashModel.Inst.question_list_id;

    public static Question<CheckAiVsPermissionResponse> RequestCanGameInfo(Component owner) =>
        Ask<CheckAiVsPermissionRequest, CheckAiVsPermissionResponse>(owner, ClientMsgID.MIT_CHECK_AI_VS_PERMISSION, new());

    public static Question<FetchAiVsQuestionListResponse> FetchAiVsQuestionListRequest(Component owner) =>
        Ask<FetchAiVsQuestionListRequest, FetchAiVsQuestionListResponse>(owner, ClientMsgID.MIT_FETCH_AI_VS_QUESTION_LIST, new());

    public static Question<AnswerAiVsQuestionResponse> AnswerAiVsQuestionRequest(Component owner, AnswerType answer, int questionIndex) =>
        Ask<AnswerAiVsQuestionRequest, AnswerAiVsQuestionResponse>(
            owner, ClientMsgID.MIT_ANSWER_AI_VS_QUESTION, new() { question_list_id = CurrentRun, question_index = questionIndex, answer = (int)answer });

    public static Question<FetchAiVsResultPageResponse> FetchAiVsResultPageRequest(Component owner) =>
        Ask<FetchAiVsResultPageRequest, FetchAiVsResultPageResponse>(owner, ClientMsgID.MIT_FETCH_AI_VS_REUSLT_PAGE, new() { question_list_id = CurrentRun });

    public static Question<FetchAivsSharePageResponse> RequestShareInfo(Component owner) =>
        Ask<FetchAivsSharePageRequest, FetchAivsSharePageResponse>(owner, ClientMsgID.MIT_FETCH_AI_VS_SHARE_PAGE, new() { question_list_id = CurrentRun });

    /// <summary>
    /// Turns the platform into the server's share type. A platform outside these four still gets
    /// reported, with no share type set.
    /// </summary>
    public static void SendShareREPORT(SharePlatform target) => SendShareREPORT(target switch
    {
        SharePlatform.YP => ShareType.ShareTypeYP,
        SharePlatform.YPZone => ShareType.ShareTypeYPZone,
        SharePlatform.PL => ShareType.ShareTypeParlo,
        SharePlatform.PLZone => ShareType.ShareTypeParloMoments,
        _ => null,
    });

    /// <summary>
    /// Asked on behalf of the session and not of a panel, since callers do not wait for the answer.
    /// </summary>
    public static void SendShareREPORT(ShareType? target) => Ask<AiVsShareReportRequest, AiVsShareReportResponse>(
        UserSession.Current, ClientMsgID.MIT_AI_VS_SHARE_REPORT, new() { question_list_id = CurrentRun, share_type = (int?)target });

    /// <summary>
    /// The reply's code is read as a POS_ERR_CODE to pick the text; a code outside these three
    /// yields null, so no text comes from here.
    /// </summary>
    static Question<TReply> Ask<T, TReply>(Component owner, ClientMsgID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)id, request, ServerType.SVR_TYPE_GameAiVs).Saying(reply => (POS_ERR_CODE)reply.Code switch
        {
            POS_ERR_CODE.NEC_KATAGO_QUERY_TIMEOUT => StrUtil.GetStr("澄弈推荐排队较多，请稍后再试"),
            POS_ERR_CODE.NEC_KATAGO_QUERY_ERROR => StrUtil.GetStr("引擎没有响应，无法分析"),
            POS_ERR_CODE.NEC_ORLEN_SCORE_NOT_ENOUGH => StrUtil.GetStr("您的澄弈积分以不足"),
            _ => null,
        });
}
