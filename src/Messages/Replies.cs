using Mochuan.Messages;

// Which field of a reply says whether the service has done what was asked. Some count a missing one as 0, others as a failure.

namespace game_ai_vs
{
    partial class AiVsShareReportResponse : IReply { int IReply.Code => result ?? 0; }
    partial class AnswerAiVsQuestionResponse : IReply { int IReply.Code => result ?? 0; }
    partial class CheckAiVsPermissionResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FetchAiVsQuestionListResponse : IReply { int IReply.Code => result is not (null or 0) || question_list.Count > 0 ? result ?? 0 : IReply.Missing; }
    partial class FetchAiVsResultPageResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchAivsSharePageResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace home_page_svr
{
    partial class FetchBannerListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchLivePreviewResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FieldSelectionPageCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class HomePageButtonResponse : IReply { int IReply.Code => result ?? 0; }
    partial class HomePageConfirmPopupResponse : IReply { int IReply.Code => result ?? 0; }
    partial class SubscribeLiveResponse : IReply { int IReply.Code => result ?? 0; }
    partial class UnsubscribeLiveResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace limit_svr
{
    partial class CheckLimitResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace lottery_svr
{
    partial class DoLotteryResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetLotteryPageResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class GetLotteryRankListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetLotterySummaryResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace lucky_box_svr
{
    partial class LuckyBoxSvrMgrClientMsg : IReply { int IReply.Code => result ?? 0; }
}

namespace main_svr_adaptor
{
    partial class FillRegisterInfoResponse : IReply { int IReply.Code => result ?? 0; }
    partial class UnregisterAccountResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace orlen
{
    partial class MoneyExchangeOrlenScoreCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class MoneyExchangeOrlenScoreResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace pos_judge_svr
{
    partial class AdvancedPosJudgeResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchOrlenAiCardResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FetchQiFengResponse : IReply { int IReply.Code => result is 0 && (data is null || mould is null) ? IReply.Missing : result ?? IReply.Missing; }
    partial class GetAdvancedPosJudgeCountResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class NewFetchOrlenTimesResponse : IReply { int IReply.Code => result ?? 0; }
    partial class NewOrlenChessReplayStatusResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class NewOrlenRecommandResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class NewOrlenReplayListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class NewOrlenReplayResponse : IReply { int IReply.Code => result ?? 0; }
    partial class OrlenReplayCancelResponse : IReply { int IReply.Code => result ?? 0; }
    partial class OrlenReplayResponse : IReply { int IReply.Code => result ?? 0; }
    partial class OrlenReplayStatusResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class OrlenReportResponse : IReply { int IReply.Code => result ?? 0; }
    partial class OrlenReportStatusResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class QiFengResponse : IReply { int IReply.Code => result is 0 && (data is null || mould is null) ? IReply.Missing : result ?? IReply.Missing; }
    partial class QiFengShareReportResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto
{
    partial class AddFriendResponse : IReply { int IReply.Code => error_code ?? 0; }
    partial class BetRatioResponse : IReply { int IReply.Code => error_code ?? 0; }
    partial class BetResponse : IReply { int IReply.Code => error_code ?? 0; }
    partial class BetSummary2Response : IReply { int IReply.Code => error_code ?? 0; }
    partial class ConfigResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class EnterQuesLibResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class EssenceCategory_Resp : IReply { int IReply.Code => errcode ?? 0; }
    partial class EssenceMenuResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class EssenceSearchQipuResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class FetchResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class FetchScoreResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class FriendRelationResponse : IReply { int IReply.Code => error_code ?? 0; }
    partial class GetMakeQuestionListRsp : IReply;
    partial class GetPSQuestionListRsp : IReply;
    partial class GoShareResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class JiFenQueryResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class LdMakeAPSQuestionRsp : IReply { int IReply.Code => err_code ?? 0; }
    partial class LdMakeAQuestionRsp : IReply { int IReply.Code => err_code ?? 0; }
    partial class LdMakeQBQuestionRsp : IReply { int IReply.Code => err_code ?? 0; }
    partial class MyRoomBetInfoResponse : IReply { int IReply.Code => error_code ?? 0; }
    partial class OpenAMakeQuestionRsp : IReply;
    partial class OpenAPSQuestionRsp : IReply;
    partial class OpenAQBQuestionRsp : IReply;
    partial class OrlenSummaryResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class PSRewardOneAnswererRsp : IReply { int IReply.Code => err_code ?? 0; }
    partial class PostRedPacketResponse : IReply { int IReply.Code => errcode ?? IReply.Missing; }
    partial class QueuePosResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class RSAnswerOneQuestionRsp : IReply { int IReply.Code => err_code ?? 0; }
    partial class RSOpenOneQuestionRsp : IReply;
    /// <remarks>Its code is the state of the packet.</remarks>
    partial class RTL_FirstSnatchRedPacketRsp : IReply;
    partial class RTL_SecondSnatchRedPacketRsp : IReply;
    partial class RedPackageFuncPara : IReply;
    partial class RoomBetStageDetailResponse : IReply { int IReply.Code => error_code ?? 0; }
    // Besides none at all, 1 means that the answer is paid for.
    partial class SeeAnswerResp : IReply { int IReply.Code => errcode is 1 ? 0 : errcode ?? 0; }
    partial class Submitanswerresp : IReply { int IReply.Code => errcode ?? 0; }
    partial class TaskConfigResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class UpdownquesResp : IReply { int IReply.Code => errcode ?? 0; }
    partial class UseItemResponse : IReply { int IReply.Code => error_code ?? 0; }
}

namespace proto.adwatch
{
    partial class FetchAdwatchAwardResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.ai_coach_svr
{
    partial class ConvertToAiCoachAnalyzeResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class DisplayPresentTipResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchAiCoachLiveHandAnalysisResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchGameCoachReportResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class GetAICoachRecommendResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetAICoachReportListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetAICoachReportResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetAiCoachInfoResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetAiCoachQiFengRadarChartResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class GetAiCoachVipInfoResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetPresentTipResponse : IReply { int IReply.Code => result ?? 0; }
    partial class ObtainFreePrivilegeResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.ai_svr
{
    partial class GetAiGradeGfgResponse : IReply;
    partial class PlayAgainstAiByGradeResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.broadcast_svr
{
    partial class GetShareRoomInfoResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.broadcast_svr_mgr
{
    partial class GetBroadCastSvrInfoResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetFinishTaskRoomResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class GetOBCountResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetPresentRoomKeyResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.challenge_mgr
{
    partial class GetChallengeRoomInfoResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class GetChallengeUserStateResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetNextGameRemainTimeResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetRegisterCountResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetRegisterListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetSelectedProbabilityResponse : IReply { int IReply.Code => result ?? 0; }
    partial class NoDisturbResponse : IReply { int IReply.Code => result ?? 0; }
    partial class RegisterChallengeResponse : IReply { int IReply.Code => result ?? 0; }
    partial class UnregisterChallengeResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.chessbook
{
    partial class AddRecordChessbookResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.exercises
{
    partial class ChallengeResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class F_CheckExercisesResponse : IReply { int IReply.Code => result ?? 0; }
    partial class F_FinishExercisesResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class F_GetExercisesListResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class F_GetKnowledgePointListResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class F_GetLevelInfoListResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class F_MoneyViewAnswerResponse : IReply { int IReply.Code => result ?? 0; }
    partial class F_RandExercisesListResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class F_ShareExercisesResponse : IReply { int IReply.Code => result ?? 0; }
    partial class F_ViewAnswerResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchChallengeLevelListResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class ReportChallengeResultResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.friends
{
    partial class AddBlackResponse : IReply { int IReply.Code => result ?? 0; }
    partial class AddFollowResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class CheckBlackResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class DeleteBlackResponse : IReply { int IReply.Code => result ?? 0; }
    partial class DeleteFollowResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FetchFollowByNameResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FetchFollowListResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.game_ldvs
{
    partial class AgreeRestartResponse : IReply { int IReply.Code => result ?? 0; }
    partial class DouZhuanXingYiResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FengHuangNiePanResponse : IReply { int IReply.Code => result ?? 0; }
    partial class QiShenFuTiResponse : IReply { int IReply.Code => result ?? 0; }
    partial class YiHuaJieMuResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.game_ldvs_mgr
{
    partial class GetPlayerCountResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.game_ldvs_record
{
    partial class AnswerResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FavoriteExerciseResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FinishExerciseResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetExerciseByTypeResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetRecordInfoResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class GetRemainViewAnswerCountResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class ViewAnswerResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.game_match
{
    partial class QueryStatuesResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.gm
{
    partial class GetOnlineGmResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class UserSMSComplaintResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.item_mgr
{
    partial class GetMultiFreeResponse : IReply { int IReply.Code => result ?? 0; }
    partial class ObtainMultiFreeResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.magic_emoji
{
    partial class GetMagicEmojiInfoResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class SendMagicEmojiResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.pc_redpacket_adaptor
{
    partial class SendRedPacketResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.popup
{
    partial class FetchQivwqPopupConfigResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.privatechat
{
    partial class AlreadyReadResponse : IReply { int IReply.Code => err_code ?? 0; }
    partial class DelAllSelfChatResponse : IReply { int IReply.Code => err_code ?? 0; }
    partial class DelChatResponse : IReply { int IReply.Code => err_code ?? 0; }
    partial class GetChatResponse : IReply
    {
        const int NoMessagesYet = 150000;

