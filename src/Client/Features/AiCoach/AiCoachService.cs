using proto.ai_coach_svr;
using static proto.ai_coach_svr.ClientMessageID;

namespace Mochuan.Client.Features.AiCoach;

/// <summary>The requests to the AI coach's server, and its pushes.</summary>
public static class AiCoachService
{
    public static void Process(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
            return;
        if (msgID == (int)CONVERT_FINISH_NOTIFY && NetMessage.DecodeProto<ConvertFinishNotify>(bytes ?? []) is { } finish)
            AiCoachController.Inst.OnConvertFinishNotify(finish);
        else if (msgID == (int)NOTIFY_AI_COACH_LIVE_HAND_ANALYSIS && NetMessage.DecodeProto<NotifyAiCoachLiveHandAnalysis>(bytes) is { } analysis)
            AiCoachController.Inst.OnNotifyAiCoachLiveHandAnalysis(analysis);
        else if (msgID == (int)NOTIFY_DISPLAY_DESC && NetMessage.DecodeProto<NotifyDisplayDesc>(bytes) is { } desc)
            AiCoachController.Inst.OnNotifyDisplayDesc(desc);
        else if (msgID == (int)NOTIFY_DISPLAY_IMAGE && NetMessage.DecodeProto<NotifyDisplayImage>(bytes) is { } image)
            AiCoachController.Inst.OnNotifyDisplayImage(image);
    }

    public static Question<GetAiCoachVipInfoResponse> GetAiCoachVipInfoRequest(Component owner, long uid) =>
        Ask<GetAiCoachVipInfoRequest, GetAiCoachVipInfoResponse>(owner, GET_AI_COACH_VIP_INFO, new() { uid = uid });

    public static Question<GetAiCoachInfoResponse> GetAiCoachInfoRequest(Component owner, RoomKey room, long? opponent) =>
        Ask<GetAiCoachInfoRequest, GetAiCoachInfoResponse>(owner, GET_AI_COACH_INFO, new() { req_uid = Uid, opponent_uid = opponent, room_key = room });

    public static Question<ObtainFreePrivilegeResponse> ObtainFreePrivilegeRequest(
        Component owner, int? trialType = null, EnumGoodsLanguage? language = null)
    {
        var request = new ObtainFreePrivilegeRequest { trial_type = trialType };
        if (language is { } given)
            request.language = given;
        return Ask<ObtainFreePrivilegeRequest, ObtainFreePrivilegeResponse>(owner, OBTAIN_FREE_PRIVILEGE, request);
    }

    public static Question<FetchGameCoachReportResponse> FetchGameCoachReportRequest(Component owner, long chessId, RoomKey room) =>
        Ask<FetchGameCoachReportRequest, FetchGameCoachReportResponse>(owner, FETCH_GAME_COACH_REPORT, new() { chess_id = chessId, room_key = room });

    /// <summary>Asks for this move and the one before it.</summary>
    public static Question<FetchAiCoachLiveHandAnalysisResponse> FetchAiCoachLiveHandAnalysisRequest(Component owner, long chessId, RoomKey room, int hand) =>
        Ask<FetchAiCoachLiveHandAnalysisRequest, FetchAiCoachLiveHandAnalysisResponse>(owner, FETCH_AI_COACH_LIVE_HAND_ANALYSIS, new()
        {
            chess_id = chessId,
            room_key = room,
            start_hand = Math.Max(0, hand - 1),
            end_hand = hand > 0 ? hand : null,
            max_count = hand < 2 ? 1 : 2,
            include_katago_top_moves = true,
        });

    public static Question<ConvertToAiCoachAnalyzeResponse> ConvertToAiCoachAnalyzeRequest(Component owner, long chessId) =>
        Ask<ConvertToAiCoachAnalyzeRequest, ConvertToAiCoachAnalyzeResponse>(owner, CONVERT_TO_AI_COACH_ANALYZE, new() { chess_id = chessId });

    /// <summary>The server also pushes this message, so the answer comes to <see cref="Process"/>.</summary>
    public static void ConvertFinishNotifyRequest(long chessId) =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)CONVERT_FINISH_NOTIFY, new ConvertFinishNotify { chess_id = chessId }, ServerType.AI_COACH_SVR);

    public static Question<GetAiCoachQiFengRadarChartResponse> GetAiCoachQiFengRadarChartRequest(Component owner) =>
        Ask<GetAiCoachQiFengRadarChartRequest, GetAiCoachQiFengRadarChartResponse>(owner, GET_AI_COACH_QI_FENG_RADAR_CHART, new());

    public static Question<GetAICoachReportListResponse> GetAICoachReportListRequest(Component owner, int page, long? uid = null, int? clientType = null) =>
        Ask<GetAICoachReportListRequest, GetAICoachReportListResponse>(
            owner, GET_AI_COACH_REPORT_LIST, new() { uid = uid ?? Uid, page = page, client_type = clientType });

    public static Question<GetAICoachReportResponse> GetAICoachReportRequest(Component owner, long chessId, long? uid = null) =>
        Ask<GetAICoachReportRequest, GetAICoachReportResponse>(owner, GET_AI_COACH_REPORT, new() { uid = uid ?? Uid, chess_id = chessId });

    public static Question<GetAICoachRecommendResponse> GetAICoachRecommendRequest(Component owner, long chessId, int hand, int recType) =>
        Ask<GetAICoachRecommendRequest, GetAICoachRecommendResponse>(
            owner, GET_AI_COACH_RECOMMAND, new() { uid = Uid, chess_id = chessId, hand = hand, rec_type = recType });

    public static Question<GetPresentTipResponse> GetPresentTipRequest(Component owner) =>
        Ask<GetPresentTipRequest, GetPresentTipResponse>(owner, GET_PRESENT_TIP, new());

    public static Question<DisplayPresentTipResponse> DisplayPresentTipRequest(Component owner) =>
        Ask<DisplayPresentTipRequest, DisplayPresentTipResponse>(owner, DISPLAY_PRESENT_TIP, new());

    static Question<TReply> Ask<T, TReply>(Component owner, ClientMessageID id, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)id, request, ServerType.AI_COACH_SVR);
}
