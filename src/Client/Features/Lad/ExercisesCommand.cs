using proto.exercises;
using static proto.exercises.QivwqExercisesMessageID;

namespace Mochuan.Client.Features.Lad;

/// <summary>Asks the exercise server. It takes problem ids as 32 bits.</summary>
public static class ExercisesCommand
{
    const int PageSize = 50;

    public static Question<F_GetLevelInfoListResponse> GetListRequest(Component owner) =>
        Ask<F_GetLevelInfoListRequest, F_GetLevelInfoListResponse>(owner, QIVWQ_GET_LEVEL_INFO_LIST, new() { uid = Uid });

    public static Question<F_GetKnowledgePointListResponse> GetKnowledgePointListRequest(Component owner, int level) =>
        Ask<F_GetKnowledgePointListRequest, F_GetKnowledgePointListResponse>(
            owner, QIVWQ_GET_KNOWLEDGE_POINT_LIST, new() { type = 0, level = level, uid = Uid });

    public static Question<F_GetExercisesListResponse> GetExercisesListRequest(Component owner, int level, int knowledgePoint, ExercisesPage page, long startEid) =>
        Ask<F_GetExercisesListRequest, F_GetExercisesListResponse>(owner, QIVWQ_GET_EXERCISES_LIST, new()
        {
            level = level,
            knowledge_point = knowledgePoint,
            start_eid = (int)startEid,
            page = (int)page,
            count = PageSize,
            uid = Uid,
        });

    public static Question<F_FinishExercisesResponse> GetFinishExercisesRequestRequest(Component owner, Exercises problem, Attempt attempt) =>
        Ask<F_FinishExercisesRequest, F_FinishExercisesResponse>(owner, QIVWQ_FINISH_EXERCISES, new()
        {
            uid = Uid,
            eid = (int)problem.Eid,
            is_right = (int)attempt,
            level = problem.Level,
            knowlege_point = problem.KnowledgePoint,
            view_answer = attempt == Attempt.AnswerSeen ? 1 : 0,
        });

    public static Question<F_ViewAnswerResponse> GetViewAnswerRequest(Component owner, Exercises problem) =>
        Ask<F_ViewAnswerRequest, F_ViewAnswerResponse>(owner, QIVWQ_VIEW_ANSWER, new()
        {
            uid = Uid,
            level = problem.Level,
            knowledge_point = problem.KnowledgePoint,
            eid = (int)problem.Eid,
            version = UtilityTools.CurVersion,
        });

    public static Question<F_MoneyViewAnswerResponse> GetMoneyViewAnswerRequest(Component owner) =>
        Ask<F_MoneyViewAnswerRequest, F_MoneyViewAnswerResponse>(owner, QIVWQ_MONEY_VIEW_ANSWER, new() { uid = Uid });

    public static Question<F_ShareExercisesResponse> GetShareExercisesRequest(Component owner, long eid, int shareType, long shareTime) =>
        Ask<F_ShareExercisesRequest, F_ShareExercisesResponse>(
            owner, QIVWQ_SHARE_EXERCISES, new() { uid = Uid, eid = (int)eid, share_type = shareType, share_time = shareTime });

    public static Question<F_CheckExercisesResponse> GetCheckExercisesRequest(Component owner, long eid, F_CheckExerciseScene scene) =>
        Ask<F_CheckExercisesRequest, F_CheckExercisesResponse>(owner, QIVWQ_CHECK_EXERCISES, new() { uid = Uid, eid = (int)eid, scene = (int)scene });

    public static Question<F_RandExercisesListResponse> GetRandExercisesListRequest(Component owner) =>
        Ask<F_RandExercisesListRequest, F_RandExercisesListResponse>(owner, QIVWQ_RAND_EXERCISES_LIST, new() { uid = Uid });

    public static Question<FetchChallengeLevelListResponse> GetFetchChallengeLevelListRequest(Component owner) =>
        Ask<FetchChallengeLevelListRequest, FetchChallengeLevelListResponse>(owner, QIVWQ_FETCH_CHALLENGE_LEVEL_LIST, new() { uid = Uid });

    public static Question<ChallengeResponse> GetChallengeRequest(Component owner, int? level) =>
        Ask<ChallengeRequest, ChallengeResponse>(owner, QIVWQ_CHALLENGE, new() { uid = Uid, level = level });

    public static Question<ReportChallengeResultResponse> GetReportChallengeResultRequest(Component owner, ChallengeResult result)
    {
        var report = new ReportChallengeResultRequest { uid = Uid, time_s = result.time_s, total_time_s = result.TotalSeconds, level = result.Level.level };
        report.finish_result.AddRange(result.challengeResultInfos.Select(info =>
            new ChallengeFinishReulst { eid = (int)info.Exercise.Eid, status = (int)info.result, consume_time_s = info.time }));
        return Ask<ReportChallengeResultRequest, ReportChallengeResultResponse>(owner, QIVWQ_REPORT_CHALLENGE_RESULT, report);
    }

    public static void GetShareChallengeRequest(long timeS) => ChannelMgr.Inst.SendQGWChannelMsg(
        (int)QIVWQ_SHARE_CHALLENGE, new ShareChallengeRequest { uid = Uid, time_s = timeS }, ServerType.EXERCISE_SVR, outOfTime: ChannelMgr.Unanswered);

    static Question<TReply> Ask<T, TReply>(Component owner, QivwqExercisesMessageID msgID, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.EXERCISE_SVR);
}