        int IReply.Code => err_code is NoMessagesYet ? 0 : err_code ?? 0;
    }

    partial class GetChatUserResponse : IReply { int IReply.Code => err_code ?? 0; }
    partial class GetUnreadCountResponse : IReply { int IReply.Code => err_code ?? 0; }
    partial class SearchChatUserResponse : IReply { int IReply.Code => err_code ?? 0; }
    partial class SendChatResponse : IReply { int IReply.Code => err_code ?? 0; }
}

namespace proto.shop
{
    partial class ChangeFlyCutterGradeResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class ChangeFlyCutterRecordResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FaceIdentityCheckResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FetchMyItemListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_BuyQivGoodsResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class M_ClaimQivGoodsResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_FetchBackpackItemResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_FetchOrderStatusResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetActiveGoodsCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetAiCoachGoodsCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetHomePagePopupGoodsCfgResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class M_GetMemberGoodsCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetNewShopGoodsCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetPopupGoodsCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetQivBalanceResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetQivGoodsCfgByTypeResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetQivGoodsCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetQivGoodsDotResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_GetSeasonGoodsCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class M_IosPayReceiptValidationResponse : IReply { int IReply.Code => (int)(result ?? IReply.Missing); }
    partial class M_UnsubscribeResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class QivCancelUseItemResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class QivUseItemResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.room
{
    partial class AutoInviteResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class GameRuleAnswerResponse : IReply { int IReply.Code => result ?? 0; }

