using Mochuan.Client.Features.Guess;
using proto.task;
using static proto.task.TASK_MSG_ID;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The requests to the task server, and its pushes.</summary>
public static partial class TaskService
{
    const int AllAwards = 1000, LogLength = 30;

    static EnumTaskLanguage Language => (EnumTaskLanguage)LanguageLoader.GetSeverDefineLanguageCode();

    public static Question<FetchTaskCurStatusListResponse> RequestCurTaskList(Component owner) =>
        Ask<FetchTaskCurStatusListRequest, FetchTaskCurStatusListResponse>(owner, MTID_FETCH_TASK_CUR_STATUS_LIST,
            new() { uid = (int)Uid, language = Language, country = CountryCode.CC_CN, client_type = User.clientType });

    public static Question<FetchTaskAwardListResponse> RequestHistoryTaskAwardList(Component owner) =>
        Ask<FetchTaskAwardListRequest, FetchTaskAwardListResponse>(owner, MTID_FETCH_TASK_AWARD_LIST,
            new() { uid = Uid, language = (int)Language, cur_page = 0, page_count = AllAwards });

    public static Question<FetchTaskAwardLogListResponse> GetAwardLogList(Component owner) =>
        Ask<FetchTaskAwardLogListRequest, FetchTaskAwardLogListResponse>(owner, MTID_FETCH_TASK_AWARD_LOG_LIST,
            new() { uid = Uid, language = (int)Language, cur_page = 0, page_count = LogLength });

    public static Question<TaskAwardCountResponse> GetTaskAwardCount(Component owner) =>
        Ask<TaskAwardCountRequest, TaskAwardCountResponse>(owner, MTID_TASK_AWARD_COUNT, new() { uid = Uid });

    public static Question<GetTaskAwardByBillResponse> GetTaskAwardByBill(Component owner, long bill) =>
        Ask<GetTaskAwardByBillRequest, GetTaskAwardByBillResponse>(owner, MTID_GET_TASK_AWARD_BY_BILL,
            new() { uid = Uid, language = Language, task_bill_id = bill, is_orlen = false });

    public static Question<GetAllCurAwardResponse> GetCurAllTaskAward(Component owner, IEnumerable<long> bills)
    {
        var request = new GetAllCurAwardRequest { uid = Uid, language = Language };
        request.task_bill_id.AddRange(bills);
        return Ask<GetAllCurAwardRequest, GetAllCurAwardResponse>(owner, MTID_GET_ALL_CUR_TASK_AWARD, request);
    }

    public static Question<GetTaskAwardResponse> GetTaskAward(Component owner, long award) =>
        Ask<GetTaskAwardRequest, GetTaskAwardResponse>(owner, MTID_GET_TASK_AWARD, new() { uid = Uid, language = Language, award_id = award });

    public static Question<GetAllTaskAwardResponse> GetHistoryAllTaskAward(Component owner, IEnumerable<long> awards)
    {
        var request = new GetAllTaskAwardRequest { uid = Uid, language = Language };
        request.award_id.AddRange(awards);
        return Ask<GetAllTaskAwardRequest, GetAllTaskAwardResponse>(owner, MTID_GET_ALL_TASK_AWARD, request);
    }

    public static Question<FetchAppOnlineTreeStatusResponse> FetchAppOnlineTreeStatusRequest(Component owner) =>
        Ask<FetchAppOnlineTreeStatusRequest, FetchAppOnlineTreeStatusResponse>(owner, MTID_FETCH_APP_ONLINE_TREE_STATUS,
            new() { uid = Uid, tree_type = (int)AppOnlineTreeType.AOTT_APP_FACAI, is_upgrade_desc = true });

