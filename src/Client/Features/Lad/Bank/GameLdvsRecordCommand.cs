using proto.game_ldvs_record;
using static proto.game_ldvs_record.LDVSGameMessageID;

namespace Mochuan.Client.Features.Lad;

/// <summary>Requests to the server that keeps the user's battle record and question bank.</summary>
public static partial class GameLdvsRecordCommand
{
    public static Question<GetRecordInfoResponse> GetLADRecordInfoRequest(Component owner) =>
        Ask<GetRecordInfoRequest, GetRecordInfoResponse>(owner, LDVS_GET_RECORD, new());

    public static Question<GetExerciseByTypeResponse> FetchQuestionRequest(Component owner, ExerciseListType type, int page) =>
        Ask<GetExerciseByTypeRequest, GetExerciseByTypeResponse>(
            owner, LDVS_GET_EXERCISE_BY_TYPE, new() { type = (int)type, page = page, count = QuestionList.countOfPage });

    public static Question<FavoriteExerciseResponse> CollectQuestion(Component owner, QuestionInfo problem, bool isFavourite) =>
        Ask<FavoriteExerciseRequest, FavoriteExerciseResponse>(
            owner, LDVS_FAVORITE, new() { eid = (int?)problem.eid, favorite = (int)(isFavourite ? FavoriteType.FAVORITE : FavoriteType.UNFAVORITE) });

    public static Question<AnswerResponse> DoQuestionResultRequest(Component owner, QuestionInfo problem) =>
        Ask<AnswerRequest, AnswerResponse>(owner, LDVS_ANSWER, new() { eid = (int?)problem.eid, is_correct = true });

    public static Question<GetRemainViewAnswerCountResponse> GetRemainViewAnswerCountRequest(Component owner) =>
        Ask<GetRemainViewAnswerCountRequest, GetRemainViewAnswerCountResponse>(owner, LDVS_GET_REMAIN_VIEW_ANSWER_COUNT, new());

    public static Question<ViewAnswerResponse> GetShowAnswerLimitRequest(Component owner, QuestionInfo problem) =>
        Ask<ViewAnswerRequest, ViewAnswerResponse>(owner, LDVS_VIEW_ANSWER, new() { eid = (int?)problem.eid });

    static Question<TReply> Ask<T, TReply>(Component owner, LDVSGameMessageID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)id, request, ServerType.SVR_TYPE_GAME_LDVS_RECORD);
}
