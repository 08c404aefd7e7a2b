using game_ai_vs;
using Mochuan.Client.Features.Share;
using ProtoBuf;

namespace Mochuan.Client.Features.Ai;

/// <summary>The requests to the server of the AI pass.</summary>
public static class AiGameCommand
{
    static long CurrentRun => LevelCrashModel.Inst.question_list_id;

    public static Awaited<CheckAiVsPermissionResponse?> RequestCanGameInfo(Component owner) =>
        Ask<CheckAiVsPermissionRequest, CheckAiVsPermissionResponse>(owner, ClientMsgID.MIT_CHECK_AI_VS_PERMISSION, new());

    public static Awaited<FetchAiVsQuestionListResponse?> FetchAiVsQuestionListRequest(Component owner) =>
        Ask<FetchAiVsQuestionListRequest, FetchAiVsQuestionListResponse>(owner, ClientMsgID.MIT_FETCH_AI_VS_QUESTION_LIST, new());

    public static Awaited<AnswerAiVsQuestionResponse?> AnswerAiVsQuestionRequest(Component owner, AnswerType answer, int questionIndex) =>
        Ask<AnswerAiVsQuestionRequest, AnswerAiVsQuestionResponse>(
            owner, ClientMsgID.MIT_ANSWER_AI_VS_QUESTION, new() { question_list_id = CurrentRun, question_index = questionIndex, answer = (int)answer });

    public static Awaited<FetchAiVsResultPageResponse?> FetchAiVsResultPageRequest(Component owner) =>
        Ask<FetchAiVsResultPageRequest, FetchAiVsResultPageResponse>(owner, ClientMsgID.MIT_FETCH_AI_VS_REUSLT_PAGE, new() { question_list_id = CurrentRun });

    public static Awaited<FetchAivsSharePageResponse?> RequestShareInfo(Component owner) =>
        Ask<FetchAivsSharePageRequest, FetchAivsSharePageResponse>(owner, ClientMsgID.MIT_FETCH_AI_VS_SHARE_PAGE, new() { question_list_id = CurrentRun });

    public static void SendShareREPORT(SharePlatform target) => SendShareREPORT(target switch
    {
        SharePlatform.YP => ShareType.ShareTypeYP,
        SharePlatform.YPZone => ShareType.ShareTypeYPZone,
        SharePlatform.PL => ShareType.ShareTypeParlo,
        SharePlatform.PLZone => ShareType.ShareTypeParloMoments,
        _ => null,
    });

    public static void SendShareREPORT(ShareType? target) => Ask<AiVsShareReportRequest, AiVsShareReportResponse>(
        UserSession.Current, ClientMsgID.MIT_AI_VS_SHARE_REPORT, new() { question_list_id = CurrentRun, share_type = (int?)target });

    static Awaited<TReply?> Ask<T, TReply>(Component owner, ClientMsgID id, T request) where T : class, IExtensible where TReply : class, IExtensible, IReply =>
        ChannelMgr.Inst.AskOld<T, TReply>(owner, (int)id, request, ServerType.SVR_TYPE_GameAiVs);
}
