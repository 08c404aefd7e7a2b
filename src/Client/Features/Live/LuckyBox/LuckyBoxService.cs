using lucky_box_svr;
using static lucky_box_svr.LuckyBoxSvrClientMsgID;

namespace Mochuan.Client.Features.Live;

/// <summary>Opens the envelopes of the lucky-box manager.</summary>
public static class LuckyBoxService
{
    public static void Process(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
        {
            Log.Error($"LuckyBoxService  msgID: {msgID} result: {result}");
            if (LotterySupportController.IsShowLotterySupportView)
                Tips.TellNoAnswer();
        }
        else if (msgID == (int)LuckyBoxSvrMgrClientMsgID.MIT_LUCKY_BOX_SVR_MGR_CLIENT_MSG
            && NetMessage.DecodeProto<LuckyBoxSvrMgrClientMsg>(bytes) is { } envelope)
        {
            ProcessDetail(envelope, LotterySupportController.Inst);
            LotterySupportController.Inst.TellChange();
        }
    }

    static void ProcessDetail(LuckyBoxSvrMgrClientMsg envelope, LotterySupportController boxes)
    {
        if (envelope.result is not (0 or null))
            Log.Error($"LuckyBoxService  msgID: {envelope.msg_id} result: {envelope.result}");
        var model = boxes.Model;
        switch ((LuckyBoxSvrClientMsgID?)envelope.msg_id)
        {
            case FETCH_LUCKY_BOX_INFO when Read<FetchLuckyBoxInfoResponse>() is { result: 0 } info:
                model.SetInfo(info.my_lucky_box, info.lucky_box_round_info);
                break;
            case SUBSCRIBE_LUCKY_BOX_INFO_CHANGE when Read<SubscribeLuckyBoxInfoChangeResponse>() is { result: 0, lucky_box_info: { } info }:
                model.SetInfo(info.my_lucky_box, info.lucky_box_round_info);
                break;
            case PAGING_FETCH_LUCKY_BOX_RANK_LIST when Read<PagingFetchLuckyBoxRankListResponse>() is { result: 0 } page:
                model.SetCurrentSupportRankInfo(page.lucky_box_rank_list);
                break;
            case USE_LUCKY_BOX when Read<UseLuckyBoxResponse>() is { } use:
                if (use.result != 0)
                    Tips.Show(StringHelper.Either(use.result_desc, StrUtil.GetStr("操作异常，错误码：{0}", use.result ?? envelope.result ?? 0)));
                LuckyBoxCommand.AllInfoRequest();
                break;
            case LUCKY_BOX_INFO_CHANGE_NOTIFY when Read<LuckyBoxInfoChangeNotify>() is { } change:
                model.Round.total_money = change.total_money;
                model.SetCurrentSupportRankInfo(change.user_lucky_box_list);
                break;
            case USED_BOX_NUM_ORDER_CHANGE_NOTIFY when Read<UsedBoxNumOrderChangeNotify>() is { } place && place.uid == UserInfoData.Inst.Self.uid:
                (model.Own.used_box_num, model.Own.used_box_num_order) = (place.used_box_num, place.used_box_num_order);
                break;
            case LUCKY_BOX_ROUND_START_NOTIFY when Read<LuckyBoxRoundStartNotify>() is { } start:
                model.SetInfo(new() { left_box_num = model.Own.left_box_num }, start.lucky_box_round_info);
                break;
            case LUCKY_BOX_AWARD_PROMPT_NOTIFY when Read<LuckyBoxAwardPromptNotify>() is { } prompt:
                LotterySupportController.AwardPromptNotify((int)(prompt.countdown_time_s ?? 0));
                break;
            case LUCKY_BOX_AWARD_NOTIFY when Read<LuckyBoxAwardNotify>() is { } draw:
                boxes.SetNotifyAwardInfo(draw.my_award, draw.big_award_list);
                break;
            case FETCH_LUCKY_BOX_AWARD when Read<FetchLuckyBoxAwardResponse>() is { } draw:
                boxes.SetFetchAwardInfo(draw.my_award, draw.big_award_list);
                break;
            case LUCKY_BOX_BIG_AWARD_NOTIFY when Read<LuckyBoxBigAwardNotify>() is { } draw:
                boxes.NotifyAllAwardInfo(draw.big_award_list);
                break;
            case null when envelope.result is not (0 or null):
                IShell.Inst.TellRefusal(envelope.result);
                break;
        }

        T? Read<T>() where T : class, IExtensible => NetMessage.DecodeProto<T>(envelope.data ?? []);
    }
}
