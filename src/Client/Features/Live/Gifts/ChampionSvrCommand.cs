using proto.champion;

namespace Mochuan.Client.Features.Live;

/// <summary>Asks the gift server. Its replies go to <see cref="ChampionSvrService"/>.</summary>
public static class ChampionSvrCommand
{
    public static (Common.RoomKey Room, int Number) WatchedGame =>
        (BroadcastCommand.Inst.CurBrocastRoomKey.TransferRoomKey(), (int)LiveInfo.Game.game_no);

    public static void GetGiftConfigRequest() => SendMsgToSvr(ChampionMsgID.GET_GIFT_CONFIG, new GetGiftConfigRequest(), ChannelMgr.Unanswered);

    public static void GetGiftListRequest() => SendMsgToSvr(ChampionMsgID.GET_GIFT_LIST, new GetGiftListRequest(), ChannelMgr.Unanswered);

    public static void BuyAndPresentRequest(int gift_id, int count, long target_uid, (Common.RoomKey Room, int Number) game) => SendMsgToSvr(
        ChampionMsgID.BUY_AND_PRESENT,
        new BuyAndPresentRequest { gift_id = gift_id, count = count, target_uid = target_uid, room_key = game.Room, game_no = game.Number });

    public static void GET_PRESENT_HISTORY(int page, int count_per_page) =>
        SendMsgToSvr(ChampionMsgID.GET_PRESENT_HISTORY, new GetPresentHistoryRequest { page = page, count_per_page = count_per_page });

    /// <summary>Asks for the watched game's givers, and for what each player has got.</summary>
    public static void GetRanking()
    {
        var (room, number) = WatchedGame;
        SendMsgToSvr(ChampionMsgID.GET_GAME_TOP_LIST, new GetGameTopListRequest { room_key = room, game_no = number }, ChannelMgr.Unanswered);
        SendMsgToSvr(ChampionMsgID.GET_GAME_PRESENT_SUM, new GetGamePresentSumRequest { room_key = room, game_no = number }, ChannelMgr.Unanswered);
    }

    static void SendMsgToSvr<T>(ChampionMsgID msgID, T request, int outOfTime = ChannelMgr.OutOfTime) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)msgID, request, ServerType.CHAMPION_SVR, outOfTime: outOfTime);
}
