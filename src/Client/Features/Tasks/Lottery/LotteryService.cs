using lottery_svr;
using static lottery_svr.ClientMsgID;

namespace Mochuan.Client.Features.Tasks;

/// <summary>The requests to the lottery server. Its pushes go to the lottery page while that is open.</summary>
public static class LotteryService
{
    public static Question<GetLotteryPageResponse> GetLotteryPage(Component owner) => Ask<GetLotteryPageRequest, GetLotteryPageResponse>(
        owner, MTID_GET_LOTTERY_PAGE, new() { language = LanguageLoader.GetSeverDefineLanguageCode(), area_code = LanguageLoader.GetRegion() });

    public static Question<DoLotteryResponse> DoLottery(Component owner, int medal_id) =>
        Ask<DoLotteryRequest, DoLotteryResponse>(owner, MTID_DO_LOTTERY, new() { medal_id = medal_id })
            .Saying(reply => StringHelper.Either(reply.result_desc, StrUtil.GetStr("操作异常:{0}", reply.result)));

    public static Question<GetLotteryRankListResponse> GetLotteryRankList(Component owner, LottoTopListCat period) =>
        Ask<GetLotteryRankListRequest, GetLotteryRankListResponse>(owner, MTID_GET_LOTTERY_RANK_LIST, new() { toplist_cat = (int)period });

    public static Question<GetLotterySummaryResponse> GetLotterySummaryRequest(Component owner) =>
        Ask<GetLotterySummaryRequest, GetLotterySummaryResponse>(owner, MTID_GET_LOTTERY_SUMMARY, new());

    public static void Process(int result, int msgID, byte[]? body)
    {
        if (result != 0 || WindowManger.Inst.Find<LotteryView>() is not { } page)
            return;
        switch ((ClientMsgID)msgID)
        {
            case MTID_CS_LOTTO_USER_MEDALS when NetMessage.DecodeProto<LottoUserMedalsResponse>(body) is { } medals:
                page.OnGetLotteryUserMedals(medals.medaltypes);
                break;
            case MTID_SC_LOTTO_JACKPOT_CHANGE when NetMessage.DecodeProto<LottoJackpotChangeResponse>(body) is { } change:
                page.SetQivMoney(change.jackpot);
                break;
            case MTID_SC_LOTTO_JACKPOT_BIGPRIZE_BROADCAST when NetMessage.DecodeProto<LottoJackportBigPrizeBroadcast>(body) is { } prize:
                page.SetLotterMessage(prize.recent_big_award);
                break;
        }
    }

    static Question<TReply> Ask<T, TReply>(Component owner, ClientMsgID msgID, T request) where T : class, IExtensible where TReply : class, IReply =>
        ChannelMgr.Inst.Ask<T, TReply>(owner, (int)msgID, request, ServerType.SVR_TYPE_LOTTERY_SVR);
}
