using proto.statistics;
using support;
using static support.SupportSvrMgrClientMsgID;

namespace Mochuan.Client.Features.Guess;

/// <summary>Asks the support manager. What concerns one game travels in an envelope with its key, and is answered in one.</summary>
public static class LiveSupportCommand
{
    public const int SupportersAsked = 100;
    const int OwnSupportsAsked = 50, Server = ServerType.SVR_TYPE_SUPPORT_SVR_MGR;

    public static void MIT_BET_REQUEST(int stage, long bet_uid, long money, BetItem? betItem) =>
        SendMsgToSupportSvr(BetGameClientMsgID.MIT_BET_REQUEST, new BetRequest { stage = stage, bet_uid = bet_uid, money = money, item = betItem });

    public static void MIT_BET_INFO_REQUEST(int stage)
    {
        if (GuessData.Inst.guesstype == GuessData.WatchedGame && LiveInfo.IsGuessNextHandRoom)
            return;
        SendMsgToSupportSvr(
            BetGameClientMsgID.MIT_BET_INFO_REQUEST,
            new BetInfoRequest { stage = stage, bet_user_list_index = 0, bet_user_list_count = SupportersAsked });
    }

    public static Question<FetchUserUnderwaySupportResponse> FetchUserUnderwaySupport(Component owner) =>
        ChannelMgr.Inst.Ask<FetchUserUnderwaySupportRequest, FetchUserUnderwaySupportResponse>(
            owner, (int)MIT_FETCH_USER_UNDERWAY_SUPPORT, new() { start_index = 0, count = OwnSupportsAsked }, Server);

    public static Question<FetchSupportGlobalCfgResponse> MIT_FETCH_SUPPORT_CONFIG(Component owner) =>
        ChannelMgr.Inst.Ask<FetchSupportGlobalCfgRequest, FetchSupportGlobalCfgResponse>(owner, (int)MIT_FETCH_SUPPORT_GLOBAL_CFG, new(), Server);

    /// <summary>Asks the statistics server for the matches that were played in a room.</summary>
    public static Question<FetchHistoryMultiGameMatchInfoResponse> GetSupportHistoryRecordReq(Component owner, proto.game.RoomKey room) =>
        ChannelMgr.Inst.Ask<FetchHistoryMultiGameMatchInfoRequest, FetchHistoryMultiGameMatchInfoResponse>(
            owner, (int)StatisMessageID.MTID_FETCH_HISTORY_MULTI_GAME_MATCH_INFO, new() { room_key = room }, ServerType.StatisticsSvr);

    static void SendMsgToSupportSvr<T>(BetGameClientMsgID id, T request) where T : class, IExtensible => ChannelMgr.Inst.SendQGWChannelMsg(
        (int)MIT_BET_GAME_MSG,
        new BetGameMsg
        {
            bet_game_key = GuessData.Inst.CurBrocastBetGameKey,
            msg_id = (int)id,
            data = NetMessage.EncodeProto(request),
            session_id = QGWChannel.SlefAddClientSessionId(),
        },
        Server);
}