    /// <summary>The invitation may be under way already.</summary>
    partial class InvitePlayerResponse : IReply { int IReply.Code => result is (int)error.ErrorCode.NEC_INVITE_SESSION_UNDERWAY ? 0 : result ?? IReply.Missing; }
}

namespace proto.skin_svr
{
    partial class GetOptionsResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class GetSkinInfoResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class GetUsingSkinResponse : IReply { int IReply.Code => result ?? 0; }
    partial class SelectSkinResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class SetOptionsResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
}

namespace proto.statistics
{
    partial class FetchHistoryMultiGameMatchInfoResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.system_notice
{
    partial class GetRecentSystemNoticeListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetSystemNoticeListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class NoticeLobbyResponse : IReply { int IReply.Code => result ?? 0; }
    partial class ReportReadSystemNoticeResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.task
{
    partial class CheckVoteRebateResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FetchAppOnlineTreeStatusResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchMultTaskCurStatusResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchSeasonScoreTaskInfoResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchSeasonTaskCurStatusInfoResponse : IReply { int IReply.Code => result ?? IReply.Missing; }
    partial class FetchSeasonTaskInfoResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchTaskAwardListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchTaskAwardLogListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchTaskCurStatusListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetAllCurAwardResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetAllSeasonAwardResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetAllTaskAwardResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetAppOnlineTreeAwardResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetCurSeasonAwardResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetTaskAwardByBillResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetTaskAwardResponse : IReply { int IReply.Code => result ?? 0; }
    partial class TaskAwardCountResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.user_list_room
{
    partial class FetchRoomUserCountResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchRoomUserListResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.userinfo
{
    partial class GetAllVipInfoResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace proto.vote_game_mgr
{
    partial class GetRoomKeyResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetWaitTimeResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace QGW
{
    partial class HeartBeatResponse : IReply;
}

namespace qiv_push
{
    partial class FetchJPushRegistrationCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class JPushRegistrationReportResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace support
{
    partial class BetGameMsg : IReply { int IReply.Code => result ?? 0; }
    partial class FetchSupportGlobalCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchUserUnderwaySupportResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace user_info_panel_svr
{
    partial class FetchDoubleItemListResponse : IReply { int IReply.Code => result ?? 0; }
    partial class FetchSpecialSupportCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetHistoryGameRecordResponse : IReply { int IReply.Code => result ?? 0; }
    partial class GetPrivacyConfigResponse : IReply { int IReply.Code => result ?? 0; }
    partial class SetPrivacyConfigResponse : IReply { int IReply.Code => result ?? 0; }
    partial class UpdateSignatureResponse : IReply { int IReply.Code => result ?? 0; }
}

namespace vote_svr
{
    partial class FetchVoteGlobalCfgResponse : IReply { int IReply.Code => result ?? 0; }
    partial class VoteSvrMgrClientMsg : IReply { int IReply.Code => result ?? 0; }
}
