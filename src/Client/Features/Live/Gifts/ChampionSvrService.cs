using Mochuan.Client.Features.Chat;
using proto.champion;
using static proto.champion.ChampionMsgID;

namespace Mochuan.Client.Features.Live;

/// <summary>The gift server's replies and pushes.</summary>
public static class ChampionSvrService
{
    static ChampionModel Model => ChampionModel.Inst;

    public static void Process(int result, int msgID, byte[]? bytes)
    {
        if (result != 0)
        {
            Log.Error($"ChampionSvrService  msgID: {msgID} result: {result}");
            if (msgID == (int)BUY_AND_PRESENT)
                Tips.TellNoAnswer();
            return;
        }
        switch ((ChampionMsgID)msgID)
        {
            case GET_GIFT_CONFIG when Read<GetGiftConfigResponse>() is { result: 0 or null } config:
                Model.AllowChampion = config.gift_open == true;
                Model.TellChange();
                break;
            case GET_GIFT_LIST when Read<GetGiftListResponse>() is { result: 0 or null } list:
                (Model.Bought, Model.Gifts) = (Model.Bought || list.bought == true, list.gift_list);
                Model.TellChange();
                break;
            case GET_PRESENT_HISTORY when Read<GetPresentHistoryResponse>() is { } history:
                Model.AddItemToPresentHistorys(history.page ?? 1, history.count_per_page ?? 0, history.history_list);
                Model.TellChange();
                break;
            case BUY_AND_PRESENT when Read<BuyAndPresentResponse>() is { } purchase:
                OnPurchase(purchase);
                break;
            case GET_PRESENT_ROOM_KEY when Read<GetPresentRoomKeyResponse>() is { result: 0 or null, room_key: { } room }:
                BroadcastCommand.Inst.JumpToLive(room.TransferRoomKey());
                break;
            case GET_GAME_TOP_LIST:
                Model.CurRooomChampionDetial = Read<GetGameTopListResponse>();
                Msgs.Inst.Fire(eEventType.GET_GAME_TOP_LIST);
                break;
            case GET_GAME_PRESENT_SUM:
                Model.GetGamePresentSumResponse = Read<GetGamePresentSumResponse>();
                Msgs.Inst.Fire(eEventType.GET_GAME_TOP_LIST);
                break;
            case PRESENT_NOTIFY when Read<PresentNotify>() is { gift: { } gift } notice && BroadcastCommand.Inst.IsSameRoomKey(notice.room_key):
                Msgs.Inst.Fire(eEventType.GRANDSTAND_SHOW_GIFT, gift.id ?? 0, notice.receiver_info?.uid ?? 0);
                break;
            case BROADCAST_PRESENT_NOTIFY when Read<PresentNotify>() is { gift: not null, sender_info: not null, room_key: not null } notice:
                IOSChatHallController.Inst.SettleHallDetailInfoData(Announcement(notice, ChatInfo.Type.GiftNotice));
                ChatHallController.Inst.SettleHallDetailInfoData(Announcement(notice, ChatInfo.Type.Gift));
                break;
            case GAME_USER_SCORE_CHANGE_NOTIFY when Read<GameUserScoreChangeNotify>() is { game_user_score: { } score } change
                && BroadcastCommand.Inst.IsSameRoomKey(change.room_key) && Model.CurRooomChampionDetial is { } ranking:
                ranking.game_user_score.Find(player => player.uid == score.uid)?.score = score.score;
                Msgs.Inst.Fire(eEventType.GAME_USER_SCORE_CHANGE_NOTIFY);
                break;
        }

        T? Read<T>() where T : class, IExtensible => NetMessage.DecodeProto<T>(bytes);
    }

    static void OnPurchase(BuyAndPresentResponse purchase)
    {
        if (purchase.result is 0 or null)
        {
            LotterySupportController.Inst.UserGiftCall(purchase.lucky_box_count ?? 0);
            ChampionSvrCommand.GetGiftListRequest();
        }
        if (purchase.err_desc is { Length: > 0 } why)
        {
            Log.Error($"BUY_AND_PRESENT err_desc : {why}");
            GiftWindow.Tell(why);
        }
        ChampionSvrCommand.GetRanking();
    }

    /// <summary>A line for the chats that leads to the room of a great gift.</summary>
    static ChatInfo Announcement(PresentNotify notice, ChatInfo.Type type)
    {
        var (sender, room) = (notice.sender_info, notice.room_key.TransferRoomKey());
        var wish = StrUtil.GetStr((GiftCategory)(notice.gift.id ?? 0) switch
        {
            GiftCategory.GIFT_YU_ROU_CHANG => "祝他鹰击长空，鱼翔浅底",
            GiftCategory.GIFT_QI_SHEN_FU_TI => "祝他棋神附体，战无不胜！",
            GiftCategory.GIFT_YI_TIAN_TU_LONG => "祝他气势如虹，倚天屠龙！",
            _ => "祝他棋开得胜，连战皆捷",
        }).TrimEnd('！', '!');
        var receiver = UserInfoHelp.GetReadableName(notice.receiver_info?.nickname ?? "", notice.receiver_info?.globalname ?? "");
        var words = StrUtil.GetStr("[{0}|{1}房间]我为“{2}”送出{3}X{4}，{5}！", room.server_id, room.room_id, receiver, notice.gift.name, notice.present_count, wish);
        return new()
        {
            iType = type,
            msg_content = $"[url={ChatLink.ToRoom(room)}]{RichText.Escape(words)}[/url]",
            data = room,
            m_chatPlayerInfo = new()
            {
                dwUid = sender.uid ?? 0,
                szNick = sender.nickname ?? "",
                userName = sender.globalname ?? "",
                grade = sender.grade ?? 0,
                member_type = sender.member_level is 1 or 2 ? sender.member_level.Value : 0,
            },
        };
    }
}