    public static Question<GetAppOnlineTreeAwardResponse> GetAppOnlineTreeAwardRequest(Component owner, int treeType) =>
        Ask<GetAppOnlineTreeAwardRequest, GetAppOnlineTreeAwardResponse>(owner, MTID_GET_APP_ONLINE_TREE_AWARD, new() { uid = Uid, tree_type = treeType }).Saying(reply =>
            StrUtil.GetStr((TaskErrCode?)reply.result switch
            {
                TaskErrCode.EC_TASK_FINISH => "今日任务已经完成",
                TaskErrCode.EC_TASK_NOT_FINISH => "任务未完成",
                _ => "领取失败",
            }));

    public static Question<FetchSeasonScoreTaskInfoResponse> GetFetchSeasonScoreTaskInfoRequest(Component owner) =>
        Ask<FetchSeasonScoreTaskInfoRequest, FetchSeasonScoreTaskInfoResponse>(owner, MTID_FETCH_SEASON_SCORE_TASK_INFO,
            new() { uid = Uid, language = Language, channel = $"{UtilityTools.CurChannelId}" });

    public static Question<FetchSeasonTaskInfoResponse> GetFetchSeasonTaskInfoRequest(Component owner) =>
        Ask<FetchSeasonTaskInfoRequest, FetchSeasonTaskInfoResponse>(owner, MTID_FETCH_SEASON_TASK_INFO, new() { uid = Uid, language = Language });

    public static Question<GetCurSeasonAwardResponse> GetCurSeasonAwardRequest(Component owner) =>
        Ask<GetCurSeasonAwardRequest, GetCurSeasonAwardResponse>(owner, MTID_GET_CUR_SEASON_AWARD, new() { uid = Uid, language = Language });

    public static Question<GetAllSeasonAwardResponse> GetAllSeasonAwardRequest(Component owner) =>
        Ask<GetAllSeasonAwardRequest, GetAllSeasonAwardResponse>(owner, MTID_GET_ALL_SEASON_AWARD, new() { uid = Uid, language = Language });

    public static Question<FetchSeasonTaskCurStatusInfoResponse> FetchSeasonTaskCurStatusInfoRequest(Component owner) =>
        Ask<FetchSeasonTaskCurStatusInfoRequest, FetchSeasonTaskCurStatusInfoResponse>(owner, MTID_FETCH_SEASON_TASK_CUR_STATUS_INFO,
            new() { uid = Uid, language = Language });

    public static Question<CheckVoteRebateResponse> CheckVoteRebateRequest(Component owner) =>
        Ask<CheckVoteRebateRequest, CheckVoteRebateResponse>(owner, MTID_CHECK_VOTE_REBATE, new());

    public static void Process(int result, int msgID, byte[]? body)
    {
        if (result != 0)
            return;
        switch ((TASK_MSG_ID)msgID)
        {
            case MTID_TASK_AWARD_COUNT_NOTIFY when NetMessage.DecodeProto<TaskAwardCountNotify>(body) is { } counts:
                TaskController.Inst.TaskAwardCountNotice(counts);
                break;
            case MTID_TASK_AWARD_NOTIFY when NetMessage.DecodeProto<TaskAwardNotify>(body) is { type: StakeSums.FirstSupportNotice } award:
                GuessAwardController.FirstSupportOfTheDay(award.msg ?? "", award.is_display_ad == true);
                break;
            case MTID_APP_ONLINE_TREE_STATUS_NOTIFY when NetMessage.DecodeProto<AppOnlineTreeStatusNotify>(body) is { } tree:
                GoldFarmController.Inst.StoreAppOnlineTreeStatusNotify(tree);
                break;
            case MTID_ROOM_VOTE_REBATE_NOTIFY when NetMessage.DecodeProto<RoomVoteRebateNotify>(body) is { } rebate:
                PermitController.RoomVoteRebateNotify(rebate);
                break;
        }
    }

    static Question<TReply> Ask<T, TReply>(Component owner, TASK_MSG_ID msgID, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.SVR_TYPE_TASK)
            .Saying(reply => StrUtil.GetStr("领取失败:{0}", reply.Code));
}
